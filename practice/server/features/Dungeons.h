#pragma once

// Dungeons in which everybody has so much time a day.

#include "practice/server/Character.h"

namespace halvard::practice {

bool hasTimeFor(Character& me, uint32_t stageTid);  // true for all other stages

}  // namespace halvard::practice
