/*
 * Turns party actions into request messages: a function copies its arguments into named fields and
 * passes the message to ask with the caller's callback. Nothing is stored or checked on the way,
 * neither the rights of the player nor the state of a party, so a refusal can only come back
 * through the callback. PartyMoveToMasterChannel is the exception, as it uses send and has no
 * reply to pass on.
 */
#include "client/game/requests/PartyRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/party.h"

namespace halvard::MClient {

// The member limit arrives in 8 bits, so 255 is the most that a caller can ask for; it is not
// compared with any smaller limit before it is sent.
void InvitationCreateParty(uint8_t ucMaxPartyMemberCount,
                           EPartyItemDistributionType ePartyItemDistributionType,
                           const std::string& strTargetNickName, OnReply<ResInvitationCreateParty> callback) {
    ask(ReqInvitationCreateParty{.uiMaxPartyMemberCont = ucMaxPartyMemberCount,
                                 .ePartyItemDistributionType = ePartyItemDistributionType,
                                 .strTargetNickName = strTargetNickName},
        callback);
}

// The answer names the sender of the invitation, not a party, whereas InvitationPartyAccpet names
// the party. The two answers cannot stand in for each other.
void InvitationCreatePartyAccept(uint64_t ullSenderCuid, OnReply<ResInvitationCreatePartyAccept> callback) {
    ask(ReqInvitationCreatePartyAccept{.ullSenderCuid = ullSenderCuid}, callback);
}

void InvitationCreatePartyRefusal(uint64_t ullSenderCuid, OnReply<ResInvitationCreatePartyRefusal> callback) {
    ask(ReqInvitationCreatePartyRefusal{.ullSenderCuid = ullSenderCuid}, callback);
}

void InvitationParty(const std::string& strTargetNickName, OnReply<ResInvitationParty> callback) {
    ask(ReqInvitationParty{.strTargetNickName = strTargetNickName}, callback);
}

void InvitationPartyAccpet(uint32_t uiPartyGsn, OnReply<ResInvitationPartyAccpet> callback) {
    ask(ReqInvitationPartyAccpet{.uiPartyGsn = uiPartyGsn}, callback);
}

void InvitationPartyRefusal(uint32_t uiPartyGsn, OnReply<ResInvitationPartyRefusal> callback) {
    ask(ReqInvitationPartyRefusal{.uiPartyGsn = uiPartyGsn}, callback);
}

void LeaveParty(uint32_t uiPartyGsn, OnReply<ResLeaveParty> callback) {
    ask(ReqLeaveParty{.uiPartyGsn = uiPartyGsn}, callback);
}

void PartyMemberTeleport(uint64_t ullPartyMembeCuid, OnReply<ResPartyMemberTeleport> callback) {
    ask(ReqPartyMemberTeleport{.ullPartyMembeCuid = ullPartyMembeCuid}, callback);
}

// Takes no arguments and sends a constant 1. The result of send is dropped, so the caller learns
// neither whether the message left nor what became of it.
void PartyMoveToMasterChannel() {
    send(ReqPartyMoveToMasterChannel{.SetValue = 1});
}

void SetPartyItemDistributionType(uint32_t uiPartyGsn, EPartyItemDistributionType ePartyItemDistributionType,
                                  OnReply<ResSetPartyItemDistributionType> callback) {
    ask(ReqSetPartyItemDistributionType{.uiPartyGsn = uiPartyGsn,
                                        .ePartyItemDistributionType = ePartyItemDistributionType},
        callback);
}

// The party comes first and the player second. Both are plain integers, so swapped arguments still
// compile, and the 64-bit player number would then be cut to 32 bits.
void PartyMemberKick(uint32_t uiPartyGsn, uint64_t ullCuid, OnReply<ResPartyMemberKick> callback) {
    ask(ReqPartyMemberKick{.uiPartyGsn = uiPartyGsn, .ullCuid = ullCuid}, callback);
}

void PartyMasterDelegate(uint32_t uiPartyGsn, uint64_t ullCuid, OnReply<ResPartyMasterDelegate> callback) {
    ask(ReqPartyMasterDelegate{.uiPartyGsn = uiPartyGsn, .ullCuid = ullCuid}, callback);
}

// Serial and stage have the same type and stand side by side, so their order at the call decides
// which field they fill.
void TargetShare(ETargetShareType withWhom, uint32_t uiSuid, uint32_t uiStageID,
                 OnReply<ResTargetShare> callback) {
    ask(ReqTargetShare{.eTargetShareType = withWhom, .uiSuid = uiSuid, .uiStageID = uiStageID}, callback);
}

}  // namespace halvard::MClient
