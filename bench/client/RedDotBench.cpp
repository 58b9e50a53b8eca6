// Marking one badge among 100, beside the same among 10,000.

#include <benchmark/benchmark.h>

#include "client/services/RedDotManager.h"
#include "engine/objects/Engine.h"

namespace halvard {
namespace {

// Gives each badge a listener that reads its state back, then times clearing one badge and marking
// it again, so that each pass leaves the marks as it found them.
void markBadge(benchmark::State& state) {
    constexpr auto event = ERedDotEvents::GET_NEW_EQUIP;
    constexpr auto slot = ERedDotPoints::HUD_INVENTORY_ITEM_EQUIP;
    Engine engine;
    const auto badges = uint64_t(state.range(0));
    int64_t told = 0;
    for (uint64_t gsn = 0; gsn < badges; ++gsn) {
        RedDotManager::AddRedDotPoint(event, slot, gsn);
        RedDotManager::RegisterPointEvent(slot, gsn,
                                          [&told, gsn] { told += RedDotManager::IsShowRedDot(slot, gsn); });
    }
    uint64_t gsn = 0;
    for (auto _ : state) {
        // 37 shares no factor with 100 or 10,000, so the steps reach every badge before one
        // repeats: 37, 74, 11 and so on.
        gsn = (gsn + 37) % badges;
        RedDotManager::UpdateRedDotPoint(event, slot, gsn, false);
        RedDotManager::UpdateRedDotPoint(event, slot, gsn, true);
    }
    benchmark::DoNotOptimize(told);
}
BENCHMARK(markBadge)->Arg(100)->Arg(10'000);

}  // namespace
}  // namespace halvard
