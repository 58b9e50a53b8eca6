/*
 * Lists the sales that offersToSettle() returns, adds up their net prices and, once the player
 * agrees, asks the server to settle them one by one. Refresh() fills offers_, and both the
 * question and the routine work from that list. While the routine runs, settling_ keeps Refresh()
 * away from it; at its end the routine clears the handle and refreshes by itself.
 */
#include "client/ui/trade/UITradeMarkGroup_Calculate.h"

#include "client/base/Saturating.h"
#include "client/data/Locale.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/rules/trade/MarketLists.h"
#include "client/game/rules/trade/TradeCalls.h"
#include "client/net/protocol/trade.h"
#include "client/platform/ADJustMgr.h"
#include "client/services/Popups.h"
#include "client/services/Waiting.h"
#include "client/ui/trade/UITradeMarkGroup_ResultItem.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox settlementBox() {
    using namespace hint;
    constexpr uint32_t soldText = 91347041, nothingText = 91347042, proceedsText = 91347043,
                       collectText = 91347044, netPriceText = 91347050;
    return column({row({caption(soldText).tint(theme::gold), label("CountLabel").right()}).height(36),
                   dealHeader(texts::total, netPriceText),
                   stack({paging<UITradeMarkGroup_ResultItem>("ScrollPanel", "Grid"),
                          heading("NoticeLabel", nothingText).centered().tint(theme::dim)})
                       .fill(),
                   row({space(), caption(proceedsText).right().tint(theme::dim), part("TotalMoney"),
                        mainButton("CalculateButton", collectText)
                            .holding({badge(ERedDotPoints::HUD_MENU_TRADEMARKET_TAB_BUTTON, 2)})})
                       .gap(theme::wideGap)});
}

COMPONENT(UITradeMarkGroup_Calculate)
HINTS(UITradeMarkGroup_Calculate, settlementBox())

static void showSale(UITradeMarkGroup_ResultItem& row, const Rec<TradeMarketInfo>& offer) {
    // NetPrice is filled in here, which makes the row show its second amount. The history group
    // leaves it empty.
    row.SetData({.MarketGsn = offer->trade_market_gsn,
                 .Tid = uint32_t(offer->item_id),
                 .ItemType = offer->item_type,
                 .ItemCnt = offer->ullItemCount,
                 .Enchant = offer->item_enchant_grade,
                 .CostTid = offer->purchase_item_id,
                 .Price = offer->ullPurchasePrice,
                 .NetPrice = netPriceOf(*offer),
                 .Time = offer->trade_complete_dt});
}

void UITradeMarkGroup_Calculate::Init() {
    list_ = UIPaging::Create<UITradeMarkGroup_ResultItem>(ScrollPanel, Grid);
    onClick(CalculateButton, eUISoundCommon::Confirm, bind<&UITradeMarkGroup_Calculate::AskToSettle>(this));
}

void UITradeMarkGroup_Calculate::Refresh() {
    // An update that arrives during settling is dropped, so the list stays put between two
    // requests. Settle() makes up for it with its own Refresh() at the end.
    if (!settling_.done()) return;
    offers_ = offersToSettle();
    list_->Show(offers_, showSale);
    NoticeLabel->setActive(offers_.empty());
    // The button is only dimmed, not switched off; AskToSettle() turns away a tap while the list
    // is empty.
    CalculateButton->get<Widget>()->setAlpha(offers_.empty() ? 0.45f : 1);
    CountLabel->setText(std::to_string(offers_.size()));
    uint64_t total = 0;
    for (const auto& offer : offers_) total = saturatingAdd(total, netPriceOf(*offer));
    TotalMoney->Init(marketCurrency(), total);
}

void UITradeMarkGroup_Calculate::AskToSettle() {
    constexpr uint32_t question = 10005524;
    if (offers_.empty()) return;
    // Settle() reads offers_ after the player has agreed, so it settles the list as it stands
    // then, not as it stood when the question appeared.
    askPlayer(GetLocale(question), ifStillOpen(this, [this] { settling_ = start(Settle()); }),
              GetLocale(texts::confirm));
}

// One after the other, up to the first that fails.
Routine UITradeMarkGroup_Calculate::Settle() {
    {
        // Lives as long as this block, so it is gone before the list is drawn again, also after an
        // early break.
        const UIMgr::ShownIndicator indicator;
        // Walks a copy, so that the loop stays valid across the waits whatever happens to offers_.
        for (const auto& offer : std::vector(offers_)) {
            const Reply<bool> isSettled;
            UILogic::ServerTradeCalculate(offer->trade_market_gsn, isSettled);
            // If the third of five fails, the first two stay settled and the last two are not
            // asked for.
            if (!co_await answerOf(isSettled)) break;
        }
    }
    ADJustMgr::TrackEvent(eADJustEvent::TradeMarket_ItemSellCalculate);
    // Has to come before Refresh(), which returns at once while the handle still counts as
    // running.
    settling_ = {};
    Refresh();
}

}  // namespace halvard
