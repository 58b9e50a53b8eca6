#pragma once

// What the tables and the character's progress together tell of quests of all types: how far they have come,
// and whom and what they ask for.

#include <cstdint>
#include <string>
#include <vector>

#include "client/data/tables/Forward.h"
#include "client/game/rules/quests/QuestTypes.h"
#include "client/net/protocol/forward/quests.h"
#include "engine/core/Math.h"
#include "engine/core/Rec.h"

namespace halvard {

enum class ResetCycle : uint32_t;

namespace UIQuestHelper {

using Quest = QuestLowData::QuestInfo;
using Objective = QuestLowData::QuestObjectiveInfo;

// Lines of quests. The server keeps one record for each, that of the quest it has come to.
eQuestGroup GetQuestGroup(eQuestType type);
Rec<QuestNormalInfo> GetQuestNormalInfo(eQuestGroup line);
bool isFinished(const QuestNormalInfo& line);  // its present quest is
bool isNormalQuestClear(eQuestGroup line);     // the same; false without a record

struct LineQuest {
    Row<Quest> quest;       // none at the end of the line
    bool IsAccept = false;  // it follows a finished one and waits to be accepted
};
LineQuest GetLineQuest(eQuestGroup line);

eQuestState GetQuestState(uint32_t inQuestTid);
bool isLevelTooLow(const Quest& quest);

// How far the character has come with an objective, whichever record counts it. Where items are asked for, it
// is what the character holds now. The slot is that of a mission.
uint64_t GetProgress(const Quest& quest, const Objective& objective, uint32_t inSlotId = 0);
bool asksForItems(const Objective& objective);
bool IsCompleteQuestObjectInfo(const Quest& quest, const Objective& objective);
// The first objective that is not met, else the first; none for an unknown quest.
Row<Objective> GetCurrentQuestObjectInfo(uint32_t inQuestTid);

struct QuestObjectiveData {
    bool IsComplete = false;
    uint64_t CurrentProgress = 0;  // never above the target
    std::string ObjectiveStr;
    Row<Objective> QuestObjectiveInfo;

    std::string GetColorValueStr(bool inBrackets = true) const;  // a golden "(3/5)"
};
// In the order of the table; empty for an unknown quest. With inIsProgressValue the texts tell the progress.
std::vector<QuestObjectiveData> GetQuestObjectiveInfos(uint32_t inQuestTid, uint32_t inSlotId = 0,
                                                       bool inIsProgressValue = false);
// Such a text for progress that no record of the character holds; empty for a level.
std::string GetQuestTargetStr(const Objective& objective, uint32_t inCurrentValue);

std::string GetQuestTypeStr(eQuestType inQuestType);  // only the main and the sub line have a name
Color GetQuestTypeColor(eQuestType inType);
std::string GetRepeatStr(ResetCycle inType, uint32_t inCurrentCnt, uint32_t inRepeatCnt);

// The rewards of a group that are meant for all of these classes.
std::vector<Row<QuestLowData::QuestRewardInfo>> GetQuestRewardList(uint32_t inGroupId, uint32_t inClassType);

// Whether what was completed then still counts: the daily reset has not come since.
bool GetCompleteDate(int32_t inHourTime, std::string_view inCompleteDate);
// The quest that is today's world daily mission, or 0.
uint32_t GetWorldDailyMissionInfoQuestTid(int32_t inCheckHour);

// Monsters that the open quests ask for. Their marks follow the quests at each update.
void UpdateCurrentQuestMonsterList();
bool isQuestMonster(uint32_t cid);
bool IsCurrentQuestMonster(const Objective& objective, const MonsterLowData::MonsterInfo& monster);
eQuestGroup isCurrentQuestEnemy(uint32_t monsterTid);  // the main or sub line that asks for it, or None

// The talk with this NPC, or with any, that a quest in progress asks for; none otherwise.
Row<Objective> GetTalkQuestObjectiveInfo(uint32_t npcTid = 0);
// Reports what only the client sees the player do.
void SendQuestProgress(eQuestCompleteType inType, uint32_t SubTid = 0);

}  // namespace UIQuestHelper
}  // namespace halvard
