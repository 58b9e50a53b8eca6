// Crafting with 2,000 owned things: a category of 300 recipes, each with substitutes, has to open within a
// frame.

#include <benchmark/benchmark.h>

#include "client/data/tables/MakeItemLowData.h"
#include "client/ui/making/MakingItemPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/play/Play.h"
#include "practice/server/features/Things.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

// Joins the rows into one JSON array. In each row {0} becomes the number, counted from 1, {1} its
// remainder by 9 and {2} its remainder by 5, so the tenth row gets 10, 1 and 0. Braces that belong
// to the JSON itself are doubled. The opening bracket comes with the first row, so count has to be
// at least 1.
std::string rowsOf(uint32_t count, std::string_view row) {
    std::string text;
    for (uint32_t id = 1; id <= count; ++id)
        text += (id == 1 ? "[" : ",") + formatText(row, id, id % 9, id % 5);
    return text + "]";
}

void recipesOpened(benchmark::State& state) {
    Engine engine;
    gallery::mountContent(UIMgr::UIAtlasPrefabName);
    gallery::loadBuiltTables();
    const TestRows materials(
        MakeItemLowData::MakeItemMaterialInfoList,
        rowsOf(304, R"({{"TID_ui": {0}, "MaterialGroup_ui": {1}, "MaterialType_ui": 1, "NeedCount_ui": 300,
                        "MaterialItemID_ui": 90210000{1}, "ConditionEnchant_ui": {2}, "SubstitutionMaterial_ui": {2} }})"));
    // All 300 share one main and one sub category, so a single list has to take them all. The
    // tenth gets the conditions "10", "1" and "0".
    const TestRows recipes(
        MakeItemLowData::MakeItemInfoInfoList,
        rowsOf(
            300,
            R"({{"TID_ui": {0}, "MainCategory_ui": 1, "SubCategory_ui": 1, "ConditioMaterial_j": ["{0}", "{1}", "{2}"],
                        "MakeResultType_b": 1, "MakeResultItemID_ui": 902100001, "MakeLimitPlayerType_ui": 1}})"));
    const auto play = practice::Play::instance();
    play->begin({.gifts = false, .creatures = false, .companion = false});
    practice::Character& me = play->create();
    // Nine ids take turns, so 222 or 223 pieces of each are owned before the login starts.
    for (uint32_t i = 0; i < 2000; ++i) practice::gainPiece(me, 902100001 + i % 9, i % 5);
    for (const auto login = play->start(play->logIn()); !login.done();) engine.frame(0.05f);
    const auto panel = UIMgr::Open<MakingItemPanel>();
    engine.frame(0.016f);
    // The panel is open already: a round times only SetLateInit(0) and the one frame after it.
    for (auto _ : state) {
        panel->SetLateInit(0);
        engine.frame(0.016f);
    }
}
BENCHMARK(recipesOpened)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace halvard
