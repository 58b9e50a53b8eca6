/*
 * Sends the guild membership requests: joining and leaving, join requests, invitations,
 * appointments, mastership, kicking and teleporting. Which number a call needs depends on the side
 * making it: the player's side names a guild, the guild's side names a person. Both numbers are
 * uint64_t, so mixing them up compiles. Nothing is checked or stored here; ask gets the request
 * and the callback.
 */
#include "client/net/requests/GuildMemberRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/guild_members.h"

namespace halvard {

void MClient::GuildJoin(uint64_t GuildGsn, OnReply<ResGuildJoin> callback) {
    ask(with(&ReqGuildJoin::GuildGsn, GuildGsn), callback);
}

void MClient::GuildWithdraw(uint64_t GuildGsn, OnReply<ResGuildWithdraw> callback) {
    ask(with(&ReqGuildWithdraw::GuildGsn, GuildGsn), callback);
}

void MClient::GuildRequireAdd(uint64_t ullGuildGsn, OnReply<ResGuildRequireAdd> callback) {
    ask(with(&ReqGuildRequireAdd::ullGuildGsn, ullGuildGsn), callback);
}

void MClient::GuildRequireCancel(uint64_t ullGuildGsn, OnReply<ResGuildRequireCancel> callback) {
    ask(with(&ReqGuildRequireCancel::ullGuildGsn, ullGuildGsn), callback);
}

void MClient::GuildRequireInfo(uint64_t ullGuildGsn, OnReply<ResGuildRequireInfo> callback) {
    ask(with(&ReqGuildRequireInfo::ullGuildGsn, ullGuildGsn), callback);
}

// Answers a join request by naming the person, not the guild. GuildRequireAdd and
// GuildRequireCancel take the guild's number instead.
void MClient::GuildRequireAccept(uint64_t ullTargetCuid, OnReply<ResGuildRequireAccept> callback) {
    ask(with(&ReqGuildRequireAccept::ullTargetCuid, ullTargetCuid), callback);
}

void MClient::GuildRequireDecline(uint64_t ullTargetCuid, OnReply<ResGuildRequireDecline> callback) {
    ask(with(&ReqGuildRequireDecline::ullTargetCuid, ullTargetCuid), callback);
}

// The target is chosen by nickname, so the caller needs no id for the person;
// GuildInvitationCancel does need one.
void MClient::GuildInvitation(const std::string& inTargetNickName, OnReply<ResGuildInvitation> callback) {
    ReqGuildInvitation request;
    // Set explicitly because the signature offers no id; the nickname below identifies the target.
    request.TargetCuid = 0;
    request.TargetNickName = inTargetNickName;
    ask(request, callback);
}

void MClient::GuildInvitationCancel(uint64_t ullTargetCuid, OnReply<ResGuildInvitationCancel> callback) {
    ask(with(&ReqGuildInvitationCancel::ullCuid, ullTargetCuid), callback);
}

void MClient::GuildInvitationInfo(uint64_t ullGuildGsn, OnReply<ResGuildInvitationInfo> callback) {
    ask(with(&ReqGuildInvitationInfo::ullGuildGsn, ullGuildGsn), callback);
}

// The field is GuildGsn here but ullGuildGsn in the decline request. The member pointer must match
// each request's own spelling or the build fails.
void MClient::GuildInvitationAccept(uint64_t ullGuildGsn, OnReply<ResGuildInvitationAccept> callback) {
    ask(with(&ReqGuildInvitationAccept::GuildGsn, ullGuildGsn), callback);
}

void MClient::GuildInvitationDecline(uint64_t ullGuildGsn, OnReply<ResGuildInvitationDecline> callback) {
    ask(with(&ReqGuildInvitationDecline::ullGuildGsn, ullGuildGsn), callback);
}

// Position and Legion are both uint32_t and travel together, so a call that changes one still has
// to supply the other.
void MClient::GuildMemberAppoint(uint64_t TargetCuid, uint32_t Position, uint32_t Legion,
                                 OnReply<ResGuildMemberAppoint> callback) {
    ReqGuildMemberAppoint request;
    request.TargetCuid = TargetCuid;
    request.Position = Position;
    request.Legion = Legion;
    ask(request, callback);
}

void MClient::GuildMasterDelegate(uint64_t TargetCuid, OnReply<ResGuildMasterDelegate> callback) {
    ask(with(&ReqGuildMasterDelegate::TargetCuid, TargetCuid), callback);
}

// MasterCuid goes out as TargetCuid, the same field name GuildMasterDelegate uses; the request
// type is what tells the two apart.
void MClient::GuildMasterChange(uint64_t MasterCuid, OnReply<ResGuildMasterChange> callback) {
    ask(with(&ReqGuildMasterChange::TargetCuid, MasterCuid), callback);
}

void MClient::GuildMemberKick(uint64_t TargetCuid, OnReply<ResGuildMemberKick> callback) {
    ask(with(&ReqGuildMemberKick::TargetCuid, TargetCuid), callback);
}

void MClient::GuildLegionMemberAllRelease(EGuildLegion legion,
                                          OnReply<ResGuildLegionMemberAllRelease> callback) {
    // EGuildLegion after the scope operator is the request's field, not the enum type of the same
    // name used for the parameter.
    ask(with(&ReqGuildLegionMemberAllRelease::EGuildLegion, legion), callback);
}

void MClient::GuildMemberTeleport(uint64_t ullCuid, OnReply<ResGuildMemberTeleport> callback) {
    ask(with(&ReqGuildMemberTeleport::ullGuildMembeCuid, ullCuid), callback);
}

}  // namespace halvard
