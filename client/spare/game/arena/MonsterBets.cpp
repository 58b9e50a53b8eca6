/*
 * Joins the player's bets in ArenaStore with their races and works out from the race how a bet
 * ended, what it brings and in which coin. Both the amount and the coin follow from
 * MonsterBet::end(), so they agree as long as the race does not change in between. The later
 * functions serve the placing of bets: price, number left and the time window, by the server's
 * clock.
 */
#include "client/spare/game/arena/MonsterBets.h"

#include "client/data/ConfigLookups.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/ArenaStore.h"
#include "client/net/protocol/arena_betting.h"

namespace halvard {

namespace {

// Rows of the configuration; all but the first are florins for each bet.
constexpr uint32_t mostBetsRow = 12000001, stakeRow = 12000003, prizeRow = 12000005,
                   consolationRow = 12000007;

// Multiplies before it divides, so fractions of gold are lost once for the whole count: 3 bets at
// 5000 florins are 15000 / 10000 = 1 gold, while dividing first would give 0.
uint64_t goldFor(uint64_t count, uint32_t row) {
    return count * uint64_t(LowDataMgr::GetConfigValue(row)) / florinsInGold;
}

template <class Accepts>
std::vector<MonsterBet> betsWhere(const Accepts& accepts) {
    std::vector<MonsterBet> found;
    const auto arena = ArenaStore::instance();
    for (const auto& bet : arena->MonsterBattleBattingInfos) {
        // A payment date in 1970 stands for no payment yet. Bets whose state and date contradict
        // each other are left out of both lists.
        const bool isOpen = bet->state_type == 0u,
                   isUnpaid = UILogic::IsDateYear1970(*bet->addfare_complete_dt);
        if (isOpen != isUnpaid) continue;
        MonsterBet one{bet, arena->GetMonsterBattleInfo(bet->monster_battle_race_id)};
        if (accepts(one, isOpen)) found.push_back(std::move(one));
    }
    return found;
}

}  // namespace

BetEnd MonsterBet::end() const {
    constexpr uint32_t open = 0, calledOff = 2;
    if (!race) return BetEnd::Lost;
    if (race->battle_complete_type == open) return BetEnd::Open;
    if (race->battle_complete_type == calledOff) return BetEnd::CalledOff;
    return *race->win_monster_id == *bet->batting_monster_id ? BetEnd::Won : BetEnd::Lost;
}

uint64_t MonsterBet::value() const {
    const uint64_t count = bet->batting_ticket_cnt;
    switch (end()) {
        case BetEnd::Open:
            return 0;
        case BetEnd::CalledOff:
            return goldFor(count, stakeRow);
        case BetEnd::Won:
            return goldFor(count, prizeRow);
        case BetEnd::Lost:
            break;
    }
    // Not divided by florinsInGold, as a lost bet is paid in florins.
    return count * uint64_t(LowDataMgr::GetConfigValue(consolationRow));
}

std::string_view MonsterBet::coin() const {
    return end() == BetEnd::Lost ? florinPicture : goldPicture;
}

std::vector<MonsterBet> claimableBets() {
    return betsWhere(
        [](const MonsterBet& one, bool isOpen) { return isOpen && one.race && one.end() != BetEnd::Open; });
}

std::vector<MonsterBet> claimedBets() {
    return betsWhere([](const MonsterBet&, bool isOpen) { return !isOpen; });
}

BetTotals totalOf(const std::vector<MonsterBet>& bets) {
    BetTotals totals;
    // Adds amounts that are already rounded down: two bets worth 1.5 gold each make 2 gold, not 3.
    for (const auto& one : bets) (one.end() == BetEnd::Lost ? totals.florins : totals.gold) += one.value();
    return totals;
}

uint32_t betCount(const MonsterBattleInfo& race, uint32_t monster) {
    const auto bet =
        ArenaStore::instance()->GetCurrentMonsterBattleBattingInfo(race.monster_battle_race_id, monster);
    return bet ? *bet->batting_ticket_cnt : 0;
}

int64_t mostBets() {
    return LowDataMgr::GetConfigValue(mostBetsRow);
}

int64_t betsLeft(const MonsterBattleInfo& race, uint32_t monster) {
    // The difference is signed, so with a limit of 100 and 120 bets placed it is -20 and becomes 0
    // instead of a huge number.
    return std::max<int64_t>(mostBets() - betCount(race, monster), 0);
}

uint64_t priceOfBets(uint64_t count) {
    return goldFor(count, stakeRow);
}

TimeSpan sinceStart(const MonsterBattleInfo& race) {
    return UILogic::serverTime() - UILogic::GetDate(*race.NextBattleStartDT);
}

bool takesBets(const MonsterBattleInfo& race) {
    const TimeSpan passed = sinceStart(race);
    // Both ends count: bets are taken from the very start up to exactly 40 seconds after it.
    return passed >= TimeSpan() && passed <= TimeSpan{RaceSecond::lastBet * TimeSpan::perSecond};
}

}  // namespace halvard
