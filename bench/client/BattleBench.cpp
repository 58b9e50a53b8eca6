// The notice of 200 units' changes, applied, beside its decoding alone; with the argument 1 all of them have
// moved, and look for a path. And one automatic search over 300 monsters beside its bare ray casts.

#include <benchmark/benchmark.h>

#include "bench/client/WolfPack.h"
#include "client/game/connection/RecvHandler.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/hero/TargetSearch.h"
#include "client/world/units/CharacterMgr.h"

namespace halvard {
namespace {

// Makes one notice with an entry for each wolf, from what the wolf itself would report. With
// haveMoved the wolves really are shifted by 0.4 along x first, so the position sent is the one
// the server side holds from then on.
Rec<OrvMessage> noticeOf(const WolfPack& pack, bool haveMoved) {
    using enum eUnitSyncFlagType;
    NotiUnitSyncData message;
    message.TotalUnitSyncinfo = makeRec<TotalUnitSyncInfo>();
    for (practice::Unit* wolf : pack.wolves) {
        wolf->position.x += haveMoved ? 0.4f : 0;
        auto entries = wolf->entries();
        // Only health and state stay, and the position if the wolves have moved. So the two
        // arguments differ in nothing but the position.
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

void unitSyncDecoded(benchmark::State& state) {
    // The pack is gone at the end of this statement. Decoding needs only the envelope, whereas
    // unitSyncApplied keeps its pack for the whole run, as its notice is applied to those units.
    const auto envelope = noticeOf(WolfPack(200), state.range(0));
    for (auto _ : state) benchmark::DoNotOptimize(OrvexMessage::GetMessage<NotiUnitSyncData>(*envelope));
}
BENCHMARK(unitSyncDecoded)->Arg(0)->Arg(1)->Iterations(500);

void unitSyncApplied(benchmark::State& state) {
    const WolfPack pack(200);
    const auto envelope = noticeOf(pack, state.range(0));
    // The same envelope comes 500 times and the wolves are not moved in between, so each round
    // announces the same places again.
    for (auto _ : state) RecvHandler::OnMessage("noti_UnitSyncData", *envelope);
}
BENCHMARK(unitSyncApplied)->Arg(0)->Arg(1)->Iterations(500);

// An iteration casts one ray for each of the 300 wolves, from where the main character stands.
// automaticSearch has a pack of the same size, so the difference of the two times is what the
// search adds to its rays.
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
