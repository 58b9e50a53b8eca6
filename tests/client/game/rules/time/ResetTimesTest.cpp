/*
 * Checks that GetResetTime finds the first reset strictly after a date, for daily, weekly and
 * monthly cycles that turn at 05:00.
 */
#include "client/game/rules/time/ResetTimes.h"

#include <gtest/gtest.h>

namespace halvard {
namespace {

TEST(ResetTimes, NextResetAfterADate) {
    using enum ResetCycle;
    // A date exactly on a reset gets the following one. Weekdays run from 1 for Monday to 7 for
    // Sunday, so Tuesday 5 March with day 1 leads to Monday the 11th. Months turn on their first
    // day, also across a year's end. Weekday 0 and an unknown cycle give the earliest date there
    // is.
    const struct {
        const char* date;
        ResetCycle cycle;
        uint32_t day;
        const char* reset;
    } cases[] = {
        {"2024-03-05 04:59:59", Daily, 0, "2024-03-05 05:00:00"},
        {"2024-03-05 05:00:00", Daily, 0, "2024-03-06 05:00:00"},
        {"2024-03-03 04:00:00", Weekly, 7, "2024-03-03 05:00:00"},  // a Sunday
        {"2024-03-03 06:00:00", Weekly, 7, "2024-03-10 05:00:00"},
        {"2024-03-02 06:00:00", Weekly, 7, "2024-03-03 05:00:00"},
        {"2024-03-05 06:00:00", Weekly, 1, "2024-03-11 05:00:00"},
        {"2024-01-31 04:00:00", Monthly, 0, "2024-02-01 05:00:00"},
        {"2024-02-01 04:59:59", Monthly, 0, "2024-02-01 05:00:00"},
        {"2024-02-01 05:00:00", Monthly, 0, "2024-03-01 05:00:00"},
        {"2024-12-15 04:00:00", Monthly, 0, "2025-01-01 05:00:00"},
        {"2024-12-15 04:00:00", Weekly, 0, "0001-01-01 00:00:00"},
        {"2024-12-15 04:00:00", ResetCycle(4), 0, "0001-01-01 00:00:00"},
    };
    for (const auto& [date, cycle, day, reset] : cases)
        EXPECT_EQ(UILogic::GetResetTime(*DateTime::parse(date), cycle, day, 5).text(), reset) << date;
}

}  // namespace
}  // namespace halvard
