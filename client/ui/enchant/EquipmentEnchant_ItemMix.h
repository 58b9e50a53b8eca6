#pragma once

// Gear and skill books into something else. For a fee the player first sees what may come of them.

#include "client/game/rules/items/ItemChoice.h"
#include "client/ui/enchant/EquipmentEnchant_Base.h"

namespace halvard {

class Label;
class UISimpleList;

class EquipmentEnchant_ItemMix : public EquipmentEnchant_Base {
public:
    Ref<SceneObject> MixCancelButton, ResultPredictionButton;
    Ref<UIMoneyIcon> PredictionMoney;
    Ref<Label> MixInfoLabel;
    Ref<UISimpleList> MixItems, MixResultItems;
    FIELDS(EquipmentEnchant_ItemMix, MixCancelButton, ResultPredictionButton, PredictionMoney, MixInfoLabel,
           MixItems, MixResultItems)

    void Init() override;
    void StartEnchant() override;
    void SelectItemUpdate() override;
    EnchantLists::Things Listed(eEnchantSubMenu) const override { return EnchantLists::mixable(); }
    void SelectCheck(InvenObject& slot) const override;
    void InvenObjectClk(const InvenObject& slot, eEnchantSubMenu) override;

    void onWake() override;

private:
    void ClearData();
    bool isFull() const { return chosen_.size() >= ItemMixNeedCount; }
    void OnDeClickSelectItem(size_t place);
    void ShowMaterials();
    void SetItemCostAndButton();
    void OnClickPrediction();
    Routine Predict();
    Routine Mix();

    size_t ItemMixNeedCount = 0;
    std::vector<ItemKey> chosen_;  // a stack once for each of its items
    ItemChoice choice_;            // the same, for the slots of the bag
    uint32_t CurrentKeyValue = 0;  // of the mix that the server has prepared
    Price predictionPrice_, mixPrice_;
};

}  // namespace halvard
