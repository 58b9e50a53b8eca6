#pragma once

// Testers steer their characters by keys: the server walks them, and tells their clients where they are.

#include "practice/server/Character.h"

namespace halvard::practice {

// Whether it is led, and its client's report is only a little late. Further off a wall holds it up.
bool isLedPast(Character& me, Vec3 reported);

}  // namespace halvard::practice
