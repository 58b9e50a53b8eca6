#pragma once

// Changes of quests and missions.

#include <cstdint>

#include "client/base/Event.h"
#include "engine/core/Rec.h"

namespace halvard {

struct Message;

// For each record, as it came: a QuestNormalInfo, a QuestRepeatInfo or, only with the first, a QuestAreaInfo.
EVENT(QuestUpdateAndAddEvent, Rec<Message>)
EVENT(DungeonQuestUpdateEvent, Rec<Message>)

EVENT(QuestUpdateEvent)  // once for a list of any kind
EVENT(QuestAcceptEvent, uint32_t /*quest*/)
EVENT(TutorialUpdateEvent, uint32_t /*quest*/)  // its opening has been heard
EVENT(QuestCompleteEvent)
EVENT(NpcUpdateEvent, uint32_t /*the NPC with whom a talk has ended*/)
EVENT(QuestReconnectRefresh)
EVENT(OnQuestMonsterCheck)  // the marks over monsters look again whether a quest asks for them

}  // namespace halvard
