#pragma once

// Accepting, following and completing quests.

#include <cstdint>

#include "client/data/tables/Forward.h"
#include "engine/objects/Action.h"

namespace halvard::UILogic {

void ShowQuestOpening(const QuestLowData::QuestInfo& quest);      // its speech, if it has one
void ServerQuestAccept(uint32_t QuestId, Action<bool> callback);  // and shows that
// And shows the reward, except for achievements and daily missions.
void ServerQuestComplete(uint32_t QuestId, uint32_t MissionSlot, uint32_t RewardItemTid,
                         Action<bool> callback);
void ServerWorldDailyMissionComplete(uint32_t MissionId, Action<bool> callback);
void ServerQuestCancelMission(uint32_t Slot, Action<bool> callback);
void ServerQuestChangeMission(uint32_t Slot, Action<bool> callback);
void ServerQuestActiveAreaInfo(uint32_t QuestId, Action<bool> callback);

// To the place of the quest.
void ServerQuestTeleport(uint32_t QuestTid, Action<bool> callback);
void ServerQuestMove(uint32_t QuestTid, Action<bool> callback);
// Tells the main character where the quest's current objective is, and what to do there.
void SetQuestNextState(uint32_t QuestTid);

}  // namespace halvard::UILogic
