#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;

// All about a buff. Argument: its id.
class UIBuffInfoPopup : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton;
    Ref<Sprite> IconSprite, GradeSprite;
    Ref<Label> NameLabel, Type, BuffTimeLabel, DescLabel, EffectLabel;
    FIELDS(UIBuffInfoPopup, CloseButton, IconSprite, GradeSprite, NameLabel, Type, BuffTimeLabel, DescLabel,
           EffectLabel)

    void Init() override;
    void LateInit() override;
};

}  // namespace halvard
