#pragma once

// When counters of a day, a week or a month begin anew. All dates are those of the server.

#include <cstdint>

#include "engine/text/DateTime.h"

namespace halvard {

enum class ResetCycle : uint32_t { Never, Daily, Weekly, Monthly };

namespace UILogic {

// The first reset after a date, at this hour. The day counts for weekly ones: 1 is Monday, 7 is Sunday.
// Without a cycle, or without a day for a weekly one, it is the earliest date of all.
DateTime GetResetTime(DateTime date, ResetCycle cycle, uint32_t day, uint32_t hour);

// Recipes that can be crafted so many times only.
void OnInitMakingItemLimitNetData();

}  // namespace UILogic
}  // namespace halvard
