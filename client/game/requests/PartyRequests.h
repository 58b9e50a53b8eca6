/*
 * Declares the requests around a party: founding it, inviting to it, answering, leaving,
 * travelling to its members and managing it. A caller passes plain values and receives the typed
 * reply through the callback. Two kinds of number run through the calls: a 32-bit one for the
 * party and a 64-bit one for a player.
 */
#pragma once

// Forming and running a party.

#include <string>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/party.h"

namespace halvard::MClient {

// A party is founded by inviting a first player.
void InvitationCreateParty(uint8_t ucMaxPartyMemberCount,
                           EPartyItemDistributionType ePartyItemDistributionType,
                           const std::string& strTargetNickName, OnReply<ResInvitationCreateParty> callback);
// Goes with InvitationCreateParty; the number is that of the player who sent the invitation.
void InvitationCreatePartyAccept(uint64_t ullSenderCuid, OnReply<ResInvitationCreatePartyAccept> callback);
void InvitationCreatePartyRefusal(uint64_t ullSenderCuid, OnReply<ResInvitationCreatePartyRefusal> callback);

// The player is named by nickname here, but the answers below identify the party by its number.
void InvitationParty(const std::string& strTargetNickName, OnReply<ResInvitationParty> callback);
void InvitationPartyAccpet(uint32_t uiPartyGsn, OnReply<ResInvitationPartyAccpet> callback);
void InvitationPartyRefusal(uint32_t uiPartyGsn, OnReply<ResInvitationPartyRefusal> callback);
void LeaveParty(uint32_t uiPartyGsn, OnReply<ResLeaveParty> callback);

void PartyMemberTeleport(uint64_t ullPartyMembeCuid, OnReply<ResPartyMemberTeleport> callback);
// Has no callback, so a screen cannot wait for its outcome.
void PartyMoveToMasterChannel();

// For the master
void SetPartyItemDistributionType(uint32_t uiPartyGsn, EPartyItemDistributionType ePartyItemDistributionType,
                                  OnReply<ResSetPartyItemDistributionType> callback);
void PartyMemberKick(uint32_t uiPartyGsn, uint64_t ullCuid, OnReply<ResPartyMemberKick> callback);
// Takes the same arguments as PartyMemberKick, so a mix-up of the two calls shows only in the type
// of the reply.
void PartyMasterDelegate(uint32_t uiPartyGsn, uint64_t ullCuid, OnReply<ResPartyMasterDelegate> callback);

// Shows a target to the party, the raid party or the whole raid.
void TargetShare(ETargetShareType withWhom, uint32_t uiSuid, uint32_t uiStageID,
                 OnReply<ResTargetShare> = {});

}  // namespace halvard::MClient
