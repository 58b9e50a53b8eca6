// 200 name plates over walking monsters beside 200 bare labels placed by hand; with the argument 1 they are
// also gathered for drawing, where a plate with its health bar is three widgets. And what the HUD allocates
// in a frame in which nothing happens.

#include <benchmark/benchmark.h>

#include "bench/client/Allocations.h"
#include "bench/client/WolfPack.h"
#include "client/services/Hud.h"
#include "client/ui/hud/overhead/InGameBoardPanel.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/UiRoot.h"
#include "engine/world/Camera.h"

namespace halvard {
namespace {

constexpr size_t plateCount = 200;

// Lets the monsters walk around the character between the timed parts.
void timeOverWalkers(benchmark::State& state, const std::function<void()>& place) {
    UIMgr::DestroyHUDPanel();
    const Vec3 middle = CharacterMgr::instance()->MainPlayer->position();
    float angle = 0;
    for (auto _ : state) {
        state.PauseTiming();
        for (const auto& wolf : CharacterMgr::instance()->InstantiatedEnemies()) {
            angle += 0.7f;
            wolf->object()->setPosition(middle + Vec3(std::cos(angle), 0, std::sin(angle)) * 2.f);
        }
        state.ResumeTiming();
        place();
        if (state.range(0)) benchmark::DoNotOptimize(shown(*UIMgr::Root()));
    }
}

void bareLabelsFrame(benchmark::State& state) {
    const WolfPack pack(plateCount);
    const auto& wolves = CharacterMgr::instance()->InstantiatedEnemies();
    std::vector<Ref<SceneObject>> labels;
    while (labels.size() < wolves.size()) {
        labels.push_back(SceneObject::create("Name", GameInfoBase::board()->object()));
        labels.back()->add<Label>()->setText("Grey wolf");
    }
    const auto camera = mainCamera();
    const Vec2 view = UIMgr::UICamera()->viewSize();
    timeOverWalkers(state, [&] {
        for (size_t i = 0; i < labels.size(); ++i) {
            const Vec2 seen = camera->worldToView(wolves[i]->position() + Vec3(0, 1.5f, 0));
            labels[i]->setLocalPosition({(seen - 0.5f) * view, 0});
        }
    });
}
BENCHMARK(bareLabelsFrame)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond)->Iterations(500);

void namePlatesFrame(benchmark::State& state) {
    const WolfPack pack(plateCount);
    for (const auto& wolf : CharacterMgr::instance()->InstantiatedEnemies()) wolf->marks.SetShowNaming(true);
    timeOverWalkers(state, [board = GameInfoBase::board()] { board->onLateFrame(); });
}
BENCHMARK(namePlatesFrame)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond)->Iterations(500);

// With the argument 0 the HUD is hidden: that is what the rest of the client allocates.
void idleHudFrame(benchmark::State& state) {
    const WolfPack pack(0);
    for (int frame = 0; frame < 100; ++frame) engine().frame(0.05f);
    UIMgr::ShowHUDPanel(state.range(0));
    practice::Play::instance()->setEnabled(false);
    engine().frame(0.05f);
    const size_t before = allocationCount;
    for (auto _ : state) engine().frame(1 / 60.f);
    state.counters["allocations"] = double(allocationCount - before);
}
BENCHMARK(idleHudFrame)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond)->Iterations(300);

}  // namespace
}  // namespace halvard
