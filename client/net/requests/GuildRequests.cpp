#include "client/net/requests/GuildRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/guild.h"

namespace halvard {

void MClient::GuildCreate(const std::string& GuildName, const std::string& IntroduceMsg, uint32_t JoinType,
                          uint32_t MarkIconId, uint32_t MarkBackId, OnReply<ResGuildCreate> callback) {
    ReqGuildCreate request;
    request.GuildName = GuildName;
    request.IntroduceMsg = IntroduceMsg;
    request.JoinType = JoinType;
    request.MarkIconId = MarkIconId;
    request.MarkBackId = MarkBackId;
    request.NoticeMsg = "";
    ask(request, callback);
}

void MClient::GuildDestroy(uint64_t GuildGsn, OnReply<ResGuildDestroy> callback) {
    ReqGuildDestroy request;
    request.GuildGsn = GuildGsn;
    ask(request, callback);
}

void MClient::GuildInfoModify(uint32_t JoinType, uint32_t MarkIconId, uint32_t MarkBackId,
                              const std::string& NoticeMsg, const std::string& Introduce,
                              OnReply<ResGuildInfoModify> callback) {
    ReqGuildInfoModify request;
    request.JoinType = JoinType;
    request.MarkIconId = MarkIconId;
    request.MarkBackId = MarkBackId;
    request.Notice = NoticeMsg;
    request.Introduce = Introduce;
    ask(request, callback);
}

void MClient::GuildCommentModify(const std::string& Comment, OnReply<ResGuildCommentModify> callback) {
    ReqGuildCommentModify request;
    request.Comment = Comment;
    ask(request, callback);
}

void MClient::SetGuildLinkPath(const std::string& link, OnReply<ResSetGuildLinkPath> callback) {
    ReqSetGuildLinkPath request;
    request.LinkPath = link;
    ask(request, callback);
}

void MClient::GuildLevelUp(uint64_t GuildGsn, OnReply<ResGuildLevelUp> callback) {
    if (GuildGsn > UINT32_MAX) return callback({});
    ReqGuildLevelUp request;
    request.GuildGsn = uint32_t(GuildGsn);
    ask(request, callback);
}

void MClient::GetGuildInfo(uint64_t GuildGsn, OnReply<ResGetGuildInfo> callback) {
    ReqGetGuildInfo request;
    request.GuildGsn = GuildGsn;
    ask(request, callback);
}

void MClient::GuildSearch(const std::string& GuildName, OnReply<ResGuildSearch> callback) {
    ReqGuildSearch request;
    request.GuildName = GuildName;
    ask(request, callback);
}

void MClient::GuildGetRecommendation(uint64_t GuildGsn, OnReply<ResGuildGetRecommendation> callback) {
    ReqGuildGetRecommendation request;
    request.GuildGsn = GuildGsn;
    ask(request, callback);
}

void MClient::GuildGetTotalRanking(uint64_t GuildGsn, OnReply<ResGuildGetTotalRanking> callback) {
    ReqGuildGetTotalRanking request;
    request.GuildGsn = GuildGsn;
    ask(request, callback);
}

void MClient::GuildAttendance(uint64_t GuildGsn, OnReply<ResGuildAttendance> callback) {
    ReqGuildAttendance request;
    request.GuildGsn = GuildGsn;
    ask(request, callback);
}

void MClient::GuildDonation(uint32_t SelectTid, OnReply<ResGuildDonation> callback) {
    ReqGuildDonation request;
    request.SelectTid = SelectTid;
    ask(request, callback);
}

void MClient::GuildAlertAdd(uint64_t TargetGuildGsn, OnReply<ResGuildAlertAdd> callback) {
    ReqGuildAlertAdd request;
    request.GuildGsn = TargetGuildGsn;
    ask(request, callback);
}

void MClient::GuildAlertDel(uint64_t TargetGuildGsn, OnReply<ResGuildAlertDel> callback) {
    ReqGuildAlertDel request;
    request.GuildGsn = TargetGuildGsn;
    ask(request, callback);
}

void MClient::AddGuildMemoryPosition(uint32_t Slot, const std::string& Title,
                                     OnReply<ResAddGuildMemoryPosition> callback) {
    ReqAddGuildMemoryPosition request;
    request.Slot = Slot;
    request.TItle = Title;
    ask(request, callback);
}

void MClient::GuildMemoryPositionTeleport(uint32_t Slot, uint32_t UseItemId,
                                          OnReply<ResGuildMemoryPositionTeleport> callback) {
    ReqGuildMemoryPositionTeleport request;
    request.Slot = Slot;
    request.UseItemId = UseItemId;
    ask(request, callback);
}

void MClient::GuildMemoryPositionRemove(uint32_t Slot, OnReply<ResGuildMemoryPositionRemove> callback) {
    ReqGuildMemoryPositionRemove request;
    request.Slot = Slot;
    ask(request, callback);
}

void MClient::GuildMemoryPositionSlotChange(uint32_t Slot1, uint32_t Slot2,
                                            OnReply<ResGuildMemoryPositionSlotChange> callback) {
    ReqGuildMemoryPositionSlotChange request;
    request.Slot_1 = Slot1;
    request.Slot_2 = Slot2;
    ask(request, callback);
}

void MClient::GuildMemoryPositionNameChange(uint32_t Slot, const std::string& Title,
                                            OnReply<ResGuildMemoryPositionNameChange> callback) {
    ReqGuildMemoryPositionNameChange request;
    request.Slot = Slot;
    request.Title = Title;
    ask(request, callback);
}

}  // namespace halvard
