#pragma once

// How the character gets to what its quests ask for, and the quests of areas.

#include <cstdint>

#include "client/data/tables/Forward.h"
#include "engine/objects/Action.h"

namespace halvard::UIQuestHelper {

// Asks whether to pay for a teleport to the current objective, or tells the player why there is none.
void QuestTeleport(uint32_t inQuestTid, Action<> inSuccessAction = {});
bool IsQuestTeleportVailed(uint32_t inQuestTid);  // the quest leads somewhere
// Walks to the first open objective, or opens the screen that it needs. One on another stage is left to
// teleportAction.
void AutoTargetMove(uint32_t inQuestTid, Action<> inSuccessAction = {}, Action<> teleportAction = {});

// Quests of an area. The character has one of a sub-group at a time.
bool IsAreaQuestTid(uint32_t inQuestTid);
bool IsActiveAreaQuest(uint32_t inQuestTid);
bool IsTargetAreaQuest(uint32_t inQuestTid);  // its area is where the character stands
// Another of its sub-group can still be done.
bool IsOtherActiveAreaQuest(const QuestLowData::QuestInfo& inlowQuestInfo);

// Reports that the character is in the prison, if a quest asks for that.
void OnUpdateCriminalCityQuest();

}  // namespace halvard::UIQuestHelper
