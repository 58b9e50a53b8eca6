#pragma once

// What the player offers on the market, beside what he could offer. A tap on a thing asks what others want
// for it, and then for how many and for how much.

#include "client/game/rules/items/ItemKey.h"
#include "client/game/rules/trade/MarketLists.h"
#include "client/ui/trade/UITradeMarketPanel.h"

namespace halvard {

class Grid;
class InvenObject;
class ItemGrid;
class Label;
class ScrollView;
class UIItemIcon;
class UIMoneyIcon;
class UIPaging;

// One of the player's offers, which he can withdraw.
class UITradeMarkGroup_SellItem : public Component {
public:
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> NameLabel, StateLabel, DateLabel;
    Ref<UIMoneyIcon> PriceMoney, CommissionMoney;
    Ref<SceneObject> NumButton, CancelButton;
    FIELDS(UITradeMarkGroup_SellItem, ItemIcon, NameLabel, StateLabel, DateLabel, PriceMoney, CommissionMoney,
           NumButton, CancelButton)

    void SetData(const TradeMarketInfo& offer);
};

class UITradeMarkGroup_Sell : public UITradeMarkGroup_Base {
public:
    Ref<UIToggleTab> InvenTabs;
    Ref<ItemGrid> Inventory;
    Ref<Label> CountLabel;
    Ref<UIMoneyIcon> TotalMoney;
    Ref<SceneObject> UpdateButton, NoticeLabel;
    Ref<ScrollView> ScrollPanel;
    Ref<halvard::Grid> Grid;
    FIELDS(UITradeMarkGroup_Sell, InvenTabs, Inventory, CountLabel, TotalMoney, UpdateButton, NoticeLabel,
           ScrollPanel, Grid)

    void Init() override;
    void Refresh() override;
    void OnGroupChangeEvent() override;
    void onDisable() override { asked_ = {}; }

private:
    void ShowInventory(int32_t bag);
    void FillSlot(size_t index, InvenObject& slot);
    void InvenObjectClk(InvenObject& slot);

    MarketBag CurrentInvenType = MarketBag::All;
    std::vector<ItemObject> things_;
    ItemKey asked_;  // whose price the player waits for
    Ref<UIPaging> list_;
};

}  // namespace halvard
