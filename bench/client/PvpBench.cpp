// The record of 1,000 fights with other players beside one of 20, whose screen makes the same rows: it may
// take half as long again to open.

#include <benchmark/benchmark.h>

#include "client/game/store/PvpStore.h"
#include "client/net/protocol/pvp.h"
#include "client/ui/pvp/PVPRecordPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/play/Play.h"

namespace halvard {
namespace {

void fightsOpened(benchmark::State& state) {
    Engine engine;
    gallery::mountContent(UIMgr::UIAtlasPrefabName);
    gallery::loadBuiltTables();
    const auto play = practice::Play::instance();
    play->begin({.gifts = false, .creatures = false, .companion = false});
    play->create();
    for (const auto login = play->start(play->logIn()); !login.done();) engine.frame(0.05f);
    for (int64_t i = 1; i <= state.range(0); ++i) {
        const auto fight = makeRec<PvpListInfo>();
        // Scatters the numbers, so that they do not come in the order of adding: 1 gives 7919, 2
        // gives 15838, but 13 gives 2944. As 100,003 is a prime that does not divide 7919, no
        // number repeats within the 1,000 fights.
        fight->pvp_list_gsn = uint64_t(i * 7919 % 100'003);
        // Results take turns through 0, 1 and 2, and the opponents' units through 101 to 105, so
        // the rows are mixed.
        fight->ePvpResult = EPvpResult(i % 3);
        fight->enemy_unit_id = 101 + uint32_t(i % 5);
        fight->enemy_nickname = "Rival" + std::to_string(i);
        fight->pvp_list_reg_dt = practice::Server::date(-double(i));
        PvpStore::instance()->AddPvpListInfo(fight);
    }
    UIMgr::Open<PVPRecordPanel>()->Close();  // makes the templates
    engine.frame(0.016f);
    // Only opening and the first frame are timed. Closing, with a frame to carry it out, happens
    // while the clock is paused, so that each round opens the panel anew.
    for (auto _ : state) {
        const auto panel = UIMgr::Open<PVPRecordPanel>();
        engine.frame(0.016f);
        state.PauseTiming();
        panel->Close();
        engine.frame(0.016f);
        state.ResumeTiming();
    }
}
BENCHMARK(fightsOpened)->Arg(20)->Arg(1000)->Iterations(50)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace halvard
