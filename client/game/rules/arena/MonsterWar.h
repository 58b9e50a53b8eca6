#pragma once

// The monster war: a race begins every two minutes. For the first minute bets are taken, then the two fight.

#include <cstdint>
#include <set>
#include <string>

#include "client/game/store/Records.h"
#include "client/net/protocol/forward/arena_war.h"
#include "engine/text/DateTime.h"

namespace halvard::MonsterWar {

// By the server's clock. An unreadable date counts as now.
struct RaceTimes {
    explicit RaceTimes(const MonsterWarRaceInfo& race);

    DateTime start, fight, end;
};
double secondsUntil(DateTime moment);        // below 0 once it has passed
int32_t wholeSecondsUntil(DateTime moment);  // at least 0

// What is bet, from the lowest grade on
inline constexpr uint32_t tickets[] = {205011011, 205012011, 205013011, 205014011, 205015011};
std::string ticketName(uint32_t ticket);  // in the colour of its grade

// The player's bet on a race, and a race that is over; none if there is none.
Rec<MonsterWarBattingInfo> betOn(const MonsterWarRaceInfo& race);
Rec<MonsterWarRaceInfo> raceOf(const MonsterWarBattingInfo& bet);
// The latest one whose race is over, or not known any more, but for those of these numbers.
Rec<MonsterWarBattingInfo> uncollectedBet(const std::set<uint64_t>& others);

enum class BetEnd { Open, Lost, Won, CalledOff };
BetEnd endOf(const MonsterWarBattingInfo& bet, const Rec<MonsterWarRaceInfo>& race);
// The item that it brings: the ticket itself if the race was called off. 0 without a row.
uint32_t rewardOf(const MonsterWarBattingInfo& bet, BetEnd end);

// The bets of this channel that are collected, the latest first, each with its race. Those whose race is not
// known are left out.
struct SettledBet {
    Rec<MonsterWarBattingInfo> bet;
    Rec<MonsterWarRaceInfo> race;
    BetEnd end;
};
std::vector<SettledBet> settledBets();
std::vector<uint64_t> unknownRacesOfSettledBets();  // by their monster_battle_gsn

// The ten latest races that had a winner, the latest first.
Records<MonsterWarRaceInfo> decidedRaces();

// Less than a percent is told as none, or else as one.
struct Health {
    float part = 0;
    int32_t percent = 0;
};
Health healthOf(double left, double most, bool isNeverZero);
Health healthAfter(uint32_t monster, uint32_t left, bool isNeverZero);  // by the monster's row

}  // namespace halvard::MonsterWar
