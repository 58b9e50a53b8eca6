// The whole client in a great fight over three relics. Of all units a third are warriors of three guilds, in
// changed shapes and with their puppets, and two thirds wolves. Some walk and some fight around the
// character, with the 200 name plates that the tables allow, under the HUD and with the server's news five
// times a second. Nothing is drawn, and the practice server's own work is not counted. Among 300 a frame may
// take 1.04 ms, a sixteenth of one at 60 Hz, and the slowest of 1,000 half of one, 8.3 ms. Among 1,000 units
// shows what grows faster than their number.

#include <benchmark/benchmark.h>

#include "bench/client/ProcessorTime.h"
#include "bench/client/WolfPack.h"
#include "client/data/CardLookups.h"
#include "client/data/Codes.h"
#include "client/data/tables/PetLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/game/requests/StageRequests.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/world/Animator.h"
#include "practice/server/features/Guild.h"

namespace halvard {
namespace {

constexpr Vec3 battlefield(-13, 0, 8);
constexpr float breadth = 6;
constexpr int32_t enduring = 1'000'000'000;

// Walks to some place, and fights there for some seconds. Two wolves are after it.
struct Warrior {
    practice::Character* self;
    std::array<practice::Unit*, 2> wolves;
    Vec3 destination{0};
    double nextWalk = 0;

    void act(practice::Server& server, float seconds) {
        if (self->state != practice::UnitState_Move) {
            if (server.time() < nextWalk) return;
            destination = server.placeNear(battlefield, breadth);
            self->state = practice::UnitState_Move;
        }
        if (!self->stepTowards(destination, self->moveSpeed, seconds)) return;
        self->state = practice::UnitState_Attack;
        self->target = wolves[0]->suid;
        nextWalk = server.time() + server.roll(3, 8);
    }
};

void dress(practice::Character& fighter, size_t number) {
    const auto shapes = LowDataMgr::GetPolymorphInfoList();
    const auto pets = LowDataMgr::GetPetInfos();
    const auto shape = shapes[number % shapes.size()];
    const uint32_t body = LowDataMgr::GetLowResourceInfo(shape, eClassType::Warrior);
    fighter.looks[practice::eUnitSyncFlagType_PolymorphId] = {{double(shape->TID), double(body)}};
    fighter.looks[practice::eUnitSyncFlagType_PetTid] = {{double(pets[number % pets.size()]->TID)}};
}

std::vector<Warrior> gather(const WolfPack& pack) {
    practice::Server& server = practice::Play::instance()->server();
    std::vector<practice::Guild*> guilds;
    for (uint32_t mark : {1, 2, 3}) {
        guilds.push_back(&practice::foundGuild(server, "Guild " + std::to_string(mark)));
        guilds.back()->info().MarkIconId = guilds.back()->info().MarkBackId = mark;
    }
    std::vector<Warrior> warriors;
    for (size_t i = 0; i + 1 < pack.wolves.size(); i += 2) {
        practice::Character& fighter =
            server.bringIn("Fighter " + std::to_string(i), eCharacterClassType::WARRIOR, outerStage);
        fighter.position = server.placeNear(battlefield, breadth);
        fighter.hp = fighter.maxHp = enduring;
        practice::admit(*guilds[i / 2 % guilds.size()], fighter);
        dress(fighter, i / 2);
        fighter.client = nullptr;  // nobody looks through its eyes
        warriors.push_back({&fighter, {pack.wolves[i], pack.wolves[i + 1]}});
        for (practice::Unit* wolf : warriors.back().wolves) {
            wolf->hp = wolf->maxHp = enduring;
            wolf->target = fighter.suid;
        }
    }
    return warriors;
}

void battlefieldFrame(benchmark::State& state) {
    constexpr float frame = 1 / 60.f;
    const WolfPack pack(size_t(state.range(0)) * 2 / 3);
    const auto play = practice::Play::instance();
    for (uint32_t relic : {49011, 49012, 49013})
        play->me().stage->spawn(eUnitType::Enemy, relic, play->server().placeNear(battlefield, breadth));
    auto warriors = gather(pack);
    play->me().hp = play->me().maxHp = enduring;
    MClient::SetAutoPlay(true);

    play->setEnabled(false);
    const auto serve = [&] {
        for (Warrior& warrior : warriors) warrior.act(play->server(), frame);
        play->serve(frame);
    };
    const auto show = [&] {
        play->deliver();
        engine().frame(frame);
    };
    const auto units = CharacterMgr::instance();
    // Whoever is in view moves his limbs, which else is left to the drawing. Gives their number.
    const auto look = [&] {
        double inView = 0;
        for (const auto* kind : {&units->InstantiatedPlayers(), &units->InstantiatedEnemies()})
            for (const auto& unit : *kind) {
                const auto& animator = unit->body.UnitAnimator();
                if (!animator || !unit->look.IsVisible()) continue;
                animator->onSeen();
                ++inView;
            }
        return inView;
    };
    const auto hasCome = [&](const Warrior& warrior) {
        const auto unit = units->GetUnit(warrior.self->suid);
        return unit && unit->Usable();
    };
    while (!std::ranges::all_of(warriors, hasCome)) serve(), show(), look();
    for (const auto& wolf : units->InstantiatedEnemies()) wolf->marks.SetShowNaming(true);

    std::vector<double> times;
    double inView = 0;
    for (auto _ : state) {
        serve();
        const double start = processorTime();
        show();
        times.push_back(processorTime() - start);
        state.SetIterationTime(times.back());
        inView += look();
    }
    std::ranges::sort(times);
    state.counters["median_ms"] = times[times.size() / 2] * 1000;
    state.counters["slowest_ms"] = times.back() * 1000;
    state.counters["in_view"] = inView / double(times.size());
}
BENCHMARK(battlefieldFrame)
    ->Arg(300)
    ->Arg(1000)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond)
    ->Iterations(1000);

}  // namespace
}  // namespace halvard
