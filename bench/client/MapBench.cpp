// A change of a guild raid of 60 while the world map shows 200 areas: it may take 4.2 ms, a quarter of a
// frame at 60 Hz. And a drop while the character plays by itself, with 5,000 things listed beside 50: it may
// cost 1.5 times as much.

#include <benchmark/benchmark.h>

#include "bench/client/WolfPack.h"
#include "client/base/EventListner.h"
#include "client/data/FieldStages.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/quests/QuestTypes.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/quests.h"
#include "client/ui/map/UIWorldMapIcon.h"
#include "client/ui/map/UIWorldMapPanelNew.h"
#include "client/ui/sleep/SleepModePanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "practice/server/features/Quests.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

// The areas differ only in their number, and a count of 0 gives an empty array. The inner
// parentheses make a std::string of the literal and the number first; without them the comma and
// the literal would be two character pointers, which cannot be added.
std::string areas(int count) {
    std::string text = "[";
    for (int tid = 1; tid <= count; ++tid)
        text += (tid > 1 ? "," : "") + (R"({"TID_ui": )" + std::to_string(tid)) +
                R"(, "StageTID_ui": 200, "StageAreaGroup_ui": 1, "AreaKind_b": 1, "MapIconPoint_ui": 14024})";
    return text + "]";
}

void raidMovesOnMap(benchmark::State& state) {
    constexpr uint64_t parties = 6, members = 10;
    const WolfPack pack(1);
    const TestRows rows(StageLowData::StageAreaInfoList, areas(200));
    // The outer world is open.
    QuestStore::instance()->QuestNormalInfos = {practice::questLine(uint32_t(eQuestGroup::Main), 6)};
    // The store and this variable refer to one record, so what is written through raid further
    // down is seen by whoever reads the store.
    const auto raid = GuildStore::instance()->m_sGuildRaidInfo = makeRec<SGuildRaidInfo>();
    // Every tenth member begins a party: i = 0, 10 and so on to 50 make the six. As 0 is among
    // them, back() never meets an empty list.
    for (uint64_t i = 0; i < parties * members; ++i) {
        if (i % members == 0) raid->sGuildRaidPartyInfoList.push_back(makeRec<SGuildRaidPartyInfo>());
        const auto& party = raid->sGuildRaidPartyInfoList.back();
        const auto member = party->PartyPlayerInfoList.emplace_back(makeRec<PartyPlayerInfo>());
        member->Cuid = 1000 + i;
        member->StageId = outerStage;
        member->Positioninfo = makeRec<PositionInfo>();
    }
    const auto map = UIMgr::Open<UIWorldMapPanelNew>({outerStage});
    // Three seconds of game time pass untimed, so that building the map does not count.
    for (int i = 0; i < 60; ++i) engine().frame(0.05f);
    float step = 0;
    for (auto _ : state) {
        // The step grows each round, so no member is ever told the position it already has.
        step += 0.1f;
        for (const auto& party : raid->sGuildRaidPartyInfoList)
            for (const auto& member : party->PartyPlayerInfoList) member->Positioninfo->x = step;
        // The event carries no positions; they were written into the shared records just before,
        // and those 60 writes are part of the measured time.
        fire(GuildRaidUpdateEvent, eGuildRaidEvent::OnEnterNoti);
    }
    // 200 areas and 60 members make at least 260 icons. With fewer, the benchmark reports an error
    // instead of a time that looks good because little was drawn. It has to count before the map
    // closes.
    if (map->object()->allInChildren<UIWorldMapIcon>().size() < 200 + parties * members)
        state.SkipWithError("not all icons show");
    map->Close();
}
BENCHMARK(raidMovesOnMap)->Unit(benchmark::kMillisecond)->Iterations(500);

// With 0 pieces only the single stack is left, which is the smallest drop used here.
Rec<NotiMonsterDrop> drop(int64_t pieces) {
    const auto drop = makeRec<NotiMonsterDrop>();
    for (int64_t i = 0; i < pieces; ++i)
        drop->listEquipmentInfo.emplace_back(makeRec<EquipmentInfo>())->Tid = 902100002;
    const auto stack = drop->listItemInfo.emplace_back(makeRec<ItemInfo>());
    stack->Tid = 902100062;
    stack->Cnt = 1;
    return drop;
}

void dropWhileAsleep(benchmark::State& state) {
    const WolfPack pack(1);
    const auto screen = UIMgr::Open<SleepModePanel>();
    for (int i = 0; i < 60; ++i) engine().frame(0.05f);
    // The long list is filled once before the timing; only the small drops that follow it are
    // measured.
    fire(UpdateDropList, drop(state.range(0)));
    // Made once outside the loop, so that creating the records is not measured.
    const auto next = drop(0);
    for (auto _ : state) fire(UpdateDropList, next);
    screen->Close();
}
BENCHMARK(dropWhileAsleep)->Arg(50)->Arg(5000)->Unit(benchmark::kMicrosecond)->Iterations(1000);

}  // namespace
}  // namespace halvard
