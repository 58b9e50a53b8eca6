#include "client/net/requests/GuildMemberRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/guild_members.h"

namespace halvard {

void MClient::GuildJoin(uint64_t GuildGsn, OnReply<ResGuildJoin> callback) {
    ReqGuildJoin request;
    request.GuildGsn = GuildGsn;
    ask(request, callback);
}

void MClient::GuildWithdraw(uint64_t GuildGsn, OnReply<ResGuildWithdraw> callback) {
    ReqGuildWithdraw request;
    request.GuildGsn = GuildGsn;
    ask(request, callback);
}

void MClient::GuildRequireAdd(uint64_t ullGuildGsn, OnReply<ResGuildRequireAdd> callback) {
    ReqGuildRequireAdd request;
    request.ullGuildGsn = ullGuildGsn;
    ask(request, callback);
}

void MClient::GuildRequireCancel(uint64_t ullGuildGsn, OnReply<ResGuildRequireCancel> callback) {
    ReqGuildRequireCancel request;
    request.ullGuildGsn = ullGuildGsn;
    ask(request, callback);
}

void MClient::GuildRequireInfo(uint64_t ullGuildGsn, OnReply<ResGuildRequireInfo> callback) {
    ReqGuildRequireInfo request;
    request.ullGuildGsn = ullGuildGsn;
    ask(request, callback);
}

void MClient::GuildRequireAccept(uint64_t ullTargetCuid, OnReply<ResGuildRequireAccept> callback) {
    ReqGuildRequireAccept request;
    request.ullTargetCuid = ullTargetCuid;
    ask(request, callback);
}

void MClient::GuildRequireDecline(uint64_t ullTargetCuid, OnReply<ResGuildRequireDecline> callback) {
    ReqGuildRequireDecline request;
    request.ullTargetCuid = ullTargetCuid;
    ask(request, callback);
}

void MClient::GuildInvitation(const std::string& inTargetNickName, OnReply<ResGuildInvitation> callback) {
    ReqGuildInvitation request;
    request.TargetCuid = 0;
    request.TargetNickName = inTargetNickName;
    ask(request, callback);
}

void MClient::GuildInvitationCancel(uint64_t ullTargetCuid, OnReply<ResGuildInvitationCancel> callback) {
    ReqGuildInvitationCancel request;
    request.ullCuid = ullTargetCuid;
    ask(request, callback);
}

void MClient::GuildInvitationInfo(uint64_t ullGuildGsn, OnReply<ResGuildInvitationInfo> callback) {
    ReqGuildInvitationInfo request;
    request.ullGuildGsn = ullGuildGsn;
    ask(request, callback);
}

void MClient::GuildInvitationAccept(uint64_t ullGuildGsn, OnReply<ResGuildInvitationAccept> callback) {
    ReqGuildInvitationAccept request;
    request.GuildGsn = ullGuildGsn;
    ask(request, callback);
}

void MClient::GuildInvitationDecline(uint64_t ullGuildGsn, OnReply<ResGuildInvitationDecline> callback) {
    ReqGuildInvitationDecline request;
    request.ullGuildGsn = ullGuildGsn;
    ask(request, callback);
}

void MClient::GuildMemberAppoint(uint64_t TargetCuid, uint32_t Position, uint32_t Legion,
                                 OnReply<ResGuildMemberAppoint> callback) {
    ReqGuildMemberAppoint request;
    request.TargetCuid = TargetCuid;
    request.Position = Position;
    request.Legion = Legion;
    ask(request, callback);
}

void MClient::GuildMasterDelegate(uint64_t TargetCuid, OnReply<ResGuildMasterDelegate> callback) {
    ReqGuildMasterDelegate request;
    request.TargetCuid = TargetCuid;
    ask(request, callback);
}

void MClient::GuildMasterChange(uint64_t MasterCuid, OnReply<ResGuildMasterChange> callback) {
    ReqGuildMasterChange request;
    request.TargetCuid = MasterCuid;
    ask(request, callback);
}

void MClient::GuildMemberKick(uint64_t TargetCuid, OnReply<ResGuildMemberKick> callback) {
    ReqGuildMemberKick request;
    request.TargetCuid = TargetCuid;
    ask(request, callback);
}

void MClient::GuildLegionMemberAllRelease(EGuildLegion legion,
                                          OnReply<ResGuildLegionMemberAllRelease> callback) {
    ReqGuildLegionMemberAllRelease request;
    request.EGuildLegion = legion;
    ask(request, callback);
}

void MClient::GuildMemberTeleport(uint64_t ullCuid, OnReply<ResGuildMemberTeleport> callback) {
    ReqGuildMemberTeleport request;
    request.ullGuildMembeCuid = ullCuid;
    ask(request, callback);
}

}  // namespace halvard
