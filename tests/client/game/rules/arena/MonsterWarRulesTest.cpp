/*
 * Checks the betting and fighting rules of the arena without a server. The fixture builds race and
 * bet records by hand; some go straight into the static functions of MonsterWar and
 * MonsterBattleMgr, others into ArenaStore, from which uncollectedBet picks its answer. A bet and
 * its race are tied together by a shared number, and the race record decides whether the bet is
 * open, won, lost or called off.
 */
#include "client/game/rules/arena/BattleRecord.h"
#include "client/game/rules/arena/MonsterWar.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/ArenaStore.h"
#include "client/net/protocol/arena_betting.h"
#include "client/net/protocol/arena_war.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

struct MonsterWarRules : EngineTest {
    static Rec<MonsterWarRaceInfo> race(uint32_t number, uint32_t end, uint32_t winner = 0) {
        auto race = makeRec<MonsterWarRaceInfo>();
        race->monster_battle_gsn = number;
        race->monster_battle_race_id = number;
        race->battle_complete_type = end;
        race->win_monster_id = winner;
        return race;
    }
    static Rec<MonsterWarBattingInfo> bet(uint32_t number, uint32_t collected = 0) {
        auto bet = makeRec<MonsterWarBattingInfo>();
        // Moved up by 100 so that the number of a bet cannot be mistaken for that of its race: the
        // bet on race 3 is 103.
        bet->monster_battle_batting_gsn = 100 + number;
        bet->monster_battle_gsn = number;
        bet->monster_battle_race_id = number;
        bet->batting_monster_id = 7;
        bet->reward_receive_type = collected;
        return bet;
    }
};

TEST_F(MonsterWarRules, LessThanAPercentOfHealth) {
    const struct {
        double left, most;
        bool isNeverZero;
        int32_t percent;
    } cases[] = {{37, 120, false, 30}, {4, 1000, false, 0}, {4, 1000, true, 1},
                 {0, 100, false, 0},   {50, 0, false, 0},   {500, 100, true, 100}};
    // Shares are rounded down, 37 of 120 being 30.8 and giving 30. With isNeverZero, 0.4 percent
    // becomes 1. A maximum of 0 gives 0 instead of dividing, and more health than the maximum
    // stops at 100.
    for (const auto& [left, most, isNeverZero, percent] : cases)
        EXPECT_EQ(MonsterWar::healthOf(left, most, isNeverZero).percent, percent) << left << " of " << most;
}

TEST_F(MonsterWarRules, SecondsUntilAPastOrDistantMoment) {
    const DateTime now = UILogic::serverTime();
    EXPECT_EQ(MonsterWar::wholeSecondsUntil(now - TimeSpan::fromDays(1)), 0);
    // 30,000 days are 2,592,000,000 seconds, more than an int32_t can hold, so the result stops at
    // the limit instead of wrapping to a negative number.
    EXPECT_EQ(MonsterWar::wholeSecondsUntil(now + TimeSpan::fromDays(30'000)), INT32_MAX);
}

TEST_F(MonsterWarRules, HowABetEnds) {
    using enum MonsterWar::BetEnd;
    const auto mine = bet(1);
    EXPECT_EQ(MonsterWar::endOf(*mine, nullptr), Open);
    EXPECT_EQ(MonsterWar::endOf(*mine, race(1, 0)), Open);
    EXPECT_EQ(MonsterWar::endOf(*mine, race(1, 1, 7)), Won);
    EXPECT_EQ(MonsterWar::endOf(*mine, race(1, 1, 8)), Lost);
    EXPECT_EQ(MonsterWar::endOf(*mine, race(1, 2)), CalledOff);
}

TEST_F(MonsterWarRules, TheLatestBetIsCollectedUnlessItsRaceIsRunning) {
    const auto arena = ArenaStore::instance();
    arena->CurrentMonsterWarRaceInfo = race(5, 0);
    arena->AddMonsterWarBattingInfos({bet(2), bet(3), bet(4, 1), bet(5)});
    // Bet 5 is passed over while its race runs and bet 4 is collected already, so 3 is the latest
    // left. Bets 2 and 3 qualify although no race record was stored for them.
    EXPECT_EQ(MonsterWar::uncollectedBet({})->monster_battle_gsn, 3u);
    // The list holds numbers of bets to leave out, not of races.
    EXPECT_EQ(MonsterWar::uncollectedBet({103})->monster_battle_gsn, 2u);
    arena->AddPrevMonsterWarRaceInfos({race(5, 0)});  // its end is still to be told
    EXPECT_EQ(MonsterWar::uncollectedBet({})->monster_battle_gsn, 3u);
    arena->AddPrevMonsterWarRaceInfos({race(5, 1, 7)});
    EXPECT_EQ(MonsterWar::uncollectedBet({})->monster_battle_gsn, 5u);
}

TEST_F(MonsterWarRules, NumbersAndScoresOfOlderFights) {
    using MonsterBattleMgr::BattleNumbers;
    // The first eight digits are one number and the rest is the other, so 007 is read as 7. A
    // shorter number stays whole and gets 0 as its second part.
    EXPECT_EQ(MonsterBattleMgr::GetBattleCnt(123456789), (BattleNumbers{12345678, 9}));
    EXPECT_EQ(MonsterBattleMgr::GetBattleCnt(12345678007), (BattleNumbers{12345678, 7}));
    EXPECT_EQ(MonsterBattleMgr::GetBattleCnt(42), (BattleNumbers{42, 0}));

    Records<MonsterBattleInfo> fights;
    for (uint32_t i = 0; i < 12; ++i) {
        auto fight = fights.emplace_back(makeRec<MonsterBattleInfo>());
        // The sides are swapped from fight to fight, so a monster has to be counted on either
        // side.
        fight->monster_id_1 = i % 2 ? 7 : 8;
        fight->monster_id_2 = i % 2 ? 8 : 7;
        fight->win_monster_id = i < 3 ? 7 : 8;
    }
    const auto score = MonsterBattleMgr::scoreOf(fights, 7);
    EXPECT_EQ(std::pair(score.WinCnt, score.LoseCnt), std::pair(3, 7)) << "of the first ten";
}

}  // namespace
}  // namespace halvard
