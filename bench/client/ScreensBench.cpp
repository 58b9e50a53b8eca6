#include <benchmark/benchmark.h>

#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/objects/Engine.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

struct EntryRow : Component {
    Ref<Label> NameLabel, LevelLabel;
    Ref<SceneObject> InfoButton;
    FIELDS(EntryRow, NameLabel, LevelLabel, InfoButton)
};
struct EntryList : UIBasePanel {
    Ref<ScrollView> ScrollPanel;
    Ref<halvard::Grid> Grid;
    FIELDS(EntryList, ScrollPanel, Grid)

    void ShowEntry(size_t index, const Ref<SceneObject>& row) {
        row->get<EntryRow>()->NameLabel->setText("entry " + std::to_string(index));
    }
};
struct ScreenOf300 : UIBasePanel {
    std::vector<Ref<Label>> Labels;
    std::vector<Ref<SceneObject>> Buttons;  // with a caption each
    FIELDS(ScreenOf300, Labels, Buttons)

    void Init() override {
        for (const auto& button : Buttons) onClick(button, bind<&ScreenOf300::Close>(this));
    }
    void LateInit() override {
        UIBasePanel::LateInit();
        for (const auto& label : Labels) label->setText("some text");
    }
};
SCREEN(EntryRow, "Bench/EntryRow")
SCREEN(EntryList, "Bench/EntryList")
SCREEN(ScreenOf300, "Bench/ScreenOf300")
HINTS(EntryList, paging<EntryRow>("ScrollPanel", "Grid").size(600, 400))
HINTS(ScreenOf300, column({grid(10, times(100, label("Labels"))),
                           grid(10, times(100, smallButton("Buttons").height(30)))}))

namespace {

// A frame in which a list moves on by half a row. It costs the same however many entries there are.
void scrollList(benchmark::State& state) {
    Engine engine;
    auto screen = UIMgr::Open<EntryList>();
    UIPaging::CreatePaging(screen->ScrollPanel, screen->Grid, "EntryRow",
                           {.CreateObjCnt = 10, .MaxItemCnt = size_t(state.range(0))},
                           bind<&EntryList::ShowEntry>(screen.get()));
    engine.frame(0.016f);
    const float step = screen->Grid->cellHeight / 2;
    int frame = 0;
    for (auto _ : state) {
        const int place = ++frame % 160;  // down 40 rows and up again
        screen->ScrollPanel->moveTo({0, step * float(std::min(place, 160 - place))});
        engine.frame(0.016f);
        benchmark::DoNotOptimize(shown(*UIMgr::Root()));
    }
}
BENCHMARK(scrollList)->Arg(100)->Arg(10000)->Unit(benchmark::kMicrosecond);

// From the click that opens a screen of 300 widgets to its first picture; a frame may take 16 ms.
void openScreen(benchmark::State& state) {
    Engine engine;
    UIMgr::Open<ScreenOf300>()->Close();  // makes the template
    for (auto _ : state) {
        auto screen = UIMgr::Open<ScreenOf300>();
        engine.frame(0.016f);
        benchmark::DoNotOptimize(shown(*UIMgr::Root()));
        state.PauseTiming();
        screen->Close();
        engine.collect();
        state.ResumeTiming();
    }
}
BENCHMARK(openScreen)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace halvard
