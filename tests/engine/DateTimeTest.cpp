/*
 * Checks dates, spans and clocks by their results: texts are parsed and written back, calendar
 * sums are compared with dates built from their parts, and clocks are read under another time
 * zone. Dates and spans both count ticks of 100 nanoseconds, so the difference of two dates is a
 * span that can be added to a date again. The tests that change TZ do so for the whole process and
 * have to undo it at their end.
 */
#include "engine/text/DateTime.h"

#include <gtest/gtest.h>
#include <stdlib.h>
#include <time.h>

namespace halvard {

TEST(DateTime, Parse) {
    const struct {
        const char* text;
        const char* expected;  // none: unreadable
    } cases[] = {
        {"2024-03-05 14:07:09", "2024-03-05 14:07:09"},
        {"2024/3/5 4:7:9", "2024-03-05 04:07:09"},
        {"2024-03-05T14:07:09.25", "2024-03-05 14:07:09"},
        {" 2024-03-05  14:07 ", "2024-03-05 14:07:00"},
        {"2024-03-05T14:07:09.000Z", "2024-03-05 14:07:09"},
        {"2024-03-05", "2024-03-05 00:00:00"},
        {"2024-02-29", "2024-02-29 00:00:00"},
        {"0001-01-01 00:00:00", "0001-01-01 00:00:00"},
        {"9999-12-31 23:59:59", "9999-12-31 23:59:59"},
        {"", nullptr},
        {"0", nullptr},
        {"2023-02-29", nullptr},
        {"2024-13-01", nullptr},
        {"2024-03/05", nullptr},
        {"2024-03-05 24:00:00", nullptr},
        {"2024-03-05 14", nullptr},
        {"2024-03-05 14:07:09.", nullptr},
        {"2024-03-05 14:07:09 x", nullptr},
        {"99999999999999999999-01-01", nullptr},
    };
    for (const auto& [text, expected] : cases) {
        auto date = DateTime::parse(text);
        EXPECT_EQ(date ? date->text() : "unreadable", expected ? expected : "unreadable") << text;
    }
    // Nine digits are finer than a tick: 123456789 ns are 1234567.89 ticks, and the rest is cut
    // off rather than rounded up to 1234568.
    EXPECT_EQ((*DateTime::parse("2024-03-05 14:07:09.123456789") - DateTime(2024, 3, 5, 14, 7, 9)).ticks,
              1234567);
}

TEST(DateTime, SpanAsText) {
    // 93784 s = 86400 + 2 * 3600 + 3 * 60 + 4.
    EXPECT_EQ(TimeSpan::fromSeconds(93784).text("dd days, hh:mm:ss"), "01 days, 02:03:04");
    EXPECT_EQ(TimeSpan::fromSeconds(-61).text(), "00:01:01");
}

TEST(DateTime, Calendar) {
    EXPECT_EQ(DateTime().text(), "0001-01-01 00:00:00");
    EXPECT_EQ(DateTime(1970, 1, 1).ticks, 621355968000000000);
    // Month 13 carries over into January of the next year.
    EXPECT_EQ(DateTime(2024, 12 + 1, 1), DateTime(2025, 1, 1));
    EXPECT_EQ(DateTime(2024, 2, 28) + TimeSpan::fromDays(2), DateTime(2024, 3, 1));
    EXPECT_EQ(DateTime(2024, 3, 3, 12).dayOfWeek(), 0);
    EXPECT_EQ(DateTime(2024, 3, 9).dayOfWeek(), 6);
    // February has no 31st, so the day is cut to the last one of the month while the hour stays.
    EXPECT_EQ(DateTime(2024, 1, 31, 5).addMonths(1), DateTime(2024, 2, 29, 5));
    EXPECT_EQ(DateTime(2024, 12, 15).addMonths(1), DateTime(2025, 1, 15));
    // Only the letters of the form are replaced; braces and digits pass through, so the result can
    // still serve as a pattern with places.
    EXPECT_EQ(DateTime(2024, 3, 5, 14, 7).text("yyyy{0} MM{1} dd{2} HH{3} mm{4}"),
              "2024{0} 03{1} 05{2} 14{3} 07{4}");
}

TEST(DateTime, SpanParts) {
    // From 23:00:00 on the 3rd to 01:02:03 on the 5th is 1 day and 02:02:03; the half second
    // becomes the milliseconds.
    const TimeSpan span =
        DateTime(2024, 3, 5, 1, 2, 3) - DateTime(2024, 3, 3, 23, 0, 0) + TimeSpan::fromSeconds(0.5);
    EXPECT_EQ(span.days(), 1);
    EXPECT_EQ(span.hours(), 2);
    EXPECT_EQ(span.minutes(), 2);
    EXPECT_EQ(span.seconds(), 3);
    EXPECT_EQ(span.milliseconds(), 500);
    EXPECT_DOUBLE_EQ(span.totalHours(), 26 + (2 * 60 + 3.5) / 3600);
    EXPECT_EQ((-span).hours(), -2);
}

TEST(DateTime, LocalTimeFollowsTheZone) {
    // POSIX counts zones westwards, so KST-9 is nine hours ahead of UTC; tzset makes the C library
    // read the variable again.
    setenv("TZ", "KST-9", 1);
    tzset();
    setUtcNow(DateTime(2024, 3, 5, 20) + TimeSpan{42});
    EXPECT_EQ(DateTime::now(), DateTime(2024, 3, 6, 5) + TimeSpan{42});
    // An empty date gives the real clock back, which the last expectation relies on.
    setUtcNow({});
    unsetenv("TZ");
    tzset();
    EXPECT_GT(DateTime::utcNow(), DateTime(2024, 1, 1));
}

TEST(DateTime, SteadyTimeIgnoresTheZone) {
    const DateTime before = DateTime::steadyNow();
    setenv("TZ", "KST-9", 1);
    tzset();
    // The zone moves local time by nine hours, far more than the one hour allowed here.
    EXPECT_LT(DateTime::steadyNow() - before, TimeSpan::fromSeconds(3600));
    unsetenv("TZ");
    tzset();
}

}  // namespace halvard
