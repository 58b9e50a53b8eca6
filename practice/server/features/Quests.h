#pragma once

// How characters come on with their quests.

#include "client/data/tables/QuestLowData.h"
#include "practice/server/Character.h"

namespace halvard::practice {

// Counts once for every open objective that fits, and tells the client.
void countForQuests(Character& me, const std::function<bool(const QuestLowData::QuestObjectiveInfo&)>& fits);

}  // namespace halvard::practice
