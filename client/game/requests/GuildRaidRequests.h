/*
 * Declares the client's calls about a guild raid, from founding it to moving, kicking and
 * teleporting its members. They return nothing, so an answer can come only through the OnReply
 * argument, which may be left out. Creating, joining, leaving and destroying the raid go by the
 * guild's serial, while calls about a single member go by party, slot and character.
 */
#pragma once

// The guild's raid. A member is named by its character, its party's number and its slot there.

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/guild_raid.h"
#include "client/net/protocol/forward/party.h"

namespace halvard::MClient {

void GuildRaidCreate(uint64_t ullGuildGsn, OnReply<ResGuildRaidCreate> = {});
void GuildRaidInvitation(uint64_t ullGuildGsn, OnReply<ResGuildRaidInvitation> = {});
void GuildRaiderEnter(uint64_t ullGuildGsn, OnReply<ResGuildRaiderEnter> = {});
void GuildRaiderLeave(uint64_t ullGuildGsn, OnReply<ResGuildRaiderLeave> = {});
void GuildRaidDestroy(uint64_t ullGuildGsn, OnReply<ResGuildRaidDestroy> = {});
void GuildRaidMasterDelegate(uint32_t party, uint32_t slot, uint64_t ullCuid,
                             OnReply<ResGuildRaidMasterDelegate> = {});
void GuildRaidMasterUsurp(OnReply<ResGuildRaidMasterUsurp> = {});

// To a free slot, or in exchange for the member who holds it.
void GuildRaiderMove(uint64_t ullFromCuid, uint32_t fromParty, uint32_t fromSlot, uint64_t ullToCuid,
                     uint32_t toParty, uint32_t toSlot, OnReply<ResGuildRaiderMove> = {});
void GuildRaidSetPartyItemDistributionType(uint32_t party, EPartyItemDistributionType rule,
                                           OnReply<ResGuildRaidSetPartyItemDistributionType> = {});
// The character comes first here and in GuildRaidPartyMasterDelegate, but last in
// GuildRaidMasterDelegate and GuildRaidMemberTeleport. The integer types convert into one another,
// so arguments in the wrong order still compile.
void GuildRaidPartyMemberKick(uint64_t ullCuid, uint32_t party, uint32_t slot,
                              OnReply<ResGuildRaidPartyMemberKick> = {});
void GuildRaidPartyMasterDelegate(uint64_t ullCuid, uint32_t party, uint32_t slot,
                                  OnReply<ResGuildRaidPartyMasterDelegate> = {});
void GuildRaidMemberTeleport(uint32_t party, uint32_t slot, uint64_t ullCuid,
                             OnReply<ResGuildRaidMemberTeleport> = {});

void GuildDungeonOpen(uint32_t DungeonTid, OnReply<ResGuildDungeonOpen> = {});

}  // namespace halvard::MClient
