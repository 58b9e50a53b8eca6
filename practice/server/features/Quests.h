#pragma once

// How characters come on with their quests.

#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/shared/Dates.h"
#include "practice/server/Character.h"

namespace halvard::practice {

// The record of a line of quests that has come to this quest. It is open unless there is a date.
Rec<QuestNormalInfo> questLine(uint32_t group, uint32_t level, uint32_t progress = 0,
                               const std::string& completed = UILogic::unsetDate);

// Counts once for every open objective that fits, and tells the client.
void countForQuests(Character& me, const std::function<bool(const QuestLowData::QuestObjectiveInfo&)>& fits);

}  // namespace halvard::practice
