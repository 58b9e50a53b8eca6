#pragma once

// What the guild does together: one growth quest after the other, and missions that begin anew each week.

#include <vector>

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/guild_quests.h"

namespace halvard {

enum class GuildQuestType : uint32_t { Growth = 1, Mission };  // quest_type

enum class GuildQuestState {
    Limite,  // the guild's level is too low for the mission
    Next,    // the guild has not come to it yet
    NowPlaying,
    NowComplete,  // all is done, and a leader can claim the reward
    Complete
};

namespace UIGuildHelper {

using Quest = QuestLowData::QuestInfo;
using Objective = QuestLowData::QuestObjectiveInfo;

// None without a page that opens them.
std::vector<Row<Quest>> guildQuests(GuildQuestType type);

GuildQuestState stateOf(const Quest& quest, GuildQuestType type);
std::vector<Row<Objective>> aimsOf(const Quest& quest, GuildQuestType type);
// How far the guild has come with one of those, by its place.
uint32_t progressOf(const Quest& quest, GuildQuestType type, size_t aim);
uint64_t totalOf(const Quest& quest, GuildQuestType type);  // of all aims

uint32_t presentGrowthQuest();
bool isRewardWaiting(const GuildQuestInfo& quest);  // a leader can claim it

}  // namespace UIGuildHelper
}  // namespace halvard
