/*
 * Works out times, results and rewards of the monster war from the races and bets in ArenaStore
 * and from the server's clock. Bets and races are matched by monster_battle_gsn; endOf then judges
 * a pair, and both the search for uncollected bets and the list of settled ones rely on its
 * verdict. The store is only read: lists that are sorted or trimmed are copies.
 */
#include "client/game/rules/arena/MonsterWar.h"

#include <algorithm>
#include <unordered_map>

#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/MonsterWarLowData.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/ArenaStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/arena_war.h"

namespace halvard::MonsterWar {
namespace {

constexpr TimeSpan kBetting{TimeSpan::perMinute};

DateTime readDate(const std::string& text) {
    return DateTime::parse(text).value_or(UILogic::serverTime());
}

// Whatever the type is, a value other than 0 means that the reward has been received.
bool isCollected(const MonsterWarBattingInfo& bet) {
    return bet.reward_receive_type != 0;
}

// For whoever looks up many of them
std::unordered_map<uint32_t, Rec<MonsterWarRaceInfo>> racesByNumber() {
    std::unordered_map<uint32_t, Rec<MonsterWarRaceInfo>> races;
    // If a number occurs twice, emplace keeps the first race.
    for (const auto& race : ArenaStore::instance()->PrevMonsterWarRaceInfos)
        races.emplace(*race->monster_battle_gsn, race);
    return races;
}

}  // namespace

// fight is computed from start, so start must stay declared before it in RaceTimes. A race that
// starts at 12:00 fights from 12:01.
RaceTimes::RaceTimes(const MonsterWarRaceInfo& race)
    : start(readDate(race.battle_start_dt)), fight(start + kBetting), end(readDate(race.battle_end_dt)) {}

double secondsUntil(DateTime moment) {
    return (moment - UILogic::serverTime()).totalSeconds();
}

int32_t wholeSecondsUntil(DateTime moment) {
    // Fractions are cut off, so 59.9 gives 59. The upper bound keeps a far date from overflowing
    // the cast.
    return int32_t(std::clamp(secondsUntil(moment), 0., double(INT32_MAX)));
}

std::string ticketName(uint32_t ticket) {
    constexpr uint32_t gradeNames = 2101;
    const auto found = std::ranges::find(tickets, ticket);
    // Grades count from 1, and 0 stands for a ticket that is not listed. The third ticket has
    // grade 3 and text 2104; an unlisted one gets text 2101 in the colour of grade 1.
    const auto grade = found == std::end(tickets) ? 0 : uint32_t(found - tickets) + 1;
    return UILogic::GetCardGradeName(int32_t(std::max(grade, 1u)), GetLocale(gradeNames + grade));
}

Rec<MonsterWarBattingInfo> betOn(const MonsterWarRaceInfo& race) {
    return findBy(ArenaStore::instance()->MonsterWarBattingInfos, &MonsterWarBattingInfo::monster_battle_gsn,
                  *race.monster_battle_gsn);
}

// Looks only among the previous races, so a race found solely as the current one gives null.
Rec<MonsterWarRaceInfo> raceOf(const MonsterWarBattingInfo& bet) {
    return findBy(ArenaStore::instance()->PrevMonsterWarRaceInfos, &MonsterWarRaceInfo::monster_battle_gsn,
                  *bet.monster_battle_gsn);
}

// Returns the first match in the order of the store, without sorting.
Rec<MonsterWarBattingInfo> uncollectedBet(const std::set<uint64_t>& others) {
    const auto running = ArenaStore::instance()->CurrentMonsterWarRaceInfo;
    for (const auto& bet : ArenaStore::instance()->MonsterWarBattingInfos) {
        if (isCollected(*bet) || others.contains(bet->monster_battle_batting_gsn)) continue;
        const auto race = raceOf(*bet);
        // A known race must have been decided or called off. An unknown one counts as over unless
        // it is the one now running.
        if (race ? endOf(*bet, race) != BetEnd::Open
                 : !running || running->monster_battle_gsn != bet->monster_battle_gsn)
            return bet;
    }
    return nullptr;
}

BetEnd endOf(const MonsterWarBattingInfo& bet, const Rec<MonsterWarRaceInfo>& race) {
    enum { Finished = 1, CalledOff = 2 };
    if (!race) return BetEnd::Open;
    // Tested before the winner, because a race that was called off is settled without one.
    if (race->battle_complete_type == CalledOff) return BetEnd::CalledOff;
    // A finished race whose winner is still 0 stays open.
    if (race->battle_complete_type != Finished || race->win_monster_id == 0) return BetEnd::Open;
    return race->win_monster_id == bet.batting_monster_id ? BetEnd::Won : BetEnd::Lost;
}

// Every end but Won and CalledOff takes the losing item, Open included, so settle the end with
// endOf first.
uint32_t rewardOf(const MonsterWarBattingInfo& bet, BetEnd end) {
    if (end == BetEnd::CalledOff) return bet.batting_ticket_id;
    const auto row = LowDataMgr::GetMonsterBattleRewardInfo(bet.batting_ticket_id);
    return !row ? 0 : end == BetEnd::Won ? row->WinRewardItemID : row->LoseRewardItemID;
}

std::vector<SettledBet> settledBets() {
    const auto races = racesByNumber();
    std::vector<SettledBet> settled;
    for (const auto& bet : ArenaStore::instance()->MonsterWarBattingInfos) {
        const auto race = races.find(bet->monster_battle_gsn);
        if (isCollected(*bet) && bet->channel_id == NetData::instance()->ServerChannelId &&
            race != races.end())
            settled.push_back({bet, race->second, endOf(*bet, race->second)});
    }
    // Sorts by race id downwards; bets on the same race keep their order from the store.
    std::ranges::stable_sort(settled, std::greater(),
                             [](const auto& one) { return *one.bet->monster_battle_race_id; });
    return settled;
}

// Unlike settledBets this does not filter by channel, and two bets on the same unknown race list
// its number twice.
std::vector<uint64_t> unknownRacesOfSettledBets() {
    const auto races = racesByNumber();
    std::vector<uint64_t> unknown;
    for (const auto& bet : ArenaStore::instance()->MonsterWarBattingInfos)
        if (isCollected(*bet) && !races.contains(bet->monster_battle_gsn))
            unknown.push_back(bet->monster_battle_gsn);
    return unknown;
}

Records<MonsterWarRaceInfo> decidedRaces() {
    constexpr size_t most = 10;
    auto races = ArenaStore::instance()->PrevMonsterWarRaceInfos;
    // Keeps the races of type 1, which endOf calls Finished, so those called off do not take up
    // any of the ten places.
    std::erase_if(races, [](const auto& race) { return race->battle_complete_type != 1; });
    std::ranges::stable_sort(races, std::greater(),
                             [](const auto& race) { return *race->monster_battle_race_id; });
    if (races.size() > most) races.resize(most);
    return races;
}

Health healthOf(double left, double most, bool isNeverZero) {
    // A maximum of 0 gives an empty bar instead of a division by zero, and health above the
    // maximum counts as full.
    const double part = most > 0 ? std::clamp(left / most, 0., 1.) : 0;
    const auto percent = int32_t(part * 100);
    // 5 of 1000 is 0 percent, or 1 if isNeverZero is set. That flag also turns a health of exactly
    // 0 into 1 percent, while part stays 0.
    return {float(part), percent == 0 && isNeverZero ? 1 : percent};
}

Health healthAfter(uint32_t monster, uint32_t left, bool isNeverZero) {
    const auto row = LowDataMgr::GetWarMonsterInfoInfo(monster);
    return healthOf(left, row ? row->MaxHealthPoint : 0, isNeverZero);
}

}  // namespace halvard::MonsterWar
