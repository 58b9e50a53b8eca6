#pragma once

// Dates and lengths of time as the player reads them. The examples stand for the words of the language.

#include <string>
#include <string_view>

#include "engine/text/DateTime.h"

namespace halvard::UILogic {

// "1d 2h 3m" or "2h 3m" until so many seconds after the start; empty when they are over.
std::string GetRemainDate(std::string_view inStartDate, int64_t inAddSecond);
// "1d 2h 3m ago" or "0h 3m ago"; empty for what is to come.
std::string GetStringDateTimeByTimeSpan(TimeSpan span);
std::string GetDateLastLogin(std::string_view inLogoutDT);
std::string GetLastAccessTime(std::string_view InDate);  // in its largest unit only

// Down to the hour, or further; empty if it is unreadable.
std::string GetDateDesc(std::string_view InDate, bool inIsMinute, bool inIsSecond);   // "2024y3m5d14h"
std::string GetDateDesc2(std::string_view InDate, bool inIsMinute, bool inIsSecond);  // "2024y 03m 05d 14h"

// Time that is left
std::string GetBuffRemainTime(TimeSpan span);            // with seconds; "-" for none
std::string GetSpawnCardItemRemainTime(TimeSpan span);   // "01d 02h 03m" in all languages; "00m" for none
std::string GetSpawnCardItemRemainTime2(TimeSpan span);  // "1d 2h 3m"; "-" for none

std::string GetDayString(uint32_t day);  // 1 is Monday; empty unless it is 1 to 7

}  // namespace halvard::UILogic
