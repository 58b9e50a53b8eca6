// Every state of the gallery, opened while another screen has been there before. The player feels a frame of
// more than 8 ms; the counters name the states that have one.

#include <benchmark/benchmark.h>

#include "bench/client/ProcessorTime.h"
#include "client/widgets/popups/UICommonItemPopup.h"
#include "engine/objects/Engine.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/gallery/Gallery.h"

namespace halvard {
namespace {

Routine afterAnother(const gallery::State& state, bool& isOpening) {
    const auto other = gallery::open<UICommonItemPopup>();
    co_await nextFrame();
    other->Close();
    co_await nextFrame();
    isOpening = true;
    co_await state.show();
}

// Of its slowest frame, in milliseconds.
double openingTime(const gallery::State& state) {
    bool isOpening = false;
    double slowest = 0;
    gallery::State opened = state;
    opened.show = [&] { return afterAnother(state, isOpening); };
    gallery::bringUp(opened, [&](float seconds) {
        const double start = processorTime();
        engine().frame(seconds);
        if (isOpening) slowest = std::max(slowest, 1000 * (processorTime() - start));
    });
    return slowest;
}

void screensOpened(benchmark::State& state) {
    constexpr double felt = 8;
    gallery::loadBuiltTables();
    for (auto _ : state)
        for (const gallery::State& screen : gallery::allStates()) {
            double least = 1000;  // of three, for other programs disturb it
            for (int i = 0; i < 3 && least > felt; ++i) {
                Engine engine;
                gallery::mountContent();
                least = std::min(least, openingTime(screen));
            }
            if (least > felt) state.counters[screen.name] = least;
        }
}
BENCHMARK(screensOpened)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace halvard
