#pragma once

// Dates and lengths of time, exact to 100 ns.

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace halvard {

struct TimeSpan {
    static constexpr int64_t perMillisecond = 10'000, perSecond = 1000 * perMillisecond,
                             perMinute = 60 * perSecond, perHour = 60 * perMinute, perDay = 24 * perHour;

    int64_t ticks = 0;  // 100 ns each

    static TimeSpan fromSeconds(double seconds);
    static constexpr TimeSpan fromDays(int64_t days) { return {days * perDay}; }

    // The parts of "2 days, 3 hours, 4 minutes ..."
    constexpr int days() const { return int(ticks / perDay); }
    constexpr int hours() const { return int(ticks / perHour % 24); }
    constexpr int minutes() const { return int(ticks / perMinute % 60); }
    constexpr int seconds() const { return int(ticks / perSecond % 60); }
    constexpr int milliseconds() const { return int(ticks / perMillisecond % 1000); }

    // The whole span in one unit
    constexpr double totalHours() const { return double(ticks) / perHour; }
    constexpr double totalMinutes() const { return double(ticks) / perMinute; }
    constexpr double totalSeconds() const { return double(ticks) / perSecond; }
    constexpr double totalMilliseconds() const { return double(ticks) / perMillisecond; }

    // Replaces dd, hh, mm and ss by those parts, without a sign, and drops backslashes.
    std::string text(std::string_view pattern = "hh:mm:ss") const;

    constexpr auto operator<=>(const TimeSpan&) const = default;
    friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.ticks + b.ticks}; }
    friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.ticks - b.ticks}; }
    constexpr TimeSpan operator-() const { return {-ticks}; }
};

// A date and time of day without a time zone.
struct DateTime {
    int64_t ticks = 0;  // since the start of the year 1

    constexpr DateTime() = default;
    constexpr explicit DateTime(int64_t ticksSinceYear1) : ticks(ticksSinceYear1) {}
    // Numbers beyond their range carry over: month 13 is January of the next year.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

    static DateTime utcNow();
    static DateTime now();  // in the device's time zone
    // As now() was at the program's first look, and from then on evenly, also while the device sleeps:
    // whoever sets its clock or its time zone does not change it.
    static DateTime steadyNow();

    // Reads "2024-03-05 14:07:09", also with "/" or "T", with one-digit numbers, with a fraction of a
    // second, without seconds or without a time. A "Z" after the time changes nothing. Callers differ in what
    // an unreadable text means to them; value_or(DateTime()) makes it the year 1.
    static std::optional<DateTime> parse(std::string_view text);

    int year() const;
    int month() const;
    int day() const;
    int hour() const { return timeOfDay().hours(); }
    int minute() const { return timeOfDay().minutes(); }
    int second() const { return timeOfDay().seconds(); }
    int dayOfWeek() const;  // 0 is Sunday
    DateTime date() const { return *this - timeOfDay(); }
    TimeSpan timeOfDay() const { return {ticks % TimeSpan::perDay}; }

    // The day stays, or becomes the last one of a shorter month.
    DateTime addMonths(int months) const;

    // Replaces yyyy, MM, dd, HH, mm and ss; everything else stays as it stands.
    std::string text(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;

    constexpr auto operator<=>(const DateTime&) const = default;
    friend constexpr DateTime operator+(DateTime date, TimeSpan span) {
        return DateTime(date.ticks + span.ticks);
    }
    friend constexpr DateTime operator-(DateTime date, TimeSpan span) {
        return DateTime(date.ticks - span.ticks);
    }
    friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return {a.ticks - b.ticks}; }
};

// For tests: all these clocks stay at this moment, until a call without one.
void setUtcNow(std::optional<DateTime> moment);

}  // namespace halvard
