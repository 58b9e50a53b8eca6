/*
 * Sends requests about the guild itself: creation, settings, level, search, ranking, attendance,
 * donation, alerts and saved memory positions. Apart from GuildLevelUp, which can answer on the
 * spot, each function fills a request and leaves the reply to ask. Some calls name the guild by
 * number; others, such as donation and memory positions, carry no guild number at all.
 */
#include "client/net/requests/GuildRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/guild.h"

namespace halvard {

// Takes no notice text; GuildInfoModify is the call that accepts one. The guild name and
// introduction are adjacent strings, so swapping them compiles.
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
    ask(with(&ReqGuildDestroy::GuildGsn, GuildGsn), callback);
}

// Sends all five settings together with no way to mark one as unchanged, so a caller editing one
// must pass values for the rest. The notice precedes the introduction, and both are strings.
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
    ask(with(&ReqGuildCommentModify::Comment, Comment), callback);
}

void MClient::SetGuildLinkPath(const std::string& link, OnReply<ResSetGuildLinkPath> callback) {
    ask(with(&ReqSetGuildLinkPath::LinkPath, link), callback);
}

void MClient::GuildLevelUp(uint64_t GuildGsn, OnReply<ResGuildLevelUp> callback) {
    // The request is given a 32-bit number, so a larger one is refused before the cast can cut it
    // down: 4294967301 would become 5 and name a different guild. The callback then runs at once,
    // inside this call, with a default reply, and nothing is sent. UINT32_MAX itself still passes.
    if (GuildGsn > UINT32_MAX) return callback({});
    ask(with(&ReqGuildLevelUp::GuildGsn, uint32_t(GuildGsn)), callback);
}

void MClient::GetGuildInfo(uint64_t GuildGsn, OnReply<ResGetGuildInfo> callback) {
    ask(with(&ReqGetGuildInfo::GuildGsn, GuildGsn), callback);
}

void MClient::GuildSearch(const std::string& GuildName, OnReply<ResGuildSearch> callback) {
    ask(with(&ReqGuildSearch::GuildName, GuildName), callback);
}

void MClient::GuildGetRecommendation(uint64_t GuildGsn, OnReply<ResGuildGetRecommendation> callback) {
    ask(with(&ReqGuildGetRecommendation::GuildGsn, GuildGsn), callback);
}

void MClient::GuildGetTotalRanking(uint64_t GuildGsn, OnReply<ResGuildGetTotalRanking> callback) {
    ask(with(&ReqGuildGetTotalRanking::GuildGsn, GuildGsn), callback);
}

void MClient::GuildAttendance(uint64_t GuildGsn, OnReply<ResGuildAttendance> callback) {
    ask(with(&ReqGuildAttendance::GuildGsn, GuildGsn), callback);
}

// SelectTid is the donation option, not a guild number; no guild is named in this request.
void MClient::GuildDonation(uint32_t SelectTid, OnReply<ResGuildDonation> callback) {
    ask(with(&ReqGuildDonation::SelectTid, SelectTid), callback);
}

// Here the number is that of the other guild, the one to be put on the alert list.
void MClient::GuildAlertAdd(uint64_t TargetGuildGsn, OnReply<ResGuildAlertAdd> callback) {
    ask(with(&ReqGuildAlertAdd::GuildGsn, TargetGuildGsn), callback);
}

void MClient::GuildAlertDel(uint64_t TargetGuildGsn, OnReply<ResGuildAlertDel> callback) {
    ask(with(&ReqGuildAlertDel::GuildGsn, TargetGuildGsn), callback);
}

void MClient::AddGuildMemoryPosition(uint32_t Slot, const std::string& Title,
                                     OnReply<ResAddGuildMemoryPosition> callback) {
    ReqAddGuildMemoryPosition request;
    request.Slot = Slot;
    // This field is spelled TItle, while the rename request further down uses Title; each must
    // match its own struct.
    request.TItle = Title;
    ask(request, callback);
}

// Slot and UseItemId are both uint32_t: (2, 500) means slot 2 with item 500.
void MClient::GuildMemoryPositionTeleport(uint32_t Slot, uint32_t UseItemId,
                                          OnReply<ResGuildMemoryPositionTeleport> callback) {
    ReqGuildMemoryPositionTeleport request;
    request.Slot = Slot;
    request.UseItemId = UseItemId;
    ask(request, callback);
}

void MClient::GuildMemoryPositionRemove(uint32_t Slot, OnReply<ResGuildMemoryPositionRemove> callback) {
    ask(with(&ReqGuildMemoryPositionRemove::Slot, Slot), callback);
}

// Names two slots and no titles, so the caller sends only positions: (1, 4) sets Slot_1 to 1 and
// Slot_2 to 4.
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
