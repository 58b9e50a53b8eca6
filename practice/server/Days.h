#pragma once

// The game's days, which begin some hours after midnight.

#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/ResetTimes.h"
#include "client/game/rules/time/TimeMgr.h"

namespace halvard::practice {

// Whether no day, or no week, has begun since then. One has since an unset date.
inline bool isOfToday(std::string_view date, int32_t hour = TimeMgr::ResetTimeH()) {
    return DateTime::now() <
           UILogic::GetResetTime(UILogic::GetDate(date), ResetCycle::Daily, 0, uint32_t(hour));
}
inline bool isOfThisWeek(std::string_view date) {
    constexpr uint32_t monday = 1;
    return DateTime::now() < UILogic::GetResetTime(UILogic::GetDate(date), ResetCycle::Weekly, monday,
                                                   uint32_t(TimeMgr::ResetTimeH()));
}

}  // namespace halvard::practice
