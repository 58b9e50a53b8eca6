/*
 * Gives names to the numbers in a quest's row; a member without a number counts on from the one
 * above, so Week is 12, and inserting one shifts the rest of its run.
 */
#pragma once

#include <cstdint>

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

}  // namespace halvard
