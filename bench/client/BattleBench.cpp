// The notice of 200 units' changes, applied, beside its decoding alone; with the argument 1 all of them have
// moved, and look for a path. And one automatic search over 300 monsters beside its bare ray casts.

#include <benchmark/benchmark.h>

#include "client/net/RecvHandler.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/world/battle/PlayerController.h"
#include "client/world/battle/TargetSearch.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/core/Log.h"
#include "engine/platform/Folders.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {
namespace {

// The character stands in the meadow, with wolves in the nearest band of the search.
class WolfPack {
public:
    explicit WolfPack(size_t count) {
        static const TemporaryFolder data;
        setDataFolder(data.path);
        const auto build = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path();
        gallery::mountContent(build);
        gallery::loadBuiltTables(build);

        const auto play = practice::Play::instance();
        play->begin({.gifts = false, .creatures = false, .companion = false});
        practice::Character& me = play->create({.stage = 2});
        me.position = {-12, 0, 10};
        run(play->logIn());
        run(gallery::loadScene());
        while (wolves.size() < count)
            wolves.push_back(
                &me.stage->spawn(eUnitType::Enemy, 14001, play->server().placeNear({-16, 0, 10}, 5)));
        auto hasCome = [](const practice::Unit* wolf) {
            const auto unit = CharacterMgr::instance()->GetUnit(wolf->suid);
            return unit && unit->Usable();
        };
        while (!std::ranges::all_of(wolves, hasCome)) engine_.frame(0.05f);
    }
    ~WolfPack() { setLogListener(usual_); }

    Rec<OrvMessage> notice(bool haveMoved) const {
        using enum eUnitSyncFlagType;
        NotiUnitSyncData message;
        message.TotalUnitSyncinfo = makeRec<TotalUnitSyncInfo>();
        for (practice::Unit* wolf : wolves) {
            wolf->position.x += haveMoved ? 0.4f : 0;
            auto entries = wolf->entries();
            std::erase_if(entries, [&](const auto& entry) {
                return entry.first != eUnitSyncFlagType_CurrentHp &&
                       entry.first != eUnitSyncFlagType_CurrentState &&
                       !(haveMoved && entry.first == eUnitSyncFlagType_Position);
            });
            const auto one =
                message.TotalUnitSyncinfo->listUnitSyncInfo.emplace_back(makeRec<UnitSyncMainInfo>());
            one->Suid = wolf->suid;
            one->UnitSyncGroupinfo = wolf->group(entries);
        }
        return OrvexMessage::CreateOrvMessage(message);
    }

    std::vector<practice::Unit*> wolves;

private:
    void run(Routine routine) {
        const RoutineHandle running = practice::Play::instance()->start(std::move(routine));
        while (!running.done()) engine_.frame(0.05f);
    }

    const LogListener usual_ = setLogListener([](LogLevel, std::string_view) {});
    Engine engine_;
};

void unitSyncDecoded(benchmark::State& state) {
    const auto envelope = WolfPack(200).notice(state.range(0));
    for (auto _ : state) benchmark::DoNotOptimize(OrvexMessage::GetMessage<NotiUnitSyncData>(*envelope));
}
BENCHMARK(unitSyncDecoded)->Arg(0)->Arg(1)->Iterations(500);

void unitSyncApplied(benchmark::State& state) {
    const WolfPack pack(200);
    const auto envelope = pack.notice(state.range(0));
    for (auto _ : state) RecvHandler::OnMessage("noti_UnitSyncData", *envelope);
}
BENCHMARK(unitSyncApplied)->Arg(0)->Arg(1)->Iterations(500);

void searchRayCasts(benchmark::State& state) {
    const WolfPack pack(300);
    const Vec3 origin = CharacterMgr::instance()->MainPlayer->position();
    for (auto _ : state)
        for (const practice::Unit* wolf : pack.wolves)
            benchmark::DoNotOptimize(isWallBetween(origin, wolf->position));
}
BENCHMARK(searchRayCasts)->Iterations(500);

void automaticSearch(benchmark::State& state) {
    const WolfPack pack(300);
    for (auto _ : state) benchmark::DoNotOptimize(PlayerController::instance()->GetAutoSearchTarget());
}
BENCHMARK(automaticSearch)->Iterations(500);

}  // namespace
}  // namespace halvard
