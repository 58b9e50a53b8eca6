#pragma once

// Testers steer their characters by keys: the server walks them, and tells their clients where they are.

#include "practice/server/Character.h"

namespace halvard::practice {

// What the client of a steered character reports is only where it stands by now. False for others.
bool seeSteered(Character& me, Vec3 reported);

}  // namespace halvard::practice
