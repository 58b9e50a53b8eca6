#pragma once

// The raids that a guild may open again after each reset.

#include "client/data/tables/Forward.h"

namespace halvard::UIGuildHelper {

bool isOpenGuildRaidTab();  // there is a raid that is not locked for all

// The guild's level suffices, and its last raid there was before the last reset. Whether the player has the
// rank for it is another matter.
bool isRaidDue(const StageLowData::DungeonInfoInfo& raid);

}  // namespace halvard::UIGuildHelper
