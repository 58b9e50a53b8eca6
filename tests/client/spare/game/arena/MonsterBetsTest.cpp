/*
 * Puts races and bets into the shared arena store and checks which bets can be claimed, what they
 * bring and how many tickets can still be placed. The fixture loads the config rows first, and add
 * then stores a race together with its bet. The tests vary the outcome, the winner and the ticket
 * count to reach each result.
 */
#include "client/spare/game/arena/MonsterBets.h"

#include "client/data/tables/ConfigLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/ArenaStore.h"
#include "client/net/protocol/arena_betting.h"
#include "tests/client/data/TestRows.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

struct MonsterBets : EngineTest {
    TestRows values{ConfigLowData::ConfigInfoList, R"([{"TID_ui": 12000001, "ConfigValue_l": 100},
                                                       {"TID_ui": 12000003, "ConfigValue_l": 15000},
                                                       {"TID_ui": 12000005, "ConfigValue_l": 25000},
                                                       {"TID_ui": 12000007, "ConfigValue_l": 100}])"};
    const Rec<ArenaStore> arena = ArenaStore::instance();

    // A race with its bet on monster 1, both with this id
    void add(uint32_t id, uint32_t completeType, uint32_t winner, uint32_t count, bool isClaimed = false) {
        const auto race = makeRec<MonsterBattleInfo>();
        race->monster_battle_race_id = id;
        race->battle_complete_type = completeType;
        race->win_monster_id = winner;
        arena->AddMonsterBattleInfo(race);
        const auto bet = makeRec<MonsterBattleBattingInfo>();
        bet->monster_battle_batting_gsn = id;
        bet->monster_battle_race_id = id;
        bet->batting_monster_id = 1;
        bet->batting_ticket_cnt = count;
        bet->state_type = isClaimed;
        bet->addfare_complete_dt = isClaimed ? "2024-03-04 12:00:00" : UILogic::unsetDate;
        arena->AddMonsterBattleBattingInfo(bet);
    }
};

TEST_F(MonsterBets, BringWhatTheirRacesHaveDecided) {
    constexpr uint32_t open = 0, decided = 1, calledOff = 2;
    add(9, open, 0, 50);
    add(8, calledOff, 0, 2);
    add(7, decided, 1, 1);
    add(6, decided, 2, 3);
    add(5, decided, 1, 50, true);
    const auto claims = claimableBets();
    // The open race 9 and the claimed bet 5 are left out; the others come as 6, 7, 8, the reverse
    // of the order they were added in.
    ASSERT_EQ(claims.size(), 3u);
    EXPECT_EQ(claims[0].end(), BetEnd::Lost);
    EXPECT_EQ(claims[1].value(), 2u) << "2.5 are cut off";
    EXPECT_EQ(claims[2].end(), BetEnd::CalledOff);
    EXPECT_EQ(totalOf(claims).gold, 3u + 2u);
    // Each of the 3 tickets on the losing monster brings 100 florins.
    EXPECT_EQ(totalOf(claims).florins, 300u);
    EXPECT_EQ(claimedBets().size(), 1u);

    add(4, decided, 2, UINT32_MAX);
    // This lost bet alone brings more than 32 bits can hold, so the total has to be summed in 64
    // bits.
    EXPECT_EQ(totalOf(claimableBets()).florins, 300 + 100ull * UINT32_MAX);
}

TEST_F(MonsterBets, NobodyCanBetMoreThanIsLeft) {
    add(1, 0, 0, 30);
    // Only the id is set, since the bets of a race are found through it.
    MonsterBattleInfo race;
    race.monster_battle_race_id = 1;
    // 30 tickets leave 70 of 100 on monster 1, while monster 2 still has its own full 100.
    EXPECT_EQ(betsLeft(race, 1), 70);
    EXPECT_EQ(betsLeft(race, 2), 100);
    add(1, 0, 0, 130);
    // With the limit exceeded the result stops at 0 instead of turning negative.
    EXPECT_EQ(betsLeft(race, 1), 0);
}

}  // namespace
}  // namespace halvard
