#pragma once

// Dungeons in which everybody has so much time a day.

#include "practice/server/Character.h"

namespace halvard::practice {

bool hasTimeFor(Character& me, uint32_t stageTid);  // true for all other stages
bool wouldWaste(Character& me, uint32_t item);      // no more of its time fits in

}  // namespace halvard::practice
