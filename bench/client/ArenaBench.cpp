// The bets of a keen visitor of the arena: taking in 2,000 may cost 15 times as much as 200, and then their
// history has to open within a frame of 16 ms.

#include <benchmark/benchmark.h>

#include "client/data/tables/MonsterWarLowData.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/store/ArenaStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/net/protocol/arena_betting.h"
#include "client/net/protocol/arena_war.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/objects/Engine.h"
#include "practice/gallery/BuiltContent.h"

namespace halvard {
namespace {

// One date serves the records of both arenas, so no benchmark here depends on the day on which it
// runs.
constexpr const char* kSomeDate = "2026-03-05 14:07:09";

// Of the monster war, in one list and again while they are known.
void warBetsTakenIn(benchmark::State& state) {
    const Engine engine;
    ResGetMonsterWarBattingData bets;
    for (uint32_t i = 0; i < state.range(0); ++i) {
        const auto bet = bets.listMonsterWarBattingInfo.emplace_back(makeRec<MonsterWarBattingInfo>());
        bet->monster_battle_batting_gsn = i + 1;
        // Multiplying by 7919 modulo the prime 100,003 scatters the numbers without ever giving
        // one twice below 100,003 bets: the 13th bet gets 95,028 and the 14th 2,944. The races
        // therefore come neither in ascending order nor in that of the bets' own numbers, which a
        // list sorted beforehand would hide.
        bet->monster_battle_gsn = bet->monster_battle_race_id = i * 7919 % 100'003;
        bet->list_reg_dt = kSomeDate;
    }
    // Encoded once ahead of the loop, so that the clock sees only the receiving side. The same
    // envelope serves every iteration.
    const auto envelope = OrvexMessage::CreateOrvMessage(bets);
    for (auto _ : state) {
        // Without this the first of the two passes would meet the bets of the iteration before,
        // and only the very first iteration would measure new ones. The clearing itself is on the
        // clock.
        ArenaStore::instance()->MonsterWarBattingInfos.clear();
        for (int time = 0; time < 2; ++time)
            RecvHandler::OnMessage("res_GetMonsterWarBattingData", *envelope);
    }
}
BENCHMARK(warBetsTakenIn)->Arg(200)->Arg(2000)->Unit(benchmark::kMicrosecond);

// Even numbers bet on 50001 and odd ones on 50002. As goldHistory lets 50002 win every race, 1,000
// of its 2,000 bets are won and 1,000 lost. The race's number is the bet's own above a large base,
// so bet 7 belongs to race 10,000,001,000,007 and no two bets share a race.
Rec<MonsterBattleBattingInfo> betOfGold(uint32_t number) {
    auto bet = makeRec<MonsterBattleBattingInfo>();
    bet->monster_battle_batting_gsn = number;
    bet->monster_battle_race_id = 10'000'001'000'000 + number;
    bet->batting_monster_id = 50001 + number % 2;
    bet->batting_ticket_cnt = 3;
    bet->state_type = 1;
    bet->addfare_complete_dt = kSomeDate;
    return bet;
}

// Of the older arena, where each comes with its own message.
void goldBetsTakenIn(benchmark::State& state) {
    const Engine engine;
    // All messages are made before the clock starts, one for each bet, so an iteration with 2,000
    // bets goes through the handler 2,000 times.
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

// Writes races and bets straight into the store, past the handler. Race and bet i bear the same
// number, by which they can be matched, and every bet is on 50002, the winner. The tables have to
// be loaded before, since the ticket is read from the first row of the rewards.
void warHistory(uint32_t bets) {
    const auto arena = ArenaStore::instance();
    const auto row = MonsterWarLowData::MonsterBattleRewardInfoList[0];
    for (uint32_t i = 1; i <= bets; ++i) {
        const auto race = arena->PrevMonsterWarRaceInfos.emplace_back(makeRec<MonsterWarRaceInfo>());
        race->monster_battle_gsn = race->monster_battle_race_id = i;
        race->monster_id_1 = 50001;
        race->win_monster_id = race->monster_id_2 = 50002;
        race->battle_complete_type = 1;
        const auto bet = arena->MonsterWarBattingInfos.emplace_back(makeRec<MonsterWarBattingInfo>());
        bet->monster_battle_batting_gsn = i;
        bet->monster_battle_gsn = bet->monster_battle_race_id = i;
        bet->channel_id = NetData::instance()->ServerChannelId;
        bet->batting_monster_id = 50002;
        bet->batting_ticket_id = row->TicketID;
        bet->reward_receive_type = 1;
        bet->list_reg_dt = kSomeDate;
    }
}

// Unlike warHistory this goes through the store's own Add methods. The race takes its number from
// the bet, so the two stay a pair even if betOfGold numbers its races in another way.
void goldHistory(uint32_t bets) {
    const auto arena = ArenaStore::instance();
    for (uint32_t i = 1; i <= bets; ++i) {
        const auto bet = betOfGold(i);
        arena->AddMonsterBattleBattingInfo(bet);
        const auto race = makeRec<MonsterBattleInfo>();
        race->monster_battle_race_id = bet->monster_battle_race_id;
        race->monster_id_1 = 50001;
        race->win_monster_id = race->monster_id_2 = 50002;
        race->battle_complete_type = 1;
        race->PrevBattleStartDT = kSomeDate;
        arena->AddMonsterBattleInfo(race);
    }
}

void historyOpened(benchmark::State& state, std::string_view screen, void (*fill)(uint32_t bets)) {
    Engine engine;
    gallery::mountContent(UIMgr::UIAtlasPrefabName);
    gallery::loadBuiltTables();
    // Has to come after the tables, because warHistory takes a ticket from them.
    fill(2000);
    // Making the screen and the first frame after it count together, since a player sees the
    // history only once that frame has run.
    const auto open = [&] {
        const auto history = UIMgr::MakeObject(screen, UIMgr::RootOf(UIMgr::UIType::Default));
        engine.frame(0.016f);
        return history;
    };
    destroyNow(open());  // the first one also makes the template
    for (auto _ : state) {
        const auto history = open();
        // Taking the screen away and collecting what it leaves is off the clock. Both happen in
        // every round, so that old screens do not pile up and slow down the later ones.
        state.PauseTiming();
        destroyNow(history);
        engine.collect();
        state.ResumeTiming();
    }
}
BENCHMARK_CAPTURE(historyOpened, war, "UIFightScoreListPanel", warHistory)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(historyOpened, gold, "UIMonsterBattleCheerListPanel", goldHistory)
    ->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace halvard
