/*
 * Builds the quest requests and passes them on in one of two ways. Calls that expect an answer go
 * through ask with their callback, while progress reports go through send and have none. Nothing
 * is remembered between calls.
 */
#include "client/net/requests/QuestRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/quests.h"

namespace halvard::MClient {

void QuestAccept(uint32_t QuestId, OnReply<ResQuestAccept> callback) {
    // The member pointer tells with both the request type and the one field to fill.
    ask(with(&ReqQuestAccept::QuestId, QuestId), callback);
}

void QuestComplete(uint32_t QuestId, uint32_t MissionSlot, uint32_t SelectRewardTid,
                   OnReply<ResQuestComplete> callback) {
    ReqQuestComplete request;
    request.QuestId = QuestId;
    // The caller's mission slot travels in the field QuestSlot.
    request.QuestSlot = MissionSlot;
    request.SelectRewardTid = SelectRewardTid;
    ask(request, callback);
}

void QuestChangeMission(uint32_t Slot, OnReply<ResQuestChangeMission> callback) {
    ask(with(&ReqQuestChangeMission::Slot, Slot), callback);
}

void QuestCancelMission(uint32_t Slot, OnReply<ResQuestCancelMission> callback) {
    ask(with(&ReqQuestCancelMission::Slot, Slot), callback);
}

void QuestTeleport(uint32_t QuestTid, OnReply<ResQuestTeleport> callback) {
    ask(with(&ReqQuestTeleport::QuestTid, QuestTid), callback);
}

void QuestMove(uint32_t QuestTid, OnReply<ResQuestMove> callback) {
    ask(with(&ReqQuestMove::QuestTid, QuestTid), callback);
}

void QuestActiveAreaInfo(uint32_t QuestTid, OnReply<ResQuestActiveAreaInfo> callback) {
    ask(with(&ReqQuestActiveAreaInfo::QuestTid, QuestTid), callback);
}

void WorldDailyMissionComplete(uint32_t MissionId, OnReply<ResWorldDailyMissionComplete> callback) {
    ask(with(&ReqWorldDailyMissionComplete::MissionTid, MissionId), callback);
}

// Takes no callback, so the caller hears of no answer.
void QuestAddProgress(eQuestCompleteType step, uint32_t SubTid) {
    ReqQuestAddProgress request;
    request.QuestCompleteType = uint32_t(step);
    // The number goes into NpcTid whatever the step is, so its meaning depends on
    // QuestCompleteType.
    request.NpcTid = SubTid;
    send(request);
}

}  // namespace halvard::MClient
