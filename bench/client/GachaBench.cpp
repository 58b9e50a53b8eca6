// What runs past beside a prize: gathering it must not grow faster than the table, and five reels must cost
// little more than their faces moved by hand.

#include <benchmark/benchmark.h>

#include "client/data/GachaLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/GachaLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/ui/cards/results/CardTurn.h"
#include "client/ui/gacha/GachaCardBonusEventMgr.h"
#include "client/ui/gacha/GachaDeal.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"
#include "practice/gallery/BuiltContent.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

// The number is put in wherever the row says {0}, so one row may use it both as its own key and as
// a reference to another table.
std::string numberedRows(std::string_view row, int count) {
    std::string text = "[";
    for (int number = 1; number <= count; ++number) text += (number > 1 ? "," : "") + formatText(row, number);
    return text + "]";
}

void candidatesGathered(benchmark::State& state) {
    const int count = int(state.range(0));
    // The four tables form one chain: item 1 calls function 50, drop group 50 leads to result 60,
    // and that result has count rows, each of them with a different piece of equipment as its
    // reward. Only the last step grows with the argument, so the two times show how the gathering
    // grows with the table.
    TestRows box(ItemLowData::ItemInfoInfoList, R"([{"TID_ui": 1, "CallFunctionID_j": [50]}])");
    TestRows arms(EquipLowData::EquipInfoInfoList, numberedRows(R"({{"TID_ui": {0}}})", count));
    TestRows groups(GachaLowData::ResultDropGroupInfoList,
                    R"([{"TID_ui": 1, "ResultDropGroupID_ui": 50, "GachaDropResult_ui": 60}])");
    TestRows results(
        GachaLowData::GachaDropResultInfoList,
        numberedRows(
            R"({{"TID_ui": {0}, "ResultGroupID_ui": 60, "RewardGachaType_b": 1, "RewardID_ui": {0}}})",
            count));
    for (auto _ : state) LowDataMgr::CachingUseItemGachaDatas(1);
}
BENCHMARK(candidatesGathered)->Arg(500)->Arg(5000)->Unit(benchmark::kMicrosecond);

struct FiveReels {
    Engine engine;
    std::vector<Ref<Reel>> reels;

    FiveReels() {
        gallery::mountContent(UIMgr::UIAtlasPrefabName);
        const auto game = UIMgr::MakeObject("GachaCardBonusEventMgr", UIMgr::RootOf(UIMgr::UIType::Default))
                              ->get<GachaCardBonusEventMgr>();
        // Each card is laid in the same way before its strip is noted, and one frame passes, so
        // that both benchmarks start from the same five reels.
        for (const auto& card : game->CardBonus) {
            card->Window->Turn->Lay(true);
            reels.push_back(card->Window->Strip);
        }
        engine.frame(0.016f);
    }
};

void reelsSpin(benchmark::State& state) {
    FiveReels five;
    // Without slowdown and with a thousand million faces to go, no reel comes to its end while it
    // is measured. At a speed of 2000 a frame of 16 ms moves it by 32, the same step that
    // facesMovedByHand takes.
    const Reel::Run endless{.speed = 2000, .slowdown = 0, .faces = 1'000'000'000};
    for (const auto& reel : five.reels)
        reel->start(reel->Spin(endless, Action<int>([](int) {}), Action<size_t>()));
    for (auto _ : state) five.engine.frame(0.016f);
}
BENCHMARK(reelsSpin)->Unit(benchmark::kMicrosecond);

void facesMovedByHand(benchmark::State& state) {
    FiveReels five;
    float way = 0;
    for (auto _ : state) {
        // Wraps at 132, the distance between two faces: after 128 comes 160, which becomes 28. The
        // row then looks as if it ran on, though no face ever goes far.
        way = std::fmod(way + 32, 132.f);
        for (const auto& reel : five.reels)
            for (size_t i = 0; i < reel->faceCount(); ++i)
                reel->face(i)->setLocalPosition({way - 132 * float(i), 0, 0});
        five.engine.frame(0.016f);
    }
}
BENCHMARK(facesMovedByHand)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace halvard
