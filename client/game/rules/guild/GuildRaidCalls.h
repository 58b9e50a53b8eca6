#pragma once

// The requests of the raid's screens, behind the wait indicator. A callback without a bool runs only on
// success.

#include <cstdint>

#include "client/net/protocol/forward/party.h"
#include "engine/objects/Action.h"

namespace halvard {

namespace UILogic {

void ServerGuildRaidCreate(uint64_t ullGuildGsn, Action<bool> SuccessCB);
void ServerGuildRaidInvitation(uint64_t ullGuildGsn, Action<bool> SuccessCB);
void ServerGuildRaidDestroy(uint64_t ullGuildGsn, Action<bool> SuccessCB);
void ServerGuildRaiderEnter(uint64_t ullGuildGsn, Action<bool> SuccessCB);
void ServerGuildRaiderLeavey(uint64_t ullGuildGsn, Action<bool> SuccessCB);  // refused in a guild dungeon
void ServerGuildRaiderMove(uint64_t ullFromCuid, uint32_t fromParty, uint32_t fromSlot, uint64_t ullToCuid,
                           uint32_t toParty, uint32_t toSlot, Action<bool> SuccessCB);

void ServerGuildRaidSetPartyItemDistributionType(uint32_t party, EPartyItemDistributionType rule,
                                                 Action<> SuccessCb);
void ServerGuildRaidPartyMemberKick(uint64_t ullCuid, uint32_t party, uint32_t slot, Action<> SuccessCb);
void ServerGuildRaidPartyMasterDelegate(uint64_t ullCuid, uint32_t party, uint32_t slot, Action<> SuccessCb);
void ServerGuildRaidMemberTeleport(uint32_t party, uint32_t slot, uint64_t ullCuid, Action<> SuccessCb);
void ServerGuildRaidMasterDelegate(uint32_t party, uint32_t slot, uint64_t ullCuid, Action<> SuccessCb);

}  // namespace UILogic

namespace UIGuildHelper {

// Into the raid of the player's guild; nothing without a guild.
void ServerGuildRaiderEnter(Action<> SuccessCB);
void ServerGuildRaidMasterUsurp();  // makes the player the leader of the raid

void leaveRaid(Action<> left);
void askToLeaveRaid();

}  // namespace UIGuildHelper

}  // namespace halvard
