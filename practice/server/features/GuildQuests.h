#pragma once

// The quests of guilds, to which all members contribute.

#include "practice/server/features/Guild.h"

namespace halvard::practice {

// The first one that is not met yet; none unless the character's guild has come to this quest.
Row<QuestLowData::QuestObjectiveInfo> guildObjective(const Character& me, uint32_t quest);

}  // namespace halvard::practice
