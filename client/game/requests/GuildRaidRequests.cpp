/*
 * Sends the requests that set up a guild raid, arrange its parties and open a guild dungeon, each
 * with the caller's callback. The calls that create, join, leave or end a raid name it by the
 * guild's Gsn. Those that act on a raider give a Cuid with a party index and a player index, so
 * the caller needs an up-to-date view of the seating. No raid state is kept here.
 */
#include "client/game/requests/GuildRaidRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/party.h"

namespace halvard {

void MClient::GuildRaidCreate(uint64_t ullGuildGsn, OnReply<ResGuildRaidCreate> callback) {
    ask(ReqGuildRaidCreate{.ullGuildGsn = ullGuildGsn}, callback);
}

void MClient::GuildRaidInvitation(uint64_t ullGuildGsn, OnReply<ResGuildRaidInvitation> callback) {
    ask(ReqGuildRaidInvitation{.ullGuildGsn = ullGuildGsn}, callback);
}

void MClient::GuildRaiderEnter(uint64_t ullGuildGsn, OnReply<ResGuildRaiderEnter> callback) {
    ask(ReqGuildRaiderEnter{.ullGuildGsn = ullGuildGsn}, callback);
}

void MClient::GuildRaiderLeave(uint64_t ullGuildGsn, OnReply<ResGuildRaiderLeave> callback) {
    ask(ReqGuildRaiderLeave{.ullGuildGsn = ullGuildGsn}, callback);
}

void MClient::GuildRaidDestroy(uint64_t ullGuildGsn, OnReply<ResGuildRaidDestroy> callback) {
    ask(ReqGuildRaidDestroy{.ullGuildGsn = ullGuildGsn}, callback);
}

// The place comes first and the Cuid last, while the kick and the party master call take the Cuid
// first. Integer types convert silently, so check the order at each call.
void MClient::GuildRaidMasterDelegate(uint32_t party, uint32_t slot, uint64_t ullCuid,
                                      OnReply<ResGuildRaidMasterDelegate> callback) {
    const ReqGuildRaidMasterDelegate request{
        .ullCuid = ullCuid, .uiGuildRaidPartyIndex = party, .uiGuildRaidPartyPlayerIndex = slot};
    ask(request, callback);
}

void MClient::GuildRaidMasterUsurp(OnReply<ResGuildRaidMasterUsurp> callback) {
    // Neither a guild nor a target is named; the request carries just this flag, fixed to true.
    ask(ReqGuildRaidMasterUsurp{.bIsReq = true}, callback);
}

// Takes two full places, from and then to, each as Cuid, party and slot. With 900, 0, 2, 901, 1, 3
// the raider 900 at party 0, slot 2 is paired with 901 at party 1, slot 3. Swapping the halves
// turns the move round.
void MClient::GuildRaiderMove(uint64_t ullFromCuid, uint32_t fromParty, uint32_t fromSlot, uint64_t ullToCuid,
                              uint32_t toParty, uint32_t toSlot, OnReply<ResGuildRaiderMove> callback) {
    ask(ReqGuildRaiderMove{.ullFromCuid = ullFromCuid,
                           .uiFromGuildRaidPartyIndex = fromParty,
                           .uiFromGuildRaidPartyPlayerIndex = fromSlot,
                           .ullToCuid = ullToCuid,
                           .uiToGuildRaidPartyIndex = toParty,
                           .uiToGuildRaidPartyPlayerIndex = toSlot},
        callback);
}

// The rule is set for one party, so a raid of several parties needs a call for each.
void MClient::GuildRaidSetPartyItemDistributionType(
    uint32_t party, EPartyItemDistributionType rule,
    OnReply<ResGuildRaidSetPartyItemDistributionType> callback) {
    ask(ReqGuildRaidSetPartyItemDistributionType{.uiGuildRaidPartyIndex = party,
                                                 .ePartyItemDistributionType = rule},
        callback);
}

// The Cuid comes first here: 900, 1, 3 means the raider 900 at party 1, slot 3. Indices are passed
// on unchanged, with no shift between counting from 0 and from 1.
void MClient::GuildRaidPartyMemberKick(uint64_t ullCuid, uint32_t party, uint32_t slot,
                                       OnReply<ResGuildRaidPartyMemberKick> callback) {
    const ReqGuildRaidPartyMemberKick request{
        .ullCuid = ullCuid, .uiGuildRaidPartyIndex = party, .uiGuildRaidPartyPlayerIndex = slot};
    ask(request, callback);
}

// Names the new master of one party; GuildRaidMasterDelegate sends the same three fields for the
// raid as a whole.
void MClient::GuildRaidPartyMasterDelegate(uint64_t ullCuid, uint32_t party, uint32_t slot,
                                           OnReply<ResGuildRaidPartyMasterDelegate> callback) {
    const ReqGuildRaidPartyMasterDelegate request{
        .ullCuid = ullCuid, .uiGuildRaidPartyIndex = party, .uiGuildRaidPartyPlayerIndex = slot};
    ask(request, callback);
}

// Back to place first and Cuid last, as in GuildRaidMasterDelegate.
void MClient::GuildRaidMemberTeleport(uint32_t party, uint32_t slot, uint64_t ullCuid,
                                      OnReply<ResGuildRaidMemberTeleport> callback) {
    const ReqGuildRaidMemberTeleport request{
        .ullCuid = ullCuid, .uiGuildRaidPartyIndex = party, .uiGuildRaidPartyPlayerIndex = slot};
    ask(request, callback);
}

// Names the dungeon alone; unlike the raid calls, it sends no guild Gsn.
void MClient::GuildDungeonOpen(uint32_t DungeonTid, OnReply<ResGuildDungeonOpen> callback) {
    ask(ReqGuildDungeonOpen{.DungeonTid = DungeonTid}, callback);
}

}  // namespace halvard
