#pragma once

// Which grades of things are sold automatically. Only Confirm saves.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Toggle;

class NPCPurchaseShopSettingPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton, CloseButton2, ConfirmButton;
    std::vector<Ref<Toggle>> CheckBoxEquipments, CheckBoxSouls, CheckBoxETC;  // from the lowest grade on
    FIELDS(NPCPurchaseShopSettingPanel, CloseButton, CloseButton2, ConfirmButton, CheckBoxEquipments,
           CheckBoxSouls, CheckBoxETC)

    void OnAddCloseCallBack(Action<> closed) { OnCloseCallBack = std::move(closed); }

    void Init() override;
    void LateInit() override;
    void Close() override;

private:
    // Calls with each box and its bit of the saved settings.
    void eachBox(auto visit) const;
    void SaveCheckBoxOption();

    Action<> OnCloseCallBack;
};

}  // namespace halvard
