/*
 * Finds a reset by moving the start of a day forward and adding the hour.
 */
#include "client/ui/logic/ResetTimes.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

DateTime UILogic::GetResetTime(DateTime date, ResetCycle cycle, uint32_t day, uint32_t hour) {
    const TimeSpan time{hour * TimeSpan::perHour};
    const bool isPast = date.timeOfDay() >= time;
    if (cycle == ResetCycle::Monthly) return DateTime(date.year(), date.month() + 1, 1) + time;
    if (cycle == ResetCycle::Daily) return date.date() + TimeSpan::fromDays(isPast) + time;
    if (cycle != ResetCycle::Weekly || day == 0) return {};
    // Day 7 becomes 0, as Sunday is in dayOfWeek(). From a Wednesday to day 1 it is (1 - 3 + 7) %
    // 7 = 5 days.
    const int days = (int(day % 7) - date.dayOfWeek() + 7) % 7;
    return date.date() + TimeSpan::fromDays(days == 0 && isPast ? 7 : days) + time;
}

void UILogic::OnInitMakingItemLimitNetData() {
    NOT_BUILT("UILogic.OnInitMakingItemLimitNetData");
}

}  // namespace halvard
