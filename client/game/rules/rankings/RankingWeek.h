#pragma once

// The weeks of the cities' rankings, and the reward for the last one.

#include <cstdint>

#include "engine/text/DateTime.h"

namespace halvard {

// Weeks begin on Wednesday at five and are numbered from 2022 on: 202303. The first of each 52 still has the
// number 52 of the year before.
uint32_t rankingWeekOf(DateTime date);

// The rank for which the player can claim a reward of this city now; 0 for none.
uint32_t claimableRank(uint32_t city);

}  // namespace halvard
