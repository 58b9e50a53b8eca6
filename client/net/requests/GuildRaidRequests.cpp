/*
 * Sends the requests that create, fill, rearrange and close a guild raid, plus target sharing.
 * Calls on the raid as a whole mostly take the guild's number. Calls on one raider describe a seat
 * by party index and player index and add that person's id, and all three go out as given. No raid
 * state is held here, so the caller must supply current positions.
 */
#include "client/net/requests/GuildRaidRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/party.h"

namespace halvard {

void MClient::GuildRaidCreate(uint64_t ullGuildGsn, OnReply<ResGuildRaidCreate> callback) {
    ask(with(&ReqGuildRaidCreate::ullGuildGsn, ullGuildGsn), callback);
}

void MClient::GuildRaidInvitation(uint64_t ullGuildGsn, OnReply<ResGuildRaidInvitation> callback) {
    ask(with(&ReqGuildRaidInvitation::ullGuildGsn, ullGuildGsn), callback);
}

void MClient::GuildRaiderEnter(uint64_t ullGuildGsn, OnReply<ResGuildRaiderEnter> callback) {
    ask(with(&ReqGuildRaiderEnter::ullGuildGsn, ullGuildGsn), callback);
}

void MClient::GuildRaiderLeave(uint64_t ullGuildGsn, OnReply<ResGuildRaiderLeave> callback) {
    ask(with(&ReqGuildRaiderLeave::ullGuildGsn, ullGuildGsn), callback);
}

void MClient::GuildRaidDestroy(uint64_t ullGuildGsn, OnReply<ResGuildRaidDestroy> callback) {
    ask(with(&ReqGuildRaidDestroy::ullGuildGsn, ullGuildGsn), callback);
}

// Party and slot come first and the person last, whereas GuildRaidPartyMasterDelegate and
// GuildRaidPartyMemberKick put the person first. For person 77 at party 2, slot 3, this takes (2,
// 3, 77) and those take (77, 2, 3). Integer conversions let a mixed-up order compile.
void MClient::GuildRaidMasterDelegate(uint32_t party, uint32_t slot, uint64_t ullCuid,
                                      OnReply<ResGuildRaidMasterDelegate> callback) {
    ReqGuildRaidMasterDelegate request;
    request.uiGuildRaidPartyIndex = party;
    request.uiGuildRaidPartyPlayerIndex = slot;
    request.ullCuid = ullCuid;
    ask(request, callback);
}

void MClient::GuildRaidMasterUsurp(OnReply<ResGuildRaidMasterUsurp> callback) {
    // The caller has nothing to choose, so the request's flag is fixed at true.
    ask(with(&ReqGuildRaidMasterUsurp::bIsReq, true), callback);
}

// Two triples of person, party and slot: the source, then the destination. (77, 0, 1, 88, 2, 3)
// pairs person 77 at party 0, slot 1 with person 88 at party 2, slot 3. Both ends are sent in
// full, with no check that they differ.
void MClient::GuildRaiderMove(uint64_t ullFromCuid, uint32_t fromParty, uint32_t fromSlot, uint64_t ullToCuid,
                              uint32_t toParty, uint32_t toSlot, OnReply<ResGuildRaiderMove> callback) {
    ReqGuildRaiderMove request;
    request.ullFromCuid = ullFromCuid;
    request.uiFromGuildRaidPartyIndex = fromParty;
    request.uiFromGuildRaidPartyPlayerIndex = fromSlot;
    request.ullToCuid = ullToCuid;
    request.uiToGuildRaidPartyIndex = toParty;
    request.uiToGuildRaidPartyPlayerIndex = toSlot;
    ask(request, callback);
}

// The rule is sent with one party index, so giving several parties the same rule takes a call for
// each.
void MClient::GuildRaidSetPartyItemDistributionType(
    uint32_t party, EPartyItemDistributionType rule,
    OnReply<ResGuildRaidSetPartyItemDistributionType> callback) {
    ReqGuildRaidSetPartyItemDistributionType request;
    request.uiGuildRaidPartyIndex = party;
    request.ePartyItemDistributionType = rule;
    ask(request, callback);
}

void MClient::GuildRaidPartyMemberKick(uint64_t ullCuid, uint32_t party, uint32_t slot,
                                       OnReply<ResGuildRaidPartyMemberKick> callback) {
    ReqGuildRaidPartyMemberKick request;
    request.ullCuid = ullCuid;
    request.uiGuildRaidPartyIndex = party;
    request.uiGuildRaidPartyPlayerIndex = slot;
    ask(request, callback);
}

void MClient::GuildRaidPartyMasterDelegate(uint64_t ullCuid, uint32_t party, uint32_t slot,
                                           OnReply<ResGuildRaidPartyMasterDelegate> callback) {
    ReqGuildRaidPartyMasterDelegate request;
    request.ullCuid = ullCuid;
    request.uiGuildRaidPartyIndex = party;
    request.uiGuildRaidPartyPlayerIndex = slot;
    ask(request, callback);
}

// Uses the order of GuildRaidMasterDelegate, with the person last.
void MClient::GuildRaidMemberTeleport(uint32_t party, uint32_t slot, uint64_t ullCuid,
                                      OnReply<ResGuildRaidMemberTeleport> callback) {
    ReqGuildRaidMemberTeleport request;
    request.uiGuildRaidPartyIndex = party;
    request.uiGuildRaidPartyPlayerIndex = slot;
    request.ullCuid = ullCuid;
    ask(request, callback);
}

// The share type picks the audience and no party or guild number is sent. uiSuid and uiStageID are
// both uint32_t, so keep their order.
void MClient::TargetShare(ETargetShareType withWhom, uint32_t uiSuid, uint32_t uiStageID,
                          OnReply<ResTargetShare> callback) {
    ReqTargetShare request;
    request.eTargetShareType = withWhom;
    request.uiSuid = uiSuid;
    request.uiStageID = uiStageID;
    ask(request, callback);
}

}  // namespace halvard
