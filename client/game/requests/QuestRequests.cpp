/*
 * Builds the messages for taking, finishing, changing and cancelling quests and missions, and for
 * travelling to them. The calls pass their arguments on unchecked and leave the reply to the
 * callback, except for QuestAddProgress, which sends without waiting for one.
 */
#include "client/game/requests/QuestRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/quests.h"

namespace halvard::MClient {

void QuestAccept(uint32_t QuestId, OnReply<ResQuestAccept> callback) {
    ask(ReqQuestAccept{.QuestId = QuestId}, callback);
}

// MissionSlot travels in the field QuestSlot. All three numbers have the same type, so their order
// at the call matters.
void QuestComplete(uint32_t QuestId, uint32_t MissionSlot, uint32_t SelectRewardTid,
                   OnReply<ResQuestComplete> callback) {
    ask(ReqQuestComplete{.QuestId = QuestId, .QuestSlot = MissionSlot, .SelectRewardTid = SelectRewardTid},
        callback);
}

// Names the mission by its slot, not by a quest number, as does QuestCancelMission.
void QuestChangeMission(uint32_t Slot, OnReply<ResQuestChangeMission> callback) {
    ask(ReqQuestChangeMission{.Slot = Slot}, callback);
}

void QuestCancelMission(uint32_t Slot, OnReply<ResQuestCancelMission> callback) {
    ask(ReqQuestCancelMission{.Slot = Slot}, callback);
}

void QuestTeleport(uint32_t QuestTid, OnReply<ResQuestTeleport> callback) {
    ask(ReqQuestTeleport{.QuestTid = QuestTid}, callback);
}

void QuestMove(uint32_t QuestTid, OnReply<ResQuestMove> callback) {
    ask(ReqQuestMove{.QuestTid = QuestTid}, callback);
}

void QuestActiveAreaInfo(uint32_t QuestTid, OnReply<ResQuestActiveAreaInfo> callback) {
    ask(ReqQuestActiveAreaInfo{.QuestTid = QuestTid}, callback);
}

void WorldDailyMissionComplete(uint32_t MissionId, OnReply<ResWorldDailyMissionComplete> callback) {
    ask(ReqWorldDailyMissionComplete{.MissionTid = MissionId}, callback);
}

// SubTid goes into NpcTid whatever the step is, and a caller that leaves it out sends 0.
void QuestAddProgress(eQuestCompleteType step, uint32_t SubTid) {
    send(ReqQuestAddProgress{.QuestCompleteType = uint32_t(step), .NpcTid = SubTid});
}

}  // namespace halvard::MClient
