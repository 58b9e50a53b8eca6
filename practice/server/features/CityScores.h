#pragma once

#include "practice/server/Character.h"

namespace halvard::practice {

uint32_t loseCityScore(Character& me);  // a part of what it has gained for its city this week

}  // namespace halvard::practice
