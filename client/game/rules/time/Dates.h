#pragma once

// The dates of the server, which come as texts, and how they stand to its clock. One in 1970 is not set.

#include <optional>
#include <string_view>

#include "engine/text/DateTime.h"

namespace halvard::UILogic {

DateTime serverTime();
inline constexpr const char* unsetDate = "1970-01-01 09:00:01";
inline bool isUnset(DateTime date) {
    return date.year() == 1970;
}

// As a table writes that there is none.
inline bool isNoDate(std::string_view text) {
    return text.empty() || text == "0";
}
DateTime GetDate(std::string_view text);        // the year 1 if it is unreadable
DateTime ConvertTableTime(uint32_t ApplyTime);  // today at HHMMSS; the year 1 for 0

bool IsDateYear1970(std::string_view text);
bool ExpireCheck(std::string_view text);       // it is not set, or NOT past
bool IsValidEndDate(std::string_view text);    // it lies ahead
bool IsDateRemainTime(std::string_view text);  // the same, or it is unreadable
bool GetDateCheck_Day(std::string_view text);  // it has today's day of the month
bool IsDateCheck_Day(std::string_view text);   // it was before today
// Whether now lies in the seconds that begin then.
bool IsVaildDate(std::string_view InStartDateTime, int64_t InAddSecond);

struct TimeLeft {
    double remainTime = 0, totalTime = 0;  // seconds; 0 if a date is unreadable
    explicit operator bool() const { return remainTime > 0; }
};
TimeLeft GetDiffTime(std::string_view sDate, std::string_view eDate);

}  // namespace halvard::UILogic
