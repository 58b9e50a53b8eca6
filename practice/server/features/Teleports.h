#pragma once

#include "practice/server/Character.h"

namespace halvard::practice {

// The point that a teleport leads to; 0, and the request is refused, if there is none or the price is too
// high.
uint32_t payForTeleport(Character& me, uint32_t tid);

// To where another one is. Nobody comes so into a tower, which is climbed alone, into a raid of others, or
// into a dungeon where his time is up.
bool mayFollow(Character& me, const Character& other);

}  // namespace halvard::practice
