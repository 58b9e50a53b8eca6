#pragma once

// What the player has bought on the market, and what he has been paid for; the latest first.

#include "client/ui/trade/UITradeMarkGroup_ResultItem.h"
#include "client/ui/trade/UITradeMarketPanel.h"

namespace halvard {

class Grid;
class ScrollView;
class UIPaging;

class UITradeMarkGroup_Result : public UITradeMarkGroup_Base {
public:
    Ref<UIToggleTab> SubTabs;
    Ref<SceneObject> BuyCategory, SellCategory, BuyNotice, SellNotice;
    Ref<Label> TotalCompleteName, TotalCompleteCount, TotalCostName;
    Ref<UIMoneyIcon> TotalMoneyIcon;
    Ref<ScrollView> ScrollPanel;
    Ref<halvard::Grid> Grid;
    FIELDS(UITradeMarkGroup_Result, SubTabs, BuyCategory, SellCategory, BuyNotice, SellNotice,
           TotalCompleteName, TotalCompleteCount, TotalCostName, TotalMoneyIcon, ScrollPanel, Grid)

    void Init() override;
    void Refresh() override;

private:
    bool showsSales_ = false;
    Ref<UIPaging> list_;
};

}  // namespace halvard
