#pragma once

// For how many and for how much a thing is offered. Arguments: its ItemKey, and the lowest price of one on
// the market, or 0.

#include "client/game/rules/items/ItemKey.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class InvenObject;
class Label;
class Sprite;
class UICommonCalculatorPanel;
class UIMoneyIcon;

class UITradeCalculatorPanel : public UIBasePanel {
public:
    enum class eType { Count, Cost };

    Ref<InvenObject> ItemSlot;
    Ref<Label> NameLabel, RegTimeLabel, CountLabel, TicketLabel;
    Ref<UIMoneyIcon> MarketMinMoney, CostMoney, PieceMoney;
    Ref<SceneObject> NoMarketMinMoney, CountButton, CostButton, CountSelect, CostSelect, TicketGroup;
    Ref<Sprite> TicketSprite;
    Ref<UICommonCalculatorPanel> Calculator;
    FIELDS(UITradeCalculatorPanel, ItemSlot, NameLabel, RegTimeLabel, CountLabel, TicketLabel, MarketMinMoney,
           CostMoney, PieceMoney, NoMarketMinMoney, CountButton, CostButton, CountSelect, CostSelect,
           TicketGroup, TicketSprite, Calculator)

    void Init() override;
    void LateInit() override;

private:
    void Select(eType type);
    void Update();
    void ShowTicket();
    void OnEventConfirmButton();

    ItemKey key_;
    LowMainObject thing_;
    eType CurrentType = eType::Cost;
    uint64_t SellCount = 1, SellCost = 0;
};

}  // namespace halvard
