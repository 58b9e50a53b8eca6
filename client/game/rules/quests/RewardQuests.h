#pragma once

// Quests whose reward is taken from a list: achievements and daily missions. Only their first objective
// counts.

#include <cstdint>
#include <vector>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard {

struct RewardQuest {
    Row<QuestLowData::QuestInfo> quest;
    uint32_t GroupId = 0;  // of the world's daily mission; 0 for all others
    bool IsComplete = false;
    bool IsGetReward = false;  // taken since the last reset

    bool isRewardWaiting() const { return IsComplete && !IsGetReward; }
};

// The present quest of each line that is not at its end; those whose reward waits come first.
std::vector<RewardQuest> openAchievements();

std::vector<RewardQuest> dailyMissions();  // by their ids
int32_t dailyMissionResetHour();

}  // namespace halvard
