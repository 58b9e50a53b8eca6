// The bets of a keen visitor of the arena: taking in 2,000 may cost 15 times as much as 200, and then their
// history has to open within a frame of 16 ms.

#include <benchmark/benchmark.h>

#include "client/game/connection/RecvHandler.h"
#include "client/game/store/ArenaStore.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/net/protocol/monster_battle.h"
#include "client/net/protocol/monster_war.h"
#include "client/ui/frame/UIMgr.h"
#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/platform/Folders.h"
#include "practice/gallery/BuiltContent.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {
namespace {

constexpr const char* kSomeDate = "2026-03-05 14:07:09";

struct ArenaVisitor {
    ArenaVisitor() {
        static const TemporaryFolder data;
        setDataFolder(data.path);
    }
    ~ArenaVisitor() { setLogListener(usual); }

    const LogListener usual = setLogListener([](LogLevel, std::string_view) {});
    Engine engine;
};

// Of the monster war, in one list and again while they are known.
void warBetsTakenIn(benchmark::State& state) {
    const ArenaVisitor visitor;
    ResGetMonsterWarBattingData bets;
    for (uint32_t i = 0; i < state.range(0); ++i) {
        const auto bet = bets.listMonsterWarBattingInfo.emplace_back(makeRec<MonsterWarBattingInfo>());
        bet->monster_battle_batting_gsn = i + 1;
        bet->monster_battle_gsn = bet->monster_battle_race_id = i * 7919 % 100'003;
        bet->list_reg_dt = kSomeDate;
    }
    const auto envelope = OrvexMessage::CreateOrvMessage(bets);
    for (auto _ : state) {
        ArenaStore::instance()->MonsterWarBattingInfos.clear();
        for (int time = 0; time < 2; ++time)
            RecvHandler::OnMessage("res_GetMonsterWarBattingData", *envelope);
    }
}
BENCHMARK(warBetsTakenIn)->Arg(200)->Arg(2000)->Unit(benchmark::kMicrosecond);

Rec<MonsterBattleBattingInfo> betOfGold(uint32_t number) {
    auto bet = makeRec<MonsterBattleBattingInfo>();
    bet->monster_battle_batting_gsn = number;
    bet->monster_battle_race_id = 10'000'001'000'000 + number;
    bet->batting_monster_id = 1 + number % 2;
    bet->batting_ticket_cnt = 3;
    bet->state_type = 1;
    bet->addfare_complete_dt = kSomeDate;
    return bet;
}

// Of the older arena, where each comes with its own message.
void goldBetsTakenIn(benchmark::State& state) {
    const ArenaVisitor visitor;
    std::vector<Rec<OrvMessage>> messages;
    for (uint32_t i = 0; i < state.range(0); ++i)
        messages.push_back(OrvexMessage::CreateOrvMessage(
            ResMonsterBattleCalculate{.MonsterBattleBattinginfo = betOfGold(i + 1)}));
    for (auto _ : state) {
        ArenaStore::instance()->MonsterBattleBattingInfos.clear();
        for (const auto& message : messages) RecvHandler::OnMessage("res_MonsterBattleCalculate", *message);
    }
}
BENCHMARK(goldBetsTakenIn)->Arg(200)->Arg(2000)->Unit(benchmark::kMicrosecond);

void goldHistoryOpened(benchmark::State& state) {
    ArenaVisitor visitor;
    gallery::mountContent(UIMgr::UIAtlasPrefabName);
    gallery::loadBuiltTables();
    const auto arena = ArenaStore::instance();
    for (uint32_t i = 1; i <= 2000; ++i) {
        const auto bet = betOfGold(i);
        arena->AddMonsterBattleBattingInfo(bet);
        const auto race = makeRec<MonsterBattleInfo>();
        race->monster_battle_race_id = bet->monster_battle_race_id;
        race->monster_id_1 = 1;
        race->win_monster_id = race->monster_id_2 = 2;
        race->battle_complete_type = 1;
        race->PrevBattleStartDT = kSomeDate;
        arena->AddMonsterBattleInfo(race);
    }
    const auto open = [&] {
        const auto history =
            UIMgr::MakeObject("UIMonsterBattleCheerListPanel", UIMgr::RootOf(UIMgr::UIType::Default));
        visitor.engine.frame(0.016f);
        return history;
    };
    destroyNow(open());  // the first one also makes the template
    for (auto _ : state) {
        const auto history = open();
        state.PauseTiming();
        destroyNow(history);
        visitor.engine.collect();
        state.ResumeTiming();
    }
}
BENCHMARK(goldHistoryOpened)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace halvard
