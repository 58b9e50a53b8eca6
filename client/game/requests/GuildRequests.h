/*
 * Declares the calls for a guild's life: founding and changing it, looking guilds up, attendance
 * and donations, the alert list and the saved positions. The reply type in OnReply ties a callback
 * to its call, and the callback may be left out when the answer doesn't matter. Saved positions
 * are addressed by slot number throughout.
 */
#pragma once

// Founding, finding and running a guild, and its saved positions.

#include <string>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/guild.h"

namespace halvard::MClient {

void GuildCreate(const std::string& GuildName, const std::string& IntroduceMsg, uint32_t JoinType,
                 uint32_t MarkIconId, uint32_t MarkBackId, OnReply<ResGuildCreate> = {});
void GuildDestroy(uint64_t GuildGsn, OnReply<ResGuildDestroy> = {});
// Takes no guild serial, unlike GuildDestroy and GuildLevelUp. The notice comes before the
// introduction, and as both are strings, swapping them compiles and puts each text in the other's
// field.
void GuildInfoModify(uint32_t JoinType, uint32_t MarkIconId, uint32_t MarkBackId,
                     const std::string& NoticeMsg, const std::string& Introduce,
                     OnReply<ResGuildInfoModify> = {});
void SetGuildLinkPath(const std::string& link, OnReply<ResSetGuildLinkPath> = {});
void GuildLevelUp(uint64_t GuildGsn, OnReply<ResGuildLevelUp> = {});

void GetGuildInfo(uint64_t GuildGsn, OnReply<ResGetGuildInfo> = {});
void GuildSearch(const std::string& GuildName, OnReply<ResGuildSearch> = {});
void GuildGetRecommendation(uint64_t GuildGsn, OnReply<ResGuildGetRecommendation> = {});
void GuildGetTotalRanking(uint64_t GuildGsn, OnReply<ResGuildGetTotalRanking> = {});

void GuildAttendance(uint64_t GuildGsn, OnReply<ResGuildAttendance> = {});
void GuildDonation(uint32_t SelectTid, OnReply<ResGuildDonation> = {});

// The list of hostile guilds
void GuildAlertAdd(uint64_t TargetGuildGsn, OnReply<ResGuildAlertAdd> = {});
void GuildAlertDel(uint64_t TargetGuildGsn, OnReply<ResGuildAlertDel> = {});

// Saves the place where the character stands.
void AddGuildMemoryPosition(uint32_t Slot, const std::string& Title, OnReply<ResAddGuildMemoryPosition> = {});
// Slot and UseItemId have the same type, so the compiler can't catch them in the wrong order.
void GuildMemoryPositionTeleport(uint32_t Slot, uint32_t UseItemId,
                                 OnReply<ResGuildMemoryPositionTeleport> = {});
void GuildMemoryPositionRemove(uint32_t Slot, OnReply<ResGuildMemoryPositionRemove> = {});
// Names two slots and no titles; to give a slot another title, use GuildMemoryPositionNameChange.
void GuildMemoryPositionSlotChange(uint32_t Slot1, uint32_t Slot2,
                                   OnReply<ResGuildMemoryPositionSlotChange> = {});
void GuildMemoryPositionNameChange(uint32_t Slot, const std::string& Title,
                                   OnReply<ResGuildMemoryPositionNameChange> = {});

}  // namespace halvard::MClient
