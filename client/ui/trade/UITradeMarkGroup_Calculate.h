#pragma once

// What the player has sold on the market and not been paid for yet. He collects all of it at once.

#include "client/net/protocol/forward/trade.h"
#include "client/ui/trade/UITradeMarketPanel.h"

namespace halvard {

class Grid;
class Label;
class ScrollView;
class UIMoneyIcon;
class UIPaging;

class UITradeMarkGroup_Calculate : public UITradeMarkGroup_Base {
public:
    Ref<SceneObject> CalculateButton, NoticeLabel;
    Ref<Label> CountLabel;
    Ref<UIMoneyIcon> TotalMoney;
    Ref<ScrollView> ScrollPanel;
    Ref<halvard::Grid> Grid;
    FIELDS(UITradeMarkGroup_Calculate, CalculateButton, NoticeLabel, CountLabel, TotalMoney, ScrollPanel,
           Grid)

    void Init() override;
    void Refresh() override;

private:
    void AskToSettle();
    Routine Settle();

    std::vector<Rec<TradeMarketInfo>> offers_;
    RoutineHandle settling_;
    Ref<UIPaging> list_;
};

}  // namespace halvard
