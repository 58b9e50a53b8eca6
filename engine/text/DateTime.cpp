/*
 * Keeps dates as a count of 100 ns ticks since the first day of the year 1 and converts them to
 * and from calendar numbers, text and the system clocks. std::chrono does the calendar work on
 * whole days, while the time of day is plain arithmetic on the rest of the count. All three clocks
 * go through utcNow(), so the one moment in stoppedClock holds them all. Parsing consumes its text
 * from the front through a small scanner, and writing replaces letters in a pattern.
 */
#include "engine/text/DateTime.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <cmath>
#include <ctime>

namespace halvard {
namespace {

using std::chrono::days, std::chrono::months, std::chrono::sys_days, std::chrono::year,
    std::chrono::year_month_day;

constexpr sys_days firstDay{year(1) / 1 / 1};
constexpr DateTime epoch{(sys_days() - firstDay).count() * TimeSpan::perDay};

year_month_day calendar(DateTime date) {
    return firstDay + days(date.date().ticks / TimeSpan::perDay);
}

std::optional<DateTime> stoppedClock;

class Scanner {
public:
    explicit Scanner(std::string_view text) : text_(text) {}

    bool done() const { return text_.empty(); }
    bool skip(char c) {
        if (!text_.starts_with(c)) return false;
        text_.remove_prefix(1);
        return true;
    }
    // find_first_not_of gives npos for a text of nothing but blanks, which min cuts down to the
    // whole size. The result tells whether a blank was there at all.
    bool skipBlanks() {
        const size_t size = text_.size();
        text_.remove_prefix(std::min(text_.find_first_not_of(' '), size));
        return text_.size() < size;
    }
    // The digits that stand here: at least one.
    std::string_view digits() {
        const std::string_view found = text_.substr(0, text_.find_first_not_of("0123456789"));
        text_.remove_prefix(found.size());
        return found;
    }
    // An empty run of digits and one too large for an int both fail in from_chars, so value is
    // compared only after a successful read.
    bool number(int& value, int least, int most) {
        const std::string_view found = digits();
        return std::from_chars(found.data(), found.data() + found.size(), value).ec == std::errc() &&
               value >= least && value <= most;
    }

private:
    std::string_view text_;
};

// ".25" in ticks
bool readFraction(Scanner& in, int& ticks) {
    std::string digits(in.digits());
    if (digits.empty()) return false;
    // Fills up or cuts to seven digits, the ticks of one second: "25" becomes 2500000, and an
    // eighth digit is dropped without rounding.
    digits.resize(7, '0');
    std::from_chars(digits.data(), digits.data() + digits.size(), ticks);
    return true;
}

std::string withParts(std::string_view pattern,
                      std::initializer_list<std::pair<std::string_view, int>> parts) {
    std::string text(pattern);
    for (const auto& [sign, value] : parts) {
        std::string digits = std::to_string(std::abs(value));
        // Pads with zeros up to the length of the sign and never shortens: 7 for "dd" gives 07,
        // 123 stays 123.
        digits.insert(0, sign.size() - std::min(digits.size(), sign.size()), '0');
        for (size_t at = 0; (at = text.find(sign, at)) != text.npos; at += digits.size())
            text.replace(at, sign.size(), digits);
    }
    return text;
}

}  // namespace

std::string TimeSpan::text(std::string_view pattern) const {
    auto text = withParts(pattern, {{"dd", days()}, {"hh", hours()}, {"mm", minutes()}, {"ss", seconds()}});
    std::erase(text, '\\');
    return text;
}

TimeSpan TimeSpan::fromSeconds(double seconds) {
    return {std::llround(seconds * perSecond)};
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
    // Months are added as calendar months, but days as a plain count, so month 0 is December of
    // the year before and day 0 the last day of the month before.
    const sys_days firstOfMonth{std::chrono::year(year) / 1 / 1 + months(month - 1)};
    ticks = ((firstOfMonth - firstDay).count() + day - 1) * TimeSpan::perDay + hour * TimeSpan::perHour +
            minute * TimeSpan::perMinute + second * TimeSpan::perSecond;
}

DateTime DateTime::utcNow() {
    if (stoppedClock) return *stoppedClock;
    using Ticks = std::chrono::duration<int64_t, std::ratio<1, TimeSpan::perSecond>>;
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return epoch + TimeSpan{std::chrono::duration_cast<Ticks>(now).count()};
}

DateTime DateTime::now() {
    const TimeSpan sinceEpoch = utcNow() - epoch;
    const time_t seconds = sinceEpoch.ticks / TimeSpan::perSecond;
    tm local{};
    localtime_r(&seconds, &local);
    // localtime_r works on whole seconds, so the ticks below a second are added back afterwards.
    return DateTime(local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, local.tm_hour, local.tm_min,
                    local.tm_sec) +
           TimeSpan{sinceEpoch.ticks % TimeSpan::perSecond};
}

DateTime DateTime::steadyNow() {
    // Stands before the static below, so that a stopped clock is never taken for the lasting start
    // value.
    if (stoppedClock) return now();
    const auto sinceBoot = [] {
        timespec time{};
        clock_gettime(CLOCK_BOOTTIME, &time);
        return TimeSpan{time.tv_sec * TimeSpan::perSecond + time.tv_nsec / 100};
    };
    // Set once, at the first call that gets here; later results differ from it only by what
    // CLOCK_BOOTTIME has counted.
    static const DateTime boot = now() - sinceBoot();
    return boot + sinceBoot();
}

std::optional<DateTime> DateTime::parse(std::string_view text) {
    Scanner in(text);
    int year, month, day, hour = 0, minute = 0, second = 0, fraction = 0;
    in.skipBlanks();
    if (!in.number(year, 1, 9999)) return std::nullopt;
    const char separator = in.skip('/') ? '/' : '-';
    if (separator == '-' && !in.skip('-')) return std::nullopt;
    if (!in.number(month, 1, 12) || !in.skip(separator) || !in.number(day, 1, 31)) return std::nullopt;
    // A date alone may end here, also with blanks behind it; once more text follows, hour and
    // minute are required.
    if ((in.skip('T') || in.skipBlanks()) && !in.done()) {
        if (!in.number(hour, 0, 23) || !in.skip(':') || !in.number(minute, 0, 59)) return std::nullopt;
        if (in.skip(':') && !in.number(second, 0, 59)) return std::nullopt;
        if (in.skip('.') && !readFraction(in, fraction)) return std::nullopt;
        in.skip('Z');
        in.skipBlanks();
    }
    const DateTime date(year, month, day, hour, minute, second);
    if (!in.done() || date.day() != day) return std::nullopt;  // 30 February is a day in March
    return date + TimeSpan{fraction};
}

int DateTime::year() const {
    return int(calendar(*this).year());
}
int DateTime::month() const {
    return int(unsigned(calendar(*this).month()));
}
int DateTime::day() const {
    return int(unsigned(calendar(*this).day()));
}
int DateTime::dayOfWeek() const {
    return int((ticks / TimeSpan::perDay + 1) % 7);  // the first day was a Monday
}

DateTime DateTime::addMonths(int count) const {
    // 31 January plus one month gives 31 February, which is no real date; only its year and month
    // are used, and the day is cut to 28 or 29.
    const year_month_day now = calendar(*this), moved = now + months(count);
    const auto last = (moved.year() / moved.month() / std::chrono::last).day();
    return DateTime(int(moved.year()), int(unsigned(moved.month())),
                    int(unsigned(std::min(now.day(), last)))) +
           timeOfDay();
}

std::string DateTime::text(std::string_view pattern) const {
    return withParts(pattern, {{"yyyy", year()},
                               {"MM", month()},
                               {"dd", day()},
                               {"HH", hour()},
                               {"mm", minute()},
                               {"ss", second()}});
}

void setUtcNow(std::optional<DateTime> moment) {
    stoppedClock = moment;
}

}  // namespace halvard
