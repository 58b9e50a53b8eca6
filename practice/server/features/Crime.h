#pragma once

#include "practice/server/Character.h"

namespace halvard::practice {

// Its standing changes by so much, and its client learns of it. Too many crimes lead to prison.
void judge(Character& me, int32_t tendency, int32_t crimes);

bool isInPrison(const Character& me);
bool mayTravel(const Character& me);  // not the dead, and not outlaws in prison

}  // namespace halvard::practice
