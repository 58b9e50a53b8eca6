/*
 * Turns guild calls into protocol requests: a function copies its arguments into the fields of one
 * request and passes that on with the caller's callback. No state is kept here and no argument is
 * checked, so names, slots and serials go out as given. The functions return nothing and drop the
 * result of ask, so the callback is the caller's only way to learn how a call went.
 */
#include "client/game/requests/GuildRequests.h"

#include "client/game/requests/Serials.h"
#include "client/net/protocol/guild.h"

namespace halvard {

void MClient::GuildCreate(const std::string& GuildName, const std::string& IntroduceMsg, uint32_t JoinType,
                          uint32_t MarkIconId, uint32_t MarkBackId, OnReply<ResGuildCreate> callback) {
    // Designated initializers must stand in the order in which the request declares its fields,
    // which is not the order of the parameters: IntroduceMsg is the second parameter but the last
    // field. NoticeMsg is not a parameter here; GuildInfoModify is the call that takes one.
    ask(ReqGuildCreate{.GuildName = GuildName,
                       .JoinType = JoinType,
                       .MarkIconId = MarkIconId,
                       .MarkBackId = MarkBackId,
                       .NoticeMsg = "",
                       .IntroduceMsg = IntroduceMsg},
        callback);
}

void MClient::GuildDestroy(uint64_t GuildGsn, OnReply<ResGuildDestroy> callback) {
    ask(ReqGuildDestroy{.GuildGsn = GuildGsn}, callback);
}

void MClient::GuildInfoModify(uint32_t JoinType, uint32_t MarkIconId, uint32_t MarkBackId,
                              const std::string& NoticeMsg, const std::string& Introduce,
                              OnReply<ResGuildInfoModify> callback) {
    // All five values go out on each call, with nothing to mark one as unchanged. To change only
    // the icon, a caller must pass the present join type, background and both texts along with it.
    ask(ReqGuildInfoModify{.JoinType = JoinType,
                           .MarkIconId = MarkIconId,
                           .MarkBackId = MarkBackId,
                           .Notice = NoticeMsg,
                           .Introduce = Introduce},
        callback);
}

void MClient::SetGuildLinkPath(const std::string& link, OnReply<ResSetGuildLinkPath> callback) {
    ask(ReqSetGuildLinkPath{.LinkPath = link}, callback);
}

void MClient::GuildLevelUp(uint64_t GuildGsn, OnReply<ResGuildLevelUp> callback) {
    // The pointer to member tells askAbout both which request to build and which of its fields
    // takes the serial, so no request is built here as it is in the functions that use ask.
    askAbout(&ReqGuildLevelUp::GuildGsn, GuildGsn, callback);
}

void MClient::GetGuildInfo(uint64_t GuildGsn, OnReply<ResGetGuildInfo> callback) {
    ask(ReqGetGuildInfo{.GuildGsn = GuildGsn}, callback);
}

void MClient::GuildSearch(const std::string& GuildName, OnReply<ResGuildSearch> callback) {
    ask(ReqGuildSearch{.GuildName = GuildName}, callback);
}

void MClient::GuildGetRecommendation(uint64_t GuildGsn, OnReply<ResGuildGetRecommendation> callback) {
    ask(ReqGuildGetRecommendation{.GuildGsn = GuildGsn}, callback);
}

void MClient::GuildGetTotalRanking(uint64_t GuildGsn, OnReply<ResGuildGetTotalRanking> callback) {
    ask(ReqGuildGetTotalRanking{.GuildGsn = GuildGsn}, callback);
}

void MClient::GuildAttendance(uint64_t GuildGsn, OnReply<ResGuildAttendance> callback) {
    ask(ReqGuildAttendance{.GuildGsn = GuildGsn}, callback);
}

void MClient::GuildDonation(uint32_t SelectTid, OnReply<ResGuildDonation> callback) {
    ask(ReqGuildDonation{.SelectTid = SelectTid}, callback);
}

void MClient::GuildAlertAdd(uint64_t TargetGuildGsn, OnReply<ResGuildAlertAdd> callback) {
    // The request calls its field plain GuildGsn, but it holds the guild that goes on the list,
    // not the caller's own. GuildAlertDel fills its field in the same way.
    ask(ReqGuildAlertAdd{.GuildGsn = TargetGuildGsn}, callback);
}

void MClient::GuildAlertDel(uint64_t TargetGuildGsn, OnReply<ResGuildAlertDel> callback) {
    ask(ReqGuildAlertDel{.GuildGsn = TargetGuildGsn}, callback);
}

void MClient::AddGuildMemoryPosition(uint32_t Slot, const std::string& Title,
                                     OnReply<ResAddGuildMemoryPosition> callback) {
    // TItle is how this request spells the field, while the request in
    // GuildMemoryPositionNameChange has Title. The designator must match the declaration to the
    // letter.
    ask(ReqAddGuildMemoryPosition{.Slot = Slot, .TItle = Title}, callback);
}

void MClient::GuildMemoryPositionTeleport(uint32_t Slot, uint32_t UseItemId,
                                          OnReply<ResGuildMemoryPositionTeleport> callback) {
    ask(ReqGuildMemoryPositionTeleport{.Slot = Slot, .UseItemId = UseItemId}, callback);
}

void MClient::GuildMemoryPositionRemove(uint32_t Slot, OnReply<ResGuildMemoryPositionRemove> callback) {
    ask(ReqGuildMemoryPositionRemove{.Slot = Slot}, callback);
}

void MClient::GuildMemoryPositionSlotChange(uint32_t Slot1, uint32_t Slot2,
                                            OnReply<ResGuildMemoryPositionSlotChange> callback) {
    ask(ReqGuildMemoryPositionSlotChange{.Slot_1 = Slot1, .Slot_2 = Slot2}, callback);
}

void MClient::GuildMemoryPositionNameChange(uint32_t Slot, const std::string& Title,
                                            OnReply<ResGuildMemoryPositionNameChange> callback) {
    ask(ReqGuildMemoryPositionNameChange{.Slot = Slot, .Title = Title}, callback);
}

}  // namespace halvard
