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

// Whether the daily reset at this hour has come since. It has for a date in 1970, not for an unreadable one.
bool IsDateCheckHour(int32_t inHourTime, DateTime date);
bool IsDateCheckHour(int32_t inHourTime, std::string_view inDate);
// Whether no daily reset lies between it and now.
bool IsServerTimeCurrentDay(DateTime date);
// Whether the limit of a recipe is counted anew since it was last made.
bool isInitMakingItemCount(uint32_t ItemTid, std::string_view LastBuyDt);

// Counters whose time has passed begin anew: of limited recipes, of letters sent, of friends deleted.
void OnInitMakingItemLimitNetData();
void OnInitMessageSendNetData();
void OnInitFriendDeleteCntNetdata();

}  // namespace UILogic
}  // namespace halvard
