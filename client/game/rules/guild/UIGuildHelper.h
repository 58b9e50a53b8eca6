#pragma once

// What the player is and may do in its guild. Every answer is worked out from the store when it is asked for.

#include <cstdint>
#include <string_view>

#include "client/net/protocol/forward/guild_records.h"

namespace halvard {

// With the numbers of a member's guild_position and guild_legion. Commanders and the master are the leaders.
enum class eGuildPosition : uint32_t { None, NoAssign, Soldier, Commander, Master };
enum class eGuildLegion : uint32_t { None, Reserve, Legion1, Legion2, Legion3, Legion4, Legion5 };

namespace UIGuildHelper {

eGuildPosition GetGuildMyPosition();
eGuildLegion GetGuildMyLegion();
bool IsGuildLeader();
inline bool GetIsLegionMaster() {
    return IsGuildLeader();
}
bool IsGuildRaidChat();      // the player may write there
bool IsGuildDungeonStage();  // the character stands in one

// False for 0 and for an empty name.
bool IsMyGuildGSN(uint64_t GuildGsn);
bool IsMyGuild(std::string_view guildName);
// The guild counts as hostile.
bool IsAlertGuild(uint64_t guildGsn);
bool IsAlertGuild(std::string_view guildName);

uint32_t GetGuildLevel();                       // 0 without a guild
int32_t GuildLevel();                           // -1 without a guild
float GetGuildExpRate(uint64_t inTotalExp);     // from 0 to 1 within its level; more beyond the last
double GetGuildExp(uint64_t inTargetExp);       // as a share of what the guild's level needs
uint32_t GetLegionOpenLv(int32_t inLegionNum);  // the first level with so many legions; 0 if none

// Attendance is due again after this last one.
bool IsAttendanceDate(std::string_view inStrDT);
// The player joined since the last daily reset, or that cannot be told: it may neither attend nor donate.
bool IsJoinDayCheck();
// Forgets the player's donations from before the last daily reset.
void UpdateGuildDonationCurrentCnt();
uint32_t GetGuildDonationCurrentCnt();  // of all kinds, today

// True if a request has to wait; false counts as sending one. All kinds share one clock.
bool IsCoolTime(ECooltimeDefine inCoolTimeType);
// The same for a list that the client may hold already. The first time nothing spares the request.
bool isFreshEnough(bool isHeld, ECooltimeDefine inCoolTimeType);

// Once after each login, a leader is told who has asked to join and who was invited.
void ServerCallFirstRequestInfo();
void OnClearServerCallCheckValue();

}  // namespace UIGuildHelper

}  // namespace halvard
