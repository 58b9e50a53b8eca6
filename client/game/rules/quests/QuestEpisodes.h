#pragma once

// The episodes of a line of quests, as the quest screen lists them.

#include <vector>

#include "client/data/tables/Forward.h"
#include "client/game/rules/quests/QuestTypes.h"
#include "engine/core/Rec.h"

namespace halvard {

enum class eQuestGroupType { Current, Next, Complete };  // where the character is in an episode

struct QuestEpisode {
    Row<QuestLowData::QuestUIInfo> row;
    eQuestGroupType QuestState = eQuestGroupType::Current;
    std::vector<Row<QuestLowData::QuestInfo>> quests;  // those that are finished come last
    size_t finished = 0;

    bool isFinished() const { return finished == quests.size(); }
};

// The current one, then those to come, then the past. None before the line has begun.
std::vector<QuestEpisode> GetQuestEpisodes(eQuestGroup line);

}  // namespace halvard
