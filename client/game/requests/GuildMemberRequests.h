#pragma once

// Joining and leaving a guild, and the ranks of its members.

#include <string>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/guild.h"
#include "client/net/protocol/forward/guild_members.h"
#include "client/net/protocol/forward/guild_records.h"

namespace halvard::MClient {

// For a guild that is open to all.
void GuildJoin(uint64_t GuildGsn, OnReply<ResGuildJoin> = {});
void GuildWithdraw(uint64_t GuildGsn, OnReply<ResGuildWithdraw> = {});

// Applications: by the player, and to the player's guild
void GuildRequireAdd(uint64_t ullGuildGsn, OnReply<ResGuildRequireAdd> = {});
void GuildRequireCancel(uint64_t ullGuildGsn, OnReply<ResGuildRequireCancel> = {});
void GuildRequireInfo(uint64_t ullGuildGsn, OnReply<ResGuildRequireInfo> = {});
void GuildRequireAccept(uint64_t ullTargetCuid, OnReply<ResGuildRequireAccept> = {});
void GuildRequireDecline(uint64_t ullTargetCuid, OnReply<ResGuildRequireDecline> = {});

// Invitations: by the player's guild, and to the player
void GuildInvitation(const std::string& inTargetNickName, OnReply<ResGuildInvitation> = {});
void GuildInvitationCancel(uint64_t ullTargetCuid, OnReply<ResGuildInvitationCancel> = {});
void GuildInvitationInfo(uint64_t ullGuildGsn, OnReply<ResGuildInvitationInfo> = {});
void GuildInvitationAccept(uint64_t ullGuildGsn, OnReply<ResGuildInvitationAccept> = {});
void GuildInvitationDecline(uint64_t ullGuildGsn, OnReply<ResGuildInvitationDecline> = {});

// With the numbers of an EGuildPosition and an EGuildLegion.
void GuildMemberAppoint(uint64_t TargetCuid, uint32_t Position, uint32_t Legion,
                        OnReply<ResGuildMemberAppoint> = {});
void GuildMasterDelegate(uint64_t TargetCuid, OnReply<ResGuildMasterDelegate> = {});
// Takes the place of an absent master.
void GuildMasterChange(uint64_t MasterCuid, OnReply<ResGuildMasterChange> = {});
void GuildMemberKick(uint64_t TargetCuid, OnReply<ResGuildMemberKick> = {});
void GuildLegionMemberAllRelease(EGuildLegion legion, OnReply<ResGuildLegionMemberAllRelease> = {});
void GuildMemberTeleport(uint64_t ullCuid, OnReply<ResGuildMemberTeleport> = {});

// The player's own line in the list of members.
void GuildCommentModify(const std::string& Comment, OnReply<ResGuildCommentModify> = {});

}  // namespace halvard::MClient
