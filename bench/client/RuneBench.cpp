// The screens of runes and jewels with 1,000 of them beside 50: both have to open within a frame, and a step
// of enchanting may cost half as much again.

#include <benchmark/benchmark.h>

#include "client/ui/jewels/JewelEquipPopupPanel.h"
#include "client/ui/runes/RuneEnchantPopupPanel.h"
#include "client/ui/runes/RuneEnchantPopup_Enchant.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/objects/Engine.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/play/Play.h"
#include "practice/server/features/Things.h"

namespace halvard {
namespace {

// Logs a player in who owns a given number of runes and as many jewels, and times the screens that
// show them. The two opening benchmarks share one helper, which opens a screen, runs a frame and
// closes it again outside the measured time. The enchanting benchmark keeps its screen open and
// runs the server's steps by hand, so that it can leave them out of the time.
struct Collector {
    static constexpr uint32_t gold = 101010001, runeDust = 102060012, firstRune = 902100041, ruby = 902100031;

    static constexpr uint64_t plenty = 1'000'000'000;

    explicit Collector(int64_t things) {
        gallery::mountContent(UIMgr::UIAtlasPrefabName);
        gallery::loadBuiltTables();
        play = practice::Play::instance();
        play->begin({.gifts = false, .creatures = false, .companion = false});
        practice::Character& me = play->create();
        for (uint32_t item : {gold, runeDust}) me.gain(item, plenty);
        for (uint32_t i = 0; i < things; ++i) {
            // Seven kinds in turn, from 902100041 to 902100047, so the eighth rune is of the first
            // kind again.
            practice::gainRune(me, firstRune + i % 7);
            practice::gainJewel(me, ruby);
        }
        for (const auto login = play->start(play->logIn()); !login.done();) engine.frame(0.05f);
    }

    // Declared before play, so that it exists first and is destroyed last.
    Engine engine;
    Ref<practice::Play> play;
};

template <class Screen>
void screenOpened(benchmark::State& state, ArgumentsOf<Screen> arguments, void (*turn)(Screen&)) {
    Collector collector(state.range(0));
    for (auto _ : state) {
        const auto screen = UIMgr::Open<Screen>(arguments);
        collector.engine.frame(0.016f);
        turn(*screen);
        // Closing and the frame after it are not timed, but they have to run before the next pass
        // opens the screen anew.
        state.PauseTiming();
        screen->Close();
        collector.engine.frame(0.016f);
        state.ResumeTiming();
    }
}

void runesOpened(benchmark::State& state) {
    screenOpened<RuneEnchantPopupPanel>(state, {}, [](auto&) {});
}
BENCHMARK(runesOpened)->Arg(50)->Arg(1000)->Unit(benchmark::kMillisecond);

void jewelsOpened(benchmark::State& state) {
    screenOpened<JewelEquipPopupPanel>(state, {eJewelOpenType::Equipment},
                                       [](auto& screen) { screen.ToggleTab->OnEventClickToggle(1); });
}
BENCHMARK(jewelsOpened)->Arg(50)->Arg(1000)->Unit(benchmark::kMillisecond);

// From the tap to the frame that shows the result; without the server's part and the pause afterwards.
void runeEnchanted(benchmark::State& state) {
    Collector collector(state.range(0));
    const auto rune = collector.play->me().saved.listRuneInfo.front();
    UIMgr::Open<RuneEnchantPopupPanel>({rune->Gsn});
    collector.engine.frame(0.016f);
    const auto page = findOne<RuneEnchantPopup_Enchant>();
    // From here on the loop calls serve and deliver itself, the first outside the measured time
    // and the second within it.
    collector.play->setEnabled(false);
    for (auto _ : state) {
        raiseClick(page->EnchantButton);
        state.PauseTiming();
        // Set back before the request is served, so that each pass enchants from grade 0.
        rune->EnchantGrade = 0;
        collector.play->serve(0.05f);
        state.ResumeTiming();
        collector.play->deliver();
        collector.engine.frame(0.016f);
        state.PauseTiming();
        while (page->isBusy()) collector.engine.frame(0.1f);
        state.ResumeTiming();
    }
    // Enchanting costs dust. If the full amount is still there, the times measured no enchanting
    // at all.
    if (collector.play->me().count(Collector::runeDust) == Collector::plenty)
        state.SkipWithError("nothing was enchanted");
}
BENCHMARK(runeEnchanted)->Arg(50)->Arg(1000)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace halvard
