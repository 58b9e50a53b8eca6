#include <benchmark/benchmark.h>

#include "engine/objects/Engine.h"
#include "engine/objects/Routine.h"

namespace halvard {
namespace {

struct Host : Component {};

Routine waitFor(float length) {
    co_await seconds(length);
}

// A frame in which one routine starts and one ends, while others of the same host wait for a long time. The
// run without any is the reference: all that the others may add is the way of the new one through a heap.
void frameWithWaitingRoutines(benchmark::State& state) {
    Engine engine;
    auto host = SceneObject::create("host")->add<Host>();
    for (int i = 0; i < state.range(0); ++i) host->start(waitFor(1e9f + float(i) * 100));
    for (auto _ : state) {
        host->start(waitFor(0.01f));
        engine.frame(1 / 60.f);
    }
}
BENCHMARK(frameWithWaitingRoutines)->Arg(0)->Arg(100)->Arg(10'000);

}  // namespace
}  // namespace halvard
