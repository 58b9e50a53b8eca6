/*
 * Sends the requests for joining a guild, leaving it and managing its members, each with the
 * caller's callback. Applications and invitations mirror each other: the player's side names a
 * guild by Gsn, and the guild's side names a person by Cuid. An invitation starts from a nickname
 * instead. No membership state is kept or changed here.
 */
#include "client/game/requests/GuildMemberRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"

namespace halvard {

void MClient::GuildJoin(uint64_t GuildGsn, OnReply<ResGuildJoin> callback) {
    ask(ReqGuildJoin{.GuildGsn = GuildGsn}, callback);
}

void MClient::GuildWithdraw(uint64_t GuildGsn, OnReply<ResGuildWithdraw> callback) {
    ask(ReqGuildWithdraw{.GuildGsn = GuildGsn}, callback);
}

void MClient::GuildRequireAdd(uint64_t ullGuildGsn, OnReply<ResGuildRequireAdd> callback) {
    ask(ReqGuildRequireAdd{.ullGuildGsn = ullGuildGsn}, callback);
}

void MClient::GuildRequireCancel(uint64_t ullGuildGsn, OnReply<ResGuildRequireCancel> callback) {
    ask(ReqGuildRequireCancel{.ullGuildGsn = ullGuildGsn}, callback);
}

void MClient::GuildRequireInfo(uint64_t ullGuildGsn, OnReply<ResGuildRequireInfo> callback) {
    ask(ReqGuildRequireInfo{.ullGuildGsn = ullGuildGsn}, callback);
}

// The guild's side of an application, so it takes the applicant's Cuid, not a guild's Gsn as the
// calls above do. Both are uint64_t, and a mix-up would compile.
void MClient::GuildRequireAccept(uint64_t ullTargetCuid, OnReply<ResGuildRequireAccept> callback) {
    ask(ReqGuildRequireAccept{.ullTargetCuid = ullTargetCuid}, callback);
}

void MClient::GuildRequireDecline(uint64_t ullTargetCuid, OnReply<ResGuildRequireDecline> callback) {
    ask(ReqGuildRequireDecline{.ullTargetCuid = ullTargetCuid}, callback);
}

void MClient::GuildInvitation(const std::string& inTargetNickName, OnReply<ResGuildInvitation> callback) {
    // The nickname alone says who is invited; the Cuid stays 0.
    ask(ReqGuildInvitation{.TargetCuid = 0, .TargetNickName = inTargetNickName}, callback);
}

// Withdrawing an invitation goes by Cuid, although sending it went by nickname, so the caller must
// have the Cuid by then.
void MClient::GuildInvitationCancel(uint64_t ullTargetCuid, OnReply<ResGuildInvitationCancel> callback) {
    ask(ReqGuildInvitationCancel{.ullCuid = ullTargetCuid}, callback);
}

void MClient::GuildInvitationInfo(uint64_t ullGuildGsn, OnReply<ResGuildInvitationInfo> callback) {
    ask(ReqGuildInvitationInfo{.ullGuildGsn = ullGuildGsn}, callback);
}

// The player's answer to an invitation, so it names the guild and not a person.
void MClient::GuildInvitationAccept(uint64_t ullGuildGsn, OnReply<ResGuildInvitationAccept> callback) {
    ask(ReqGuildInvitationAccept{.GuildGsn = ullGuildGsn}, callback);
}

void MClient::GuildInvitationDecline(uint64_t ullGuildGsn, OnReply<ResGuildInvitationDecline> callback) {
    ask(ReqGuildInvitationDecline{.ullGuildGsn = ullGuildGsn}, callback);
}

// Position and Legion are plain numbers of the same type, so a caller casts its enum values and
// must keep this order. Both go in one request, so a change of one has to state the other too.
void MClient::GuildMemberAppoint(uint64_t TargetCuid, uint32_t Position, uint32_t Legion,
                                 OnReply<ResGuildMemberAppoint> callback) {
    ask(ReqGuildMemberAppoint{.TargetCuid = TargetCuid, .Position = Position, .Legion = Legion}, callback);
}

void MClient::GuildMasterDelegate(uint64_t TargetCuid, OnReply<ResGuildMasterDelegate> callback) {
    ask(ReqGuildMasterDelegate{.TargetCuid = TargetCuid}, callback);
}

// The Cuid is that of the present master, not of a successor, though it travels in a field called
// TargetCuid as in GuildMasterDelegate.
void MClient::GuildMasterChange(uint64_t MasterCuid, OnReply<ResGuildMasterChange> callback) {
    ask(ReqGuildMasterChange{.TargetCuid = MasterCuid}, callback);
}

void MClient::GuildMemberKick(uint64_t TargetCuid, OnReply<ResGuildMemberKick> callback) {
    ask(ReqGuildMemberKick{.TargetCuid = TargetCuid}, callback);
}

// Names a legion and no members, so one request covers the whole legion. It takes the enum itself,
// unlike GuildMemberAppoint, and the field bears the same name as its type.
void MClient::GuildLegionMemberAllRelease(EGuildLegion legion,
                                          OnReply<ResGuildLegionMemberAllRelease> callback) {
    ask(ReqGuildLegionMemberAllRelease{.EGuildLegion = legion}, callback);
}

void MClient::GuildMemberTeleport(uint64_t ullCuid, OnReply<ResGuildMemberTeleport> callback) {
    ask(ReqGuildMemberTeleport{.ullGuildMembeCuid = ullCuid}, callback);
}

// No Cuid is sent, as the comment is the player's own. An empty text is sent like any other.
void MClient::GuildCommentModify(const std::string& Comment, OnReply<ResGuildCommentModify> callback) {
    ask(ReqGuildCommentModify{.Comment = Comment}, callback);
}

}  // namespace halvard
