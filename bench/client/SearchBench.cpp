// The search by name among 5,000 names: it has to open within a frame, and to show what one typed letter
// suggests.

#include <benchmark/benchmark.h>

#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/LocaleLowData.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/parts/UISearchPanel.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"
#include "engine/ui/Controls.h"
#include "practice/gallery/BuiltContent.h"
#include "tests/client/data/TestRows.h"

namespace halvard {

// Fills the tables of texts and items with 5,000 matching rows and times two parts of the search
// over them: gathering the names, without any screen, and answering a typed letter in the open
// panel.
struct SearchBenchPage : UIBasePanel {
    Ref<UISearchPanel> Search;
    FIELDS(SearchBenchPage, Search)
};
SCREEN(SearchBenchPage, "Bench/SearchBenchPage")

namespace {

class Names {
    // Puts each number from 1 to 5,000 into the row and joins the results to a JSON array. Doubled
    // braces stand for single ones, so number 2 gives a text with id 2 and the words Sword 2.
    static std::string rows(std::string_view row) {
        std::string text = "[";
        for (int number = 1; number <= 5000; ++number)
            text += (number > 1 ? "," : "") + formatText(row, number);
        return text + "]";
    }

    TestRows names_{LocaleLowData::LocaleInfoList, rows(R"({{"TID_ui": {0}, "Text_c": "Sword {0}"}})")};
    // An item's name id equals its own id, which pairs item 7 with Sword 7.
    TestRows items_{ItemLowData::ItemInfoInfoList, rows(R"({{"TID_ui": {0}, "ItemName_ui": {0}}})")};
};

struct Search {
    Engine engine;
    Names names;
    Ref<UISearchPanel> panel;

    Search() {
        gallery::mountContent(UIMgr::UIAtlasPrefabName);
        panel = UIMgr::Open<SearchBenchPage>()->Search;
        engine.frame(0.016f);
    }
};

void searchPrepared(benchmark::State& state) {
    const Search search;
    for (auto _ : state) benchmark::DoNotOptimize(SearchNames(eSearchType::TradeMarket));
}
BENCHMARK(searchPrepared)->Unit(benchmark::kMillisecond);

void letterTyped(benchmark::State& state) {
    Search search;
    search.panel->Init(eSearchType::TradeMarket, {});
    raiseClick(search.panel->Normal_SearchButton);
    for (auto _ : state) {
        // Each of the 5,000 names contains this letter.
        search.panel->Detail_Input->setValue("S");
        search.engine.frame(0.016f);
        // Emptied again so that the next pass changes the text once more.
        search.panel->Detail_Input->setValue("");
    }
}
BENCHMARK(letterTyped)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace halvard
