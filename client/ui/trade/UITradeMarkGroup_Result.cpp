/*
 * Shows the finished purchases or the finished sales out of TradeStore, with their number and sum.
 * Both kinds of record are turned into MarketDeal, so that sorting, rows and totals need no case
 * for either. The tab callback sets showsSales_ and calls Refresh(), which reads that flag to pick
 * the records, the headings and the texts.
 */
#include "client/ui/trade/UITradeMarkGroup_Result.h"

#include <algorithm>

#include "client/base/Saturating.h"
#include "client/data/GameDefine.h"
#include "client/data/Locale.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/TradeStore.h"
#include "client/net/protocol/trade.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox resultsBox() {
    using namespace hint;
    // The order of the two texts on the tabs matters: Init() takes tab 1 for the sales.
    constexpr uint32_t boughtText = 91347045, soldText = 91347046, noPurchaseText = 91347047,
                       noSaleText = 91347048, netPriceText = 91347050;
    auto nothing = [](std::string_view name, uint32_t text) {
        return heading(name, text).centered().tint(theme::dim);
    };
    return column(
        {tabs("SubTabs", {boughtText, soldText}),
         stack({stack("BuyCategory", {dealHeader(texts::total)}),
                stack("SellCategory", {dealHeader(netPriceText)})})
             .height(26),
         stack({paging<UITradeMarkGroup_ResultItem>("ScrollPanel", "Grid"),
                nothing("BuyNotice", noPurchaseText), nothing("SellNotice", noSaleText)})
             .fill(),
         row({label("TotalCompleteName").tint(theme::dim).width(90), label("TotalCompleteCount").width(90),
              label("TotalCostName").right().tint(theme::dim), part("TotalMoneyIcon")})
             .height(40)});
}

COMPONENT(UITradeMarkGroup_Result)
HINTS(UITradeMarkGroup_Result, resultsBox())

static MarketDeal dealOf(const auto& record, uint64_t price, std::string time) {
    // NetPrice is not set, so the row hides its second amount, just as the headers above leave out
    // the second price.
    return {.MarketGsn = record.trade_market_gsn,
            .Tid = record.item_id,
            .ItemType = record.item_type,
            .ItemCnt = record.ullItemCount,
            .Enchant = record.item_enchant_grade,
            .CostTid = record.purchase_item_id,
            .Price = price,
            .Time = std::move(time)};
}

// These two overloads choose what differs between the records: a purchase counts with its purchase
// price and the date in list_reg_dt, a sale with ullAddfarePrice and the date of its completion.
static MarketDeal dealOf(const TradeMarketBuyHistoryInfo& purchase) {
    return dealOf(purchase, purchase.ullPurchasePrice, purchase.list_reg_dt);
}

static MarketDeal dealOf(const TradeMarketCalculateHistoryInfo& sale) {
    return dealOf(sale, sale.ullAddfarePrice, sale.trade_complete_dt);
}

// Sorts pairs of date and position, then builds the deals in that order. On equal dates the later
// position wins: records dated 10:00, 12:00 and 12:00 come out as positions 2, 1, 0.
static std::vector<MarketDeal> latestFirst(const auto& records) {
    std::vector<std::pair<DateTime, size_t>> order;
    for (const auto& record : records)
        order.emplace_back(UILogic::GetDate(dealOf(*record).Time), order.size());
    std::ranges::sort(order, std::greater());
    std::vector<MarketDeal> deals;
    for (const auto& [time, place] : order) deals.push_back(dealOf(*records[place]));
    return deals;
}

void UITradeMarkGroup_Result::Init() {
    SubTabs->Init(0, bind(this, [this](int32_t tab) {
                      showsSales_ = tab == 1;
                      // The place reached in one list means nothing in the other, so the paging
                      // starts over before the new deals are shown.
                      list_->StartOver();
                      Refresh();
                  }));
    list_ = UIPaging::Create<UITradeMarkGroup_ResultItem>(ScrollPanel, Grid);
}

void UITradeMarkGroup_Result::Refresh() {
    constexpr uint32_t boughtText = 10000520, spentText = 10005022, soldText = 10005014,
                       earnedText = 10005033;
    const auto trades = TradeStore::instance();
    // Both branches give a vector of MarketDeal; from here on only texts and headings depend on
    // the tab.
    const auto deals = showsSales_ ? latestFirst(trades->TradeMarketCalculateHistoryInfos)
                                   : latestFirst(trades->TradeMarketBuyHistoryInfos);
    list_->Show(deals, &UITradeMarkGroup_ResultItem::SetData);
    BuyCategory->setActive(!showsSales_);
    SellCategory->setActive(showsSales_);
    BuyNotice->setActive(!showsSales_ && deals.empty());
    SellNotice->setActive(showsSales_ && deals.empty());
    TotalCompleteName->setText(GetLocale(showsSales_ ? soldText : boughtText));
    TotalCostName->setText(GetLocale(showsSales_ ? earnedText : spentText));
    TotalCompleteCount->setText(std::to_string(deals.size()));
    uint64_t total = 0;
    // Stops at the largest value instead of wrapping round to a small sum.
    for (const MarketDeal& deal : deals) total = saturatingAdd(total, deal.Price);
    // The currency is that of the last deal in the list, which is the oldest. An empty list has no
    // back(), so it shows a total of 0 with the gold item.
    TotalMoneyIcon->Init(deals.empty() ? GlobalValue::G_GOLDITEM_TID : deals.back().CostTid, total);
}

}  // namespace halvard
