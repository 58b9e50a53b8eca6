#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

// Covers everything while a shop waits: see UIMgr::ShowShopModePanel.
class UIShopModePanel : public UIBasePanel {
public:
    struct Arguments {
        bool showCloseBtn = false;
        Action<> onCloseButton = {};  // only the button runs it
        std::string localeText = {};  // an empty one stands for the usual one
    };

    Ref<Label> stateLabel;
    Ref<SceneObject> CloseButton;
    FIELDS(UIShopModePanel, stateLabel, CloseButton)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    Action<> closeCB;
};

}  // namespace halvard
