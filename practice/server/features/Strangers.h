#pragma once

// Players whom one meets in the field: rivals of the hostile guild, of whom one strikes first, a peaceful
// wanderer, and the inmates of the prison.

#include "practice/server/Character.h"

namespace halvard::practice {

bool isStranger(const Character& who);
bool isPlayed(const Character* who);  // by a person: no stranger, companion or raider

}  // namespace halvard::practice
