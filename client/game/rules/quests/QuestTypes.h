#pragma once

#include <cstdint>

#include "engine/core/Reflect.h"

namespace halvard {

// The QuestType of a quest's row.
enum class eQuestType : int32_t {
    None,
    Main,
    Sub,
    Daily = 11,
    Week,
    Monthly,
    Event_Daily = 15,
    Event_Week,
    Event_Period,
    Achievement_Growth = 21,
    GuildLevelQuest = 31,
    GuildMission,
    ExpDungeonQuest = 40,
    ItemGetQuest_Boss = 50,
    StageQuest_One = 61,
    StageQuest_Day,
    StageQuest_Week,
    StageQuest_Monthy,
    Daily_Normal = 71,
    Daily_World
};

// The QuestGroup of the lines of quests that have a name; the server keeps one record for each line.
enum class eQuestGroup : uint32_t { None, Main, Sub, ExpDungeonQuest = 9000 };
NAMES(eQuestGroup, None, Main, Sub, ExpDungeonQuest)

enum class eQuestState : int32_t {
    None = -1,
    Complete,
    NowQuest,     // accepted, with something left to do
    NowComplete,  // all is done, and the reward waits
    PrevAccept,   // can be accepted
    NextQuest,    // comes later, or at a higher level
    Max
};

}  // namespace halvard
