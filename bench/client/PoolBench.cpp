// A screen row of 30 objects: taken from its pool and given back, beside created and destroyed.

#include <benchmark/benchmark.h>

#include "client/assets/ObjectPoolManager.h"
#include "client/assets/ResourceMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/content/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

struct BenchRow : Component {
    std::vector<Ref<Label>> Labels;
    std::vector<Ref<Sprite>> Icons;
    FIELDS(BenchRow, Labels, Icons)
};
SCREEN(BenchRow, "Bench/BenchRow")
HINTS(BenchRow, column({row(times(15, label("Labels"))), row(times(14, picture("Icons")))}))

namespace {

void pooledRow(benchmark::State& state) {
    Engine engine;
    auto& pools = ObjectPoolManager::Instance();
    for (auto _ : state) pools.Free(ResourceMgr::AllocateUI<BenchRow>()->object());
}
BENCHMARK(pooledRow);

void createdRow(benchmark::State& state) {
    Engine engine;
    auto original = ResourceMgr::LoadUI<BenchRow>()->root();
    int objects = 0;
    original->eachInTree([&](SceneObject&) { ++objects; });
    int64_t rows = 0;
    for (auto _ : state) {
        destroyNow(clone(original));
        if (++rows % 1000) continue;
        engine.frame(100);  // memory is freed some time later
        engine.collect();
    }
    state.counters["objects"] = objects;
}
BENCHMARK(createdRow);

}  // namespace
}  // namespace halvard
