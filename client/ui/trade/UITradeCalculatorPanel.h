/*
 * Declares the panel in which a count and a cost for one thing are entered, with CurrentType
 * telling which of the two the entry goes to.
 */
#pragma once

// For how many and for how much a thing is offered.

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
    // Both members have defaults, so a caller may give the key alone; lowestPrice is then 0.
    struct Arguments {
        ItemKey thing = {};
        uint64_t lowestPrice = 0;
    };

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
    void Opened(const Arguments& asked);

private:
    void Select(eType type);
    void Update();
    void ShowTicket();
    void OnEventConfirmButton();

    ItemKey key_;
    LowMainObject thing_;
    // A new panel starts on the cost, not on the count.
    eType CurrentType = eType::Cost;
    // The starting state is one piece at a cost of 0.
    uint64_t SellCount = 1, SellCost = 0;
};

}  // namespace halvard
