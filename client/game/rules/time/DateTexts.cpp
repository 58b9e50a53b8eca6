/*
 * Writes dates and time spans with words from the locale texts, or with fixed units in a few
 * functions. Spans mostly go through spanText and dates through dateText, which both join numbers
 * and units with withUnit. What is over or unreadable becomes an empty text or a dash in most
 * cases, so callers can show the result as it is. Times are measured against the server's clock.
 */
#include "client/game/rules/time/DateTexts.h"

#include "client/data/Locale.h"
#include "client/game/rules/time/Dates.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

// The values are ids of locale texts, which is why they can be cast for GetLocale.
enum class TimeWord : uint32_t {
    Second = 512,
    Day = 10000442,
    Hour = 10000443,
    Minute = 10000444,
    Ago = 10000445,
    Year = 10000696,
    Month = 10000697,
    OClock = 10000698
};

std::string withUnit(int number, TimeWord unit, std::string_view format = "{0}{1}") {
    return formatText(format, number, GetLocale(uint32_t(unit)));
}

// Minutes always show and seconds are dropped, so 59 seconds read as 0 minutes.
std::string spanText(TimeSpan span, bool withDays, bool withHours = true) {
    std::string text;
    if (withDays) text += withUnit(span.days(), TimeWord::Day) + " ";
    if (withHours) text += withUnit(span.hours(), TimeWord::Hour) + " ";
    return text + withUnit(span.minutes(), TimeWord::Minute);
}

// The format is that of each part after the year. A language that names no units has the whole date in the
// text for the year.
std::string dateText(std::string_view written, bool withMinute, bool withSecond, std::string_view format) {
    const auto date = DateTime::parse(written);
    if (!date) return {};
    const std::string year = GetLocale(uint32_t(TimeWord::Year));
    // A brace marks the year's text as a format for the whole date. Then the flags and the given
    // format have no effect, and the minute is always passed along.
    if (year.find('{') != year.npos)
        return formatText(year, date->year(), date->month(), date->day(), date->hour(), date->minute());
    std::string text =
        withUnit(date->year(), TimeWord::Year) + withUnit(date->month(), TimeWord::Month, format) +
        withUnit(date->day(), TimeWord::Day, format) + withUnit(date->hour(), TimeWord::OClock, format);
    if (withMinute) text += withUnit(date->minute(), TimeWord::Minute, format);
    if (withSecond) text += withUnit(date->second(), TimeWord::Second, format);
    return text;
}

}  // namespace

std::string UILogic::GetRemainDate(std::string_view inStartDate, int64_t inAddSecond) {
    // A start at 10:00 with 7200 seconds added leaves 1 hour 30 minutes at 10:30. In the last
    // minute the text is not empty yet but shows zeros.
    const TimeSpan left = GetDate(inStartDate) + TimeSpan::fromSeconds(double(inAddSecond)) - serverTime();
    return left.ticks > 0 ? spanText(left, left.days() > 0) : "";
}

std::string UILogic::GetStringDateTimeByTimeSpan(TimeSpan span) {
    if (span.ticks <= 0) return {};
    return spanText(span, span.days() > 0) + " " + GetLocale(uint32_t(TimeWord::Ago));
}

std::string UILogic::GetDateLastLogin(std::string_view inLogoutDT) {
    return GetStringDateTimeByTimeSpan(serverTime() - GetDate(inLogoutDT));
}

std::string UILogic::GetLastAccessTime(std::string_view InDate) {
    const auto date = DateTime::parse(InDate);
    if (!date) return {};
    // A date ahead of the server's clock counts as now and reads as 0 seconds.
    const TimeSpan span = std::max(serverTime() - *date, TimeSpan());
    // The rest below the largest unit is cut: 90 minutes read as 1 hour.
    if (span.days() > 0) return formatText("{0}일 전", span.days());
    if (span.hours() > 0) return formatText("{0}시간 전", span.hours());
    return span.minutes() > 0 ? formatText("{0}분 전", span.minutes())
                              : formatText("{0}초 전", span.seconds());
}

std::string UILogic::GetDateDesc(std::string_view InDate, bool inIsMinute, bool inIsSecond) {
    return dateText(InDate, inIsMinute, inIsSecond, "{0}{1}");
}

std::string UILogic::GetDateDesc2(std::string_view InDate, bool inIsMinute, bool inIsSecond) {
    // The blank before each part separates it from the one before, and D2 pads to two digits, so
    // March becomes 03.
    return dateText(InDate, inIsMinute, inIsSecond, " {0:D2}{1}");
}

std::string UILogic::GetBuffRemainTime(TimeSpan span) {
    constexpr uint32_t fromDays = 10000699, fromHours = 10000048, fromMinutes = 10000049,
                       fromSeconds = 10000700;
    const int days = span.days(), hours = span.hours(), minutes = span.minutes(), seconds = span.seconds();
    if (span.ticks <= 0) return "-";
    // Each text has its own set of places, which must match the values passed here in number and
    // order.
    if (days > 0) return GetLocale(fromDays, days, hours, minutes, seconds);
    if (hours > 0) return GetLocale(fromHours, hours, minutes, seconds);
    if (minutes > 0) return GetLocale(fromMinutes, minutes, seconds);
    // The last value is tenths of a second: 5.47 seconds give 5 and 4.
    return GetLocale(fromSeconds, seconds, std::to_string(span.milliseconds() / 100));
}

std::string UILogic::GetSpawnCardItemRemainTime(TimeSpan span) {
    if (span.days() > 0)
        return formatText("{0:D2}d {1:D2}h {2:D2}m", span.days(), span.hours(), span.minutes());
    if (span.hours() > 0) return formatText("{0:D2}h {1:D2}m", span.hours(), span.minutes());
    // A negative span has no positive days or hours and ends up here, where its minutes are raised
    // to 0.
    return formatText("{0:D2}m", std::max(span.minutes(), 0));
}

std::string UILogic::GetSpawnCardItemRemainTime2(TimeSpan span) {
    // Hours are left out only below a full hour: 45 minutes show alone, while 24 hours and 5
    // minutes show as 1 day, 0 hours and 5 minutes.
    return span.ticks > 0 ? spanText(span, span.days() > 0, span.totalHours() >= 1) : "-";
}

std::string UILogic::GetDayString(uint32_t day) {
    constexpr uint32_t monday = 10000725;
    // The names of the days have consecutive ids, so 3 gives 10000727. The check on the range also
    // keeps 0 from reaching the id before Monday.
    return day >= 1 && day <= 7 ? GetLocale(monday + day - 1) : "";
}

}  // namespace halvard
