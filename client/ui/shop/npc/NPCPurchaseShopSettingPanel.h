#pragma once

// Which grades of things are sold automatically. Only Confirm saves.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Toggle;

class NPCPurchaseShopSettingPanel : public UIBasePanel {
public:
    struct Arguments {
        Action<> closed = {};
    };

    Ref<SceneObject> CloseButton, CloseButton2, ConfirmButton;
    std::vector<Ref<Toggle>> CheckBoxEquipments, CheckBoxSouls, CheckBoxETC;  // from the lowest grade on
    FIELDS(NPCPurchaseShopSettingPanel, CloseButton, CloseButton2, ConfirmButton, CheckBoxEquipments,
           CheckBoxSouls, CheckBoxETC)

    void Init() override;
    void LateInit() override;
    void Opened(const Arguments& asked) { OnCloseEventCBList.push_back(asked.closed); }

private:
    // Calls with each box and its bit of the saved settings.
    void eachBox(auto visit) const;
    void SaveCheckBoxOption();
};

}  // namespace halvard
