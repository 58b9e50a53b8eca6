#pragma once

// What the tables and the character's progress together tell of quests.

#include <cstdint>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard::UIQuestHelper {

// The first objective that is not met, else the first; none for an unknown quest.
Row<QuestLowData::QuestObjectiveInfo> GetCurrentQuestObjectInfo(uint32_t inQuestTid);
// Works out anew which monsters the open quests ask for.
void UpdateCurrentQuestMonsterList();

}  // namespace halvard::UIQuestHelper
