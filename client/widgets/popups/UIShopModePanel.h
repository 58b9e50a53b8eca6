#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

// Covers everything while a shop waits: see UIMgr::ShowShopModePanel.
class UIShopModePanel : public UIBasePanel {
public:
    Ref<Label> stateLabel;
    Ref<SceneObject> CloseButton;
    FIELDS(UIShopModePanel, stateLabel, CloseButton)

    // Only the button runs the callback. An empty text stands for the usual one.
    void SetPanelData(bool showCloseBtn, Action<> onCloseButton, const std::string& localeText);

    void Init() override;

private:
    Action<> closeCB;
};

}  // namespace halvard
