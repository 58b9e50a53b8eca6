#pragma once

// Where an NPC buys: what the player taps in the inventory beside it, and what his settings name.

#include "client/game/rules/shop/Sales.h"
#include "client/widgets/frame/UIPage.h"

namespace halvard {

class ChosenThings;
class InventoryPanel;
class UIMoneyIcon;

class NPCPurchaseShopPanel : public UIPage {
public:
    Ref<ChosenThings> Chosen;
    Ref<SceneObject> CloseButton, SellButton, AutoSellButton, AutoSellSettingButton;
    Ref<UIMoneyIcon> RuneCostInfo;
    std::vector<Ref<UIMoneyIcon>> CostInfo;
    FIELDS(NPCPurchaseShopPanel, Chosen, CloseButton, SellButton, AutoSellButton, AutoSellSettingButton,
           RuneCostInfo, CostInfo)

    void Init() override;
    void LateInit() override;
    void Close() override;

private:
    void InvenObjectClk(const ItemObject& thing, bool isSecond);
    void AddPicked(uint64_t count);
    void OnBagUpdate();
    void UpdateCenterSlotData();
    void ShowAutoSell();
    void ShowRuneCoins();
    void OnClickSellButton();
    void RemoveAll();

    const Rec<ItemChoice> sale_ = makeRec<ItemChoice>(kMostSold);  // the inventory shows it too
    ItemKey picked_;                                               // what the buttons add more of
    Ref<InventoryPanel> inventory_;
};

}  // namespace halvard
