/*
 * Lets the player set the count and total price of a thing and offers it on the market. One
 * calculator serves both values: Select loads the one to edit, Update writes the calculator's
 * value back to SellCount or SellCost as CurrentType tells, and OnEventConfirmButton checks both
 * and sends them. Opened has to set key_ and thing_ first, since the limits, the ticket and the
 * request are taken from them.
 */
#include "client/ui/trade/UITradeCalculatorPanel.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/trade/MarketLists.h"
#include "client/game/rules/trade/TradeCalls.h"
#include "client/game/store/InventoryStore.h"
#include "client/platform/ADJustMgr.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/InvenObject.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/popups/UICommonCalculatorPanel.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox offerBox() {
    using namespace hint;
    constexpr uint32_t titleText = 91347002, lowestText = 91347023, noneText = 91347011, countText = 91347013,
                       pieceText = 91347014, ticketText = 91347036;
    auto line = [](uint32_t text, const UiBox& value) {
        return row({caption(text).tint(theme::dim), value}).height(32);
    };
    auto field = [](std::string_view button, uint32_t text, const UiBox& value, std::string_view select) {
        return row(button, {caption(text), value})
            .pad(14, 8)
            .height(52)
            .look(theme::sunken)
            .touchable()
            .holding({highlight(select)});
    };
    const UiBox left = column(
        {row({part("ItemSlot"), column({label("NameLabel").font(22), note("RegTimeLabel")}).centered()})
             .gap(12),
         line(lowestText,
              stack({part("MarketMinMoney"), note("NoMarketMinMoney", noneText).right()}).right()),
         field("CountButton", countText, label("CountLabel").right(), "CountSelect"),
         field("CostButton", texts::total, part("CostMoney"), "CostSelect"),
         line(pieceText, part("PieceMoney")),
         row("TicketGroup", {caption(ticketText).tint(theme::dim), label("TicketLabel").right(),
                             picture("TicketSprite", 28)})
             .height(32)});
    return popup(860,
                 {header(title(titleText)), row({left.gap(12), part("Calculator")}).gap(theme::wideGap)});
}

SCREEN(UITradeCalculatorPanel, "Popup/TradeMarket/UITradeCalculatorPanel")
HINTS(UITradeCalculatorPanel, offerBox())

static uint64_t lowestPrice() {
    // A negative setting becomes 0. Cast directly, -1 would turn into a huge unsigned price and
    // every offer would be refused as too cheap.
    return uint64_t(std::max<int64_t>(LowDataMgr::GetConfigValue("ExchangeMarketMinCostItemID"), 0));
}

void UITradeCalculatorPanel::Init() {
    onClick(CountButton, bind(this, [this] { Select(eType::Count); }));
    onClick(CostButton, bind(this, [this] { Select(eType::Cost); }));
    Calculator->SetFunc(bind<&UITradeCalculatorPanel::Update>(this),
                        bind<&UITradeCalculatorPanel::OnEventConfirmButton>(this),
                        bind<&UITradeCalculatorPanel::Close>(this));
}

void UITradeCalculatorPanel::Opened(const Arguments& asked) {
    constexpr uint32_t timeText = 10005032;
    key_ = asked.thing;
    thing_.Add(key_.find());
    ItemSlot->Init(0, 1, thing_.MainObject(), InvenObject::eInitState::None);
    const auto name = UILogic::gradedNameOf(key_.kind, thing_.TID(), thing_.EnchantGrade());
    // A thing whose name is not found gets an empty label.
    NameLabel->setText(name ? name->colored() : "");
    RegTimeLabel->setText(
        GetLocale(timeText, UILogic::GetDateDesc(UILogic::serverTime().text(), true, false)));

    // A lowest price of 0 means there is none to show, so a text takes the place of the amount.
    MarketMinMoney->object()->setActive(asked.lowestPrice != 0);
    NoMarketMinMoney->setActive(asked.lowestPrice == 0);
    if (asked.lowestPrice != 0) MarketMinMoney->Init(marketCurrency(), asked.lowestPrice);
    // Starts with one piece at the lowest price allowed. Both are set before Select, which loads
    // SellCost into the calculator.
    SellCount = 1;
    SellCost = lowestPrice();
    Select(eType::Cost);
    ShowTicket();
}

void UITradeCalculatorPanel::ShowTicket() {
    const SaleTicket ticket = ticketFor(thing_);
    // Item 0 means that no ticket is needed, and the whole row is hidden.
    TicketGroup->setActive(ticket.item != 0);
    if (ticket.item == 0) return;
    const uint64_t held = InventoryStore::instance()->GetItemCount(ticket.item);
    TicketLabel->setText(formatText("{0}/{1}", held, ticket.count));
    // Holding exactly the needed number is enough: 2/2 is plain, 1/2 is marked as bad.
    TicketLabel->color = held < ticket.count ? theme::bad : theme::plain;
    showItemSprite(TicketSprite, ticket.item);
}

void UITradeCalculatorPanel::Select(eType type) {
    constexpr int64_t highestPrice = 1'000'000'000'000;
    // Set before the calculator gets its new data, because Update writes to the value that
    // CurrentType names. With the old type still in place, a price could end up in the count.
    CurrentType = type;
    CountSelect->setActive(type == eType::Count);
    CostSelect->setActive(type == eType::Cost);
    // The count goes up to what the thing holds, the price up to highestPrice. Both may fall to 0
    // while typing; the confirm button refuses what is too low.
    type == eType::Count ? Calculator->SetData(int64_t(SellCount), 0, int64_t(thing_.ItemCount()))
                         : Calculator->SetData(int64_t(SellCost), 0, highestPrice);
    Calculator->StartAnew();
}

// Redraws all three amounts whichever one was edited, because the piece price depends on both
// values.
void UITradeCalculatorPanel::Update() {
    (CurrentType == eType::Count ? SellCount : SellCost) = uint64_t(Calculator->GetValue());
    CountLabel->setText(UILogic::GetCommaCount(SellCount));
    CostMoney->Init(marketCurrency(), SellCost);
    // Whole division rounds down: 100 for 3 pieces shows 33. A count of 0 shows 0 and avoids a
    // division by zero.
    PieceMoney->Init(marketCurrency(), SellCount ? SellCost / SellCount : 0);
}

void UITradeCalculatorPanel::OnEventConfirmButton() {
    constexpr uint32_t noCount = 10005027, tooCheap = 10005028, noTicket = 10000779, hasJewels = 82000007,
                       offeredText = 19000364;
    // Each check ends with its own message and leaves the panel open, so the player can correct
    // the values.
    if (SellCount == 0) return refuseWith(noCount);
    if (SellCost < lowestPrice()) return refuseWith(tooCheap);
    // Ticket and holdings are looked up again, since they may have changed after ShowTicket drew
    // them.
    const SaleTicket ticket = ticketFor(thing_);
    if (InventoryStore::instance()->GetItemCount(ticket.item) < ticket.count) return refuseWith(noTicket);
    if (UILogic::IsEquipmentJewelEquiped(thing_.NetEquipmentInfo)) return refuseWith(hasJewels);
    // A stack sends 0 in place of a number of its own; anything else sends the number from key_.
    UILogic::ServerTradeAdd(thing_.TID(), key_.kind, key_.isStack() ? 0 : key_.number, SellCount, SellCost,
                            bind(this, [this](bool isOffered) {
                                // When the offer is not accepted the panel stays open with its
                                // values, so the player can try again. The message and the tracked
                                // event belong to accepted offers only.
                                if (!isOffered) return;
                                tellPlayer(offeredText);
                                ADJustMgr::TrackEvent(eADJustEvent::TradeMarket_ItemSellRegist);
                                Close();
                            }));
}

}  // namespace halvard
