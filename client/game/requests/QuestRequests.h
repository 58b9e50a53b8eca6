#pragma once

// Quests and missions.

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/quests.h"

namespace halvard::MClient {

void QuestAccept(uint32_t QuestId, OnReply<ResQuestAccept> callback);
void QuestComplete(uint32_t QuestId, uint32_t MissionSlot, uint32_t SelectRewardTid,
                   OnReply<ResQuestComplete> callback);
void QuestChangeMission(uint32_t Slot, OnReply<ResQuestChangeMission> callback);
void QuestCancelMission(uint32_t Slot, OnReply<ResQuestCancelMission> callback);
void QuestTeleport(uint32_t QuestTid, OnReply<ResQuestTeleport> callback);
void QuestMove(uint32_t QuestTid, OnReply<ResQuestMove> callback);
void QuestActiveAreaInfo(uint32_t QuestTid, OnReply<ResQuestActiveAreaInfo> callback);
void WorldDailyMissionComplete(uint32_t MissionId, OnReply<ResWorldDailyMissionComplete> callback);

// Reports a step that only the client sees, such as a talk or an opened screen.
void QuestAddProgress(eQuestCompleteType, uint32_t SubTid = 0);

}  // namespace halvard::MClient
