#pragma once

// The races of the arena, and the character's bets on them.

#include <string>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/arena_betting.h"
#include "client/net/protocol/forward/arena_war.h"

namespace halvard {

class ArenaStore : public Store<ArenaStore> {
public:
    // Monster war
    Rec<MonsterWarRaceInfo> CurrentMonsterWarRaceInfo;  // none before the arena was entered
    Records<MonsterWarRaceInfo> NextMonsterWarRaceInfos, PrevMonsterWarRaceInfos;
    Records<MonsterWarBattingInfo> MonsterWarBattingInfos;  // the latest race first
    uint32_t CurrentBuffCnt = 0;                            // the player's cheers that the values below lack
    uint32_t Team1_CurrentBuffValue = 0, Team2_CurrentBuffValue = 0;
    std::string Team1_FirstUserNickName, Team2_FirstUserNickName;  // the leading better of each side

    void AddPrevMonsterWarRaceInfos(const Rec<MonsterWarRaceInfo>&);
    void AddPrevMonsterWarRaceInfos(const Records<MonsterWarRaceInfo>&);
    void AddMonsterWarBattingInfo(const Rec<MonsterWarBattingInfo>&);
    void AddMonsterWarBattingInfos(const Records<MonsterWarBattingInfo>&);

    // Monster battle
    Records<MonsterBattleInfo> MonsterBattleInfos;                // all that were seen, the latest first
    Records<MonsterBattleInfo> CurrentMonsterBattleInfos;         // those to come, the next first
    Records<MonsterBattleBattingInfo> MonsterBattleBattingInfos;  // the oldest first

    void AddMonsterBattleInfo(const Rec<MonsterBattleInfo>&);
    Rec<MonsterBattleInfo> GetMonsterBattleInfo(uint64_t monster_battle_race_id) const;
    void AddCurrentMonsterBattleInfo(const Rec<MonsterBattleInfo>&);
    void AddMonsterBattleBattingInfo(const Rec<MonsterBattleBattingInfo>&);
    Rec<MonsterBattleBattingInfo> GetCurrentMonsterBattleBattingInfo(uint64_t monster_battle_race_id,
                                                                     uint32_t batting_monster_id) const;
};

}  // namespace halvard
