#pragma once

// What the arena tells of fights that are over.

#include <string>

#include "client/game/store/Records.h"
#include "client/net/protocol/forward/arena_betting.h"

namespace halvard::MonsterBattleMgr {

// The two numbers in the id of a race: its first eight digits, and the others. A shorter id has no second
// one.
struct BattleNumbers {
    uint32_t BattleNumber = 0, BattleCnt = 0;
    bool operator==(const BattleNumbers&) const = default;
};
BattleNumbers GetBattleCnt(uint64_t monster_battle_race_id);

// Of a monster against another one.
struct BattleScore {
    int32_t WinCnt = 0, LoseCnt = 0;

    BattleScore ofRival() const { return {LoseCnt, WinCnt}; }
    std::string text() const;
};
// In the first ten of these fights.
BattleScore scoreOf(const Records<MonsterBattleInfo>& fights, uint32_t monster);

}  // namespace halvard::MonsterBattleMgr
