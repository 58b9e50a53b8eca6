#pragma once

// The two units that fight in the hall: 1 is the race's first monster, the blue side, and 2 the red one.

#include <array>

#include "client/net/protocol/forward/arena_war.h"
#include "engine/core/Rec.h"
#include "engine/objects/Object.h"

namespace halvard {

class Unit;

inline constexpr std::array<uint32_t, 2> warFighters{1, 2};

Ref<Unit> usableFighter(uint32_t suid);
// Whether the fight has begun so many seconds ago and one of them is missing.
bool isFightMissed(const MonsterWarRaceInfo& race, double secondsOfFight = 0);
// After a fight that ended early. When the next race has begun they belong to that.
void removeFighters(const MonsterWarRaceInfo& race);

}  // namespace halvard
