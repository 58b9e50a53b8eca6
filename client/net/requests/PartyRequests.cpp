/*
 * Sends the party requests: inviting, answering invitations, leaving, teleporting, loot rule,
 * kicking and handing over leadership. There are two invitation paths: one creates a party and is
 * answered with the sender's id, the other concerns an existing party and is answered with the
 * party's number. Except for PartyMoveToMasterChannel, each call passes its callback to ask.
 */
#include "client/net/requests/PartyRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/party.h"

namespace halvard::MClient {

// The member limit is a uint8_t, so only 0 to 255 fit; a caller's 260 would already be 4 on entry.
void InvitationCreateParty(uint8_t ucMaxPartyMemberCount,
                           EPartyItemDistributionType ePartyItemDistributionType,
                           const std::string& strTargetNickName, OnReply<ResInvitationCreateParty> callback) {
    ReqInvitationCreateParty request;
    request.uiMaxPartyMemberCont = ucMaxPartyMemberCount;
    request.ePartyItemDistributionType = ePartyItemDistributionType;
    request.strTargetNickName = strTargetNickName;
    ask(request, callback);
}

// Needs the 64-bit id of the person who invited, since this path carries no party number.
// InvitationPartyAccpet takes the party's number instead.
void InvitationCreatePartyAccept(uint64_t ullSenderCuid, OnReply<ResInvitationCreatePartyAccept> callback) {
    ask(with(&ReqInvitationCreatePartyAccept::ullSenderCuid, ullSenderCuid), callback);
}

void InvitationCreatePartyRefusal(uint64_t ullSenderCuid, OnReply<ResInvitationCreatePartyRefusal> callback) {
    ask(with(&ReqInvitationCreatePartyRefusal::ullSenderCuid, ullSenderCuid), callback);
}

void InvitationParty(const std::string& strTargetNickName, OnReply<ResInvitationParty> callback) {
    ask(with(&ReqInvitationParty::strTargetNickName, strTargetNickName), callback);
}

void InvitationPartyAccpet(uint32_t uiPartyGsn, OnReply<ResInvitationPartyAccpet> callback) {
    ask(with(&ReqInvitationPartyAccpet::uiPartyGsn, uiPartyGsn), callback);
}

void InvitationPartyRefusal(uint32_t uiPartyGsn, OnReply<ResInvitationPartyRefusal> callback) {
    ask(with(&ReqInvitationPartyRefusal::uiPartyGsn, uiPartyGsn), callback);
}

void LeaveParty(uint32_t uiPartyGsn, OnReply<ResLeaveParty> callback) {
    ask(with(&ReqLeaveParty::uiPartyGsn, uiPartyGsn), callback);
}

void PartyMemberTeleport(uint64_t ullPartyMembeCuid, OnReply<ResPartyMemberTeleport> callback) {
    ask(with(&ReqPartyMemberTeleport::ullPartyMembeCuid, ullPartyMembeCuid), callback);
}

// Uses send instead of ask and takes no callback, so the caller gets no result from this call.
// SetValue is always 1.
void PartyMoveToMasterChannel() {
    send(with(&ReqPartyMoveToMasterChannel::SetValue, 1));
}

void SetPartyItemDistributionType(uint32_t uiPartyGsn, EPartyItemDistributionType ePartyItemDistributionType,
                                  OnReply<ResSetPartyItemDistributionType> callback) {
    ReqSetPartyItemDistributionType request;
    request.uiPartyGsn = uiPartyGsn;
    request.ePartyItemDistributionType = ePartyItemDistributionType;
    ask(request, callback);
}

// Party first, then person. The person's id is 64-bit, so in the wrong order it would be narrowed
// to uint32_t.
void PartyMemberKick(uint32_t uiPartyGsn, uint64_t ullCuid, OnReply<ResPartyMemberKick> callback) {
    ReqPartyMemberKick request;
    request.uiPartyGsn = uiPartyGsn;
    request.ullCuid = ullCuid;
    ask(request, callback);
}

void PartyMasterDelegate(uint32_t uiPartyGsn, uint64_t ullCuid, OnReply<ResPartyMasterDelegate> callback) {
    ReqPartyMasterDelegate request;
    request.uiPartyGsn = uiPartyGsn;
    request.ullCuid = ullCuid;
    ask(request, callback);
}

}  // namespace halvard::MClient
