#pragma once

// Asks before collections are emptied, and shows what comes back.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class UISimpleList;

class UIItemCollectionResetPopup : public UIBasePanel {
public:
    struct Arguments {
        std::vector<uint32_t> collections;
        Action<> confirmed = {};
    };

    Ref<SceneObject> CloseButton, ConfrimButton;
    Ref<UISimpleList> SimpleList;
    FIELDS(UIItemCollectionResetPopup, CloseButton, ConfrimButton, SimpleList)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    Action<> ConfirmAction;
};

}  // namespace halvard
