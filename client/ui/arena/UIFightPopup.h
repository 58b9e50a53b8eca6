#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

// Tells where the prizes of a fight item are, and leads there.
class UIFightPopup : public UIBasePanel {
public:
    struct Arguments {
        std::string text;
    };

    Ref<Label> InfoLabel;
    Ref<SceneObject> CloseButton, StorageButton;
    FIELDS(UIFightPopup, InfoLabel, CloseButton, StorageButton)

    void Init() override;
    void Opened(const Arguments& asked);
};

}  // namespace halvard
