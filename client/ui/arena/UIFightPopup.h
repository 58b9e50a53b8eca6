#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

// Tells where the prizes of a fight item are, and leads there. Argument: its text.
class UIFightPopup : public UIBasePanel {
public:
    Ref<Label> InfoLabel;
    Ref<SceneObject> CloseButton, StorageButton;
    FIELDS(UIFightPopup, InfoLabel, CloseButton, StorageButton)

    void Init() override;
    void LateInit() override;
};

}  // namespace halvard
