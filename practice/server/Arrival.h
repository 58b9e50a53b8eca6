#pragma once

// Where a character comes into a stage.

#include "practice/server/Character.h"

namespace halvard::practice {

// The place, or one beside it if somebody who plays stands there.
Vec3 freePlace(const Character& me, uint32_t stageTid, Vec3 place);

}  // namespace halvard::practice
