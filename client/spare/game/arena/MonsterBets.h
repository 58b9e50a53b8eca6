#pragma once

// The player's bets of gold in the older arena: how they ended, and what they bring.

#include "client/game/rules/arena/MonsterWar.h"
#include "client/net/protocol/forward/arena_betting.h"

namespace halvard {

inline constexpr std::string_view goldPicture = "item_10203_001_3", florinPicture = "item_10101_001_1";

inline constexpr uint64_t florinsInGold = 10000;

using MonsterWar::BetEnd;

struct MonsterBet {
    Rec<MonsterBattleBattingInfo> bet;
    Rec<MonsterBattleInfo> race;

    BetEnd end() const;             // lost if the race is not known
    uint64_t value() const;         // in florins for a lost one, else in gold
    std::string_view coin() const;  // the picture of those
};

std::vector<MonsterBet> claimableBets();
std::vector<MonsterBet> claimedBets();  // their races may be missing

struct BetTotals {
    uint64_t gold = 0, florins = 0;
};
BetTotals totalOf(const std::vector<MonsterBet>& bets);

// The player's bet on one monster in one race: how many, and how many more he may add.
uint32_t betCount(const MonsterBattleInfo& race, uint32_t monster);
int64_t mostBets();
int64_t betsLeft(const MonsterBattleInfo& race, uint32_t monster);
uint64_t priceOfBets(uint64_t count);

// A race takes bets for 40 seconds; then its fighters get ready, and fight for a minute.
namespace RaceSecond {
inline constexpr int64_t lastBet = 40, countdown = 50, fight = 60, end = 120;
}
TimeSpan sinceStart(const MonsterBattleInfo& race);  // below 0 before it
bool takesBets(const MonsterBattleInfo& race);

}  // namespace halvard
