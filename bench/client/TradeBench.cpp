// The player market with 5,000 tradable things: it has to open within a frame, and so has the list of 5,000
// sales. Listing the things of a category may cost 15 times what it costs for 500.

#include <benchmark/benchmark.h>

#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/LocaleLowData.h"
#include "client/game/rules/trade/MarketLists.h"
#include "client/game/store/TradeStore.h"
#include "client/net/protocol/trade.h"
#include "client/ui/trade/UITradeMarkGroup_Result.h"
#include "client/ui/trade/UITradeMarketPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/play/Play.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

// Logs a player in and times the market on three levels: opening the whole screen, switching to
// the list of sales, and working out the goods of a category without any screen. Visitor brings up
// content, tables and login. MarketDay then puts its own item rows into the table, as many as the
// benchmark asks for.
struct Visitor {
    Visitor() {
        gallery::mountContent(UIMgr::UIAtlasPrefabName);
        gallery::loadBuiltTables();
        const auto play = practice::Play::instance();
        play->begin({.gifts = false, .creatures = false, .companion = false});
        play->serveLogin();
        play->create();
        for (const auto login = play->start(play->logIn()); !login.done();) engine.frame(0.05f);
    }

    Engine engine;
};

struct MarketDay : Visitor {
    // The base has to be ready first: rows() picks names from the texts that it loaded, and with
    // no texts the remainder would divide by zero.
    explicit MarketDay(int64_t things) : items(ItemLowData::ItemInfoInfoList, rows(things)) {}

    // Needs a count of at least 1, as the opening bracket comes with the first row. Grades go
    // round from 1 to 6: item 1 has grade 2, item 5 grade 6 and item 6 grade 1.
    static std::string rows(int64_t count) {
        constexpr std::string_view row =
            R"({0}{{"TID_ui": {1}, "ItemName_ui": {2}, "ItemType_ui": 30101, "ItemGrade_b": {3} }})";
        const auto& texts = LocaleLowData::LocaleInfoList;
        std::string text;
        for (int64_t id = 1; id <= count; ++id)
            text +=
                formatText(row, id == 1 ? "[" : ",", id, texts[size_t(id) % texts.size()]->TID, id % 6 + 1);
        return text + "]";
    }

    TestRows items;
};

void marketOpened(benchmark::State& state) {
    MarketDay day(5000);
    UIMgr::Open<UITradeMarketPanel>()->Close();  // the first screen of all also loads fonts and atlases
    day.engine.frame(0.016f);
    for (auto _ : state) {
        const auto market = UIMgr::Open<UITradeMarketPanel>();
        day.engine.frame(0.016f);
        state.PauseTiming();
        market->Close();
        day.engine.frame(0.016f);
        state.ResumeTiming();
    }
}
BENCHMARK(marketOpened)->Unit(benchmark::kMillisecond);

void salesListed(benchmark::State& state) {
    using enum UITradeMarketPanel::eTab;
    MarketDay day(5000);
    auto& sales = TradeStore::instance()->TradeMarketCalculateHistoryInfos;
    for (uint32_t i = 0; i < 5000; ++i) {
        const auto sale = sales.emplace_back(makeRec<TradeMarketCalculateHistoryInfo>());
        // Matches the ids 1 to 5,000 of the item rows, so each sale finds its item.
        sale->item_id = i + 1;
        sale->item_type = 2;
        // Days run from 10 to 27 and minutes from 10 to 59, so both have two digits without
        // padding. Sale 49 gets day 23 and minute 59.
        sale->trade_complete_dt = formatText("2026-12-{0} 10:{1}:00", 10 + i % 18, 10 + i % 50);
    }
    const auto market = UIMgr::Open<UITradeMarketPanel>();
    day.engine.frame(0.016f);
    cast<UITradeMarkGroup_Result>(market->Groups[size_t(Result)])->SubTabs->OnEventClickToggle(1);
    for (auto _ : state) {
        market->ToggleTab->OnEventClickToggle(int32_t(Result));
        day.engine.frame(0.016f);
        state.PauseTiming();
        // Back to the other tab, untimed, so that the next pass has to switch again.
        market->ToggleTab->OnEventClickToggle(int32_t(Buy));
        day.engine.frame(0.016f);
        state.ResumeTiming();
    }
}
BENCHMARK(salesListed)->Unit(benchmark::kMillisecond);

void categoryListed(benchmark::State& state) {
    const MarketDay day(state.range(0));
    for (auto _ : state) benchmark::DoNotOptimize(goodsOfTab(MarketTab::All, 1, {}, {}));
}
// For ten times the things, a cost of n log n grows about 13.7 times and a quadratic one 100
// times, so a limit of 15 tells them apart.
BENCHMARK(categoryListed)->Arg(500)->Arg(5000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace halvard
