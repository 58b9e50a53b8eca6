#pragma once

#include "practice/server/Character.h"

namespace halvard::practice {

// Its standing changes by so much, and its client learns of it. Too many crimes lead to prison.
void judge(Character& me, int32_t tendency, int32_t crimes);

bool isInPrison(const Character& me);

}  // namespace halvard::practice
