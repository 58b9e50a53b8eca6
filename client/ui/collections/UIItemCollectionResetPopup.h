#pragma once

// Asks before collections are emptied, and shows what comes back. Arguments: their ids as
// std::vector<uint32_t>, and an Action<> that does it.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class UISimpleList;

class UIItemCollectionResetPopup : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton, ConfrimButton;
    Ref<UISimpleList> SimpleList;
    FIELDS(UIItemCollectionResetPopup, CloseButton, ConfrimButton, SimpleList)

    void Init() override;
    void LateInit() override;

private:
    Action<> ConfirmAction;
};

}  // namespace halvard
