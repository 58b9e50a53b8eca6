/*
 * Declares the popup's widgets and the argument it is opened with, which Opened turns into what
 * the widgets show.
 */
#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;

// All about a buff.
class UIBuffInfoPopup : public UIBasePanel {
public:
    struct Arguments {
        // 0 stands for no buff and makes the popup close at once.
        uint32_t buff = 0;
    };

    Ref<SceneObject> CloseButton;
    Ref<Sprite> IconSprite, GradeSprite;
    Ref<Label> NameLabel, Type, BuffTimeLabel, DescLabel, EffectLabel;
    FIELDS(UIBuffInfoPopup, CloseButton, IconSprite, GradeSprite, NameLabel, Type, BuffTimeLabel, DescLabel,
           EffectLabel)

    void Init() override;
    void Opened(const Arguments& asked);
};

}  // namespace halvard
