#pragma once

// What the tables and the character's progress together tell of quests.

#include <cstdint>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard {
enum class eQuestCompleteType : int32_t;
}

namespace halvard::UIQuestHelper {

// The first objective that is not met, else the first; none for an unknown quest.
Row<QuestLowData::QuestObjectiveInfo> GetCurrentQuestObjectInfo(uint32_t inQuestTid);
// Works out anew which monsters the open quests ask for.
void UpdateCurrentQuestMonsterList();
bool isQuestMonster(uint32_t cid);

// Of what only the client sees the player do.
void SendQuestProgress(eQuestCompleteType inType, uint32_t SubTid = 0);

uint32_t GetTalkQuestNpc();  // to whom the present objective sends the character; 0 for nobody

// The quest that leads out of the prison.
void OnInitLawfulEnterPrisonQuestLevelListData();
void OnUpdateCriminalCityQuest();

}  // namespace halvard::UIQuestHelper
