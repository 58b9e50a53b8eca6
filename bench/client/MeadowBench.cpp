// Whole frames of the meadow at 1280 x 720, by the quality of its shadows. Without a graphics card
// (LIBGL_ALWAYS_SOFTWARE=1) the lowest has to stay below 33 ms.

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include "client/game/rules/settings/Settings.h"
#include "engine/objects/Engine.h"
#include "engine/render/FrameRenderer.h"
#include "engine/render/Window.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/gallery/Gallery.h"

namespace halvard {
namespace {

void frameOfTheMeadow(benchmark::State& state) {
    const Window window({.offscreen = true});
    FrameRenderer renderer;
    Engine engine;
    gallery::loadBuiltTables();
    gallery::mountContent();
    set(Setting::QualityBtn4, int32_t(state.range(0)));
    const auto states = gallery::allStates();
    gallery::bringUp(*std::ranges::find(states, "Stage meadow", &gallery::State::name),
                     [&](float seconds) { engine.frame(seconds); });
    renderer.draw();
    for (auto _ : state) {
        engine.frame(1 / 30.f);
        renderer.draw();
        glFinish();
    }
}
BENCHMARK(frameOfTheMeadow)->DenseRange(0, 2)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace halvard
