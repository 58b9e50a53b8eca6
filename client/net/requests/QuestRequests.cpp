#include "client/net/requests/QuestRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/quests.h"

namespace halvard::MClient {

void QuestAccept(uint32_t QuestId, OnReply<ResQuestAccept> callback) {
    ReqQuestAccept request;
    request.QuestId = QuestId;
    ask(request, callback);
}

void QuestComplete(uint32_t QuestId, uint32_t MissionSlot, uint32_t SelectRewardTid,
                   OnReply<ResQuestComplete> callback) {
    ReqQuestComplete request;
    request.QuestId = QuestId;
    request.QuestSlot = MissionSlot;
    request.SelectRewardTid = SelectRewardTid;
    ask(request, callback);
}

void QuestChangeMission(uint32_t Slot, OnReply<ResQuestChangeMission> callback) {
    ReqQuestChangeMission request;
    request.Slot = Slot;
    ask(request, callback);
}

void QuestCancelMission(uint32_t Slot, OnReply<ResQuestCancelMission> callback) {
    ReqQuestCancelMission request;
    request.Slot = Slot;
    ask(request, callback);
}

void QuestTeleport(uint32_t QuestTid, OnReply<ResQuestTeleport> callback) {
    ReqQuestTeleport request;
    request.QuestTid = QuestTid;
    ask(request, callback);
}

void QuestMove(uint32_t QuestTid, OnReply<ResQuestMove> callback) {
    ReqQuestMove request;
    request.QuestTid = QuestTid;
    ask(request, callback);
}

void QuestActiveAreaInfo(uint32_t QuestTid, OnReply<ResQuestActiveAreaInfo> callback) {
    ReqQuestActiveAreaInfo request;
    request.QuestTid = QuestTid;
    ask(request, callback);
}

void WorldDailyMissionComplete(uint32_t MissionId, OnReply<ResWorldDailyMissionComplete> callback) {
    ReqWorldDailyMissionComplete request;
    request.MissionTid = MissionId;
    ask(request, callback);
}

void QuestAddProgress(eQuestCompleteType step, uint32_t SubTid) {
    ReqQuestAddProgress request;
    request.QuestCompleteType = uint32_t(step);
    request.NpcTid = SubTid;
    send(request);
}

}  // namespace halvard::MClient
