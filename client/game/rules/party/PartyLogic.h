#pragma once

// What screens ask of the party. The callbacks run only after a success.

#include <cstdint>
#include <string>

#include "client/net/protocol/forward/party.h"
#include "engine/objects/Action.h"

namespace halvard::UILogic {

bool IsPartyLeader();
bool IsPartyGuildMemberCheck(uint64_t inCuid);  // it is in the player's party or guild

// Invite a player into the party, or found one with them. Whoever is in a raid is asked, and stays in it
// until they join. The first checks whether that may be, and tells the player how it went.
void PartyInvitation(const std::string& inTarget);
void inviteOrFoundParty(const std::string& nickname, Action<> callback);

// In a guild dungeon nobody invites or accepts; the player is told.
void ServerCreateParty(uint8_t ucMaxPartyMemberCount, EPartyItemDistributionType,
                       const std::string& strTargetNickName, Action<> callback);
void ServerCreatePartyAccept(uint64_t SenderCuid, Action<> callback);
void ServerInviteParty(const std::string& TargetNickName, Action<> callback);
void ServerInvitePartyAccept(uint32_t PartyGsn, Action<> callback);

void ServerCreatePartyRefusal(uint64_t SenderCuid, Action<> callback);
void ServerInvitePartyRefusal(uint32_t PartyGsn, Action<> callback);
void ServerLeaveParty(Action<> callback);  // does nothing outside a party
void ServerPartyMemberTeleport(uint64_t ullPartyMembeCuid, Action<> callback);
void ServerSetPartyItemDistributionType(uint32_t uiPartyGsn, EPartyItemDistributionType, Action<> callback);
void ServerPartyMemberKick(uint32_t uiPartyGsn, uint64_t ullCuid, Action<> callback);
void ServerPartyMasterDelegate(uint32_t uiPartyGsn, uint64_t ullCuid, Action<> callback);

}  // namespace halvard::UILogic
