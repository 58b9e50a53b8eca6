/*
 * Checks the date rules and date texts of UILogic against a server clock held at 2024-03-05
 * 04:30:00, half an hour before the game day turns at 05:00. At that moment the calendar day and
 * the game day differ, which tells the similar-looking checks apart. The two text tests first put
 * their own rows in the language table, because the functions take their unit words from it.
 */
#include "client/game/rules/time/Dates.h"

#include "client/data/tables/LocaleLowData.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/game/rules/time/ResetTimes.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/game/rules/time/ServerClock.h"

namespace halvard {
namespace {

struct Dates : ServerClock {
    Dates() { setTime("2024-03-05 04:30:00"); }
};

TEST_F(Dates, StandToTheServersClock) {
    // The last reset before the clock was at 2024-03-04 05:00:00, so the first two rows lie on
    // either side of it. The 1970 date is long past, yet it counts as not expired. A text that is
    // no date fails ExpireCheck but passes IsDateRemainTime.
    const struct {
        const char* date;
        bool resetSince, sameGameDay, earlierDay, notExpired, ahead, remains;
    } cases[] = {
        {"2024-03-04 04:59:59", true, false, true, false, false, false},
        {"2024-03-04 05:00:00", false, true, true, false, false, false},
        {"2024-03-05 04:59:59", false, true, false, true, true, true},
        {"2025-01-01 00:00:00", false, false, false, true, true, true},
        {"1970-01-01 09:00:01", true, false, true, true, false, false},
        {"soon", false, false, true, false, false, true},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.date);
        EXPECT_EQ(UILogic::IsDateCheckHour(5, test.date), test.resetSince);
        EXPECT_EQ(UILogic::IsServerTimeCurrentDay(UILogic::GetDate(test.date)), test.sameGameDay);
        EXPECT_EQ(UILogic::IsDateCheck_Day(test.date), test.earlierDay);
        EXPECT_EQ(UILogic::ExpireCheck(test.date), test.notExpired);
        EXPECT_EQ(UILogic::IsValidEndDate(test.date), test.ahead);
        EXPECT_EQ(UILogic::IsDateRemainTime(test.date), test.remains);
    }
    // The limit is exclusive: 60 seconds have passed since 04:29:00, so 61 accepts the date and 60
    // refuses it. A date one second ahead of the clock is refused too.
    EXPECT_TRUE(UILogic::IsVaildDate("2024-03-05 04:29:00", 61));
    EXPECT_FALSE(UILogic::IsVaildDate("2024-03-05 04:29:00", 60));
    EXPECT_FALSE(UILogic::IsVaildDate("2024-03-05 04:30:01", 60));
    // The digits are read in pairs from the right, 9 30 05, and the time is set on the server's
    // day.
    EXPECT_EQ(UILogic::ConvertTableTime(93005).text(), "2024-03-05 09:30:05");
}

TEST_F(Dates, AreWrittenWithTheWordsOfTheLanguage) {
    TestRows words(LocaleLowData::LocaleInfoList, R"([
        {"TID_ui": 512, "Text_c": "s"}, {"TID_ui": 10000442, "Text_c": "d"}, {"TID_ui": 10000443, "Text_c": "h"},
        {"TID_ui": 10000444, "Text_c": "m"}, {"TID_ui": 10000445, "Text_c": "ago"},
        {"TID_ui": 10000696, "Text_c": "Y"}, {"TID_ui": 10000697, "Text_c": "M"},
        {"TID_ui": 10000698, "Text_c": "H"}, {"TID_ui": 10000700, "Text_c": "{0}.{1}"}])");
    using namespace UILogic;
    const auto span = TimeSpan::fromSeconds;
    // 93780 seconds are 86400 + 7200 + 180, hence 1d 2h 3m. GetRemainDate drops the days when
    // there are none but keeps 0h. An access seven seconds ahead of the clock shows as zero, and a
    // negative span as 00m.
    const std::pair<std::string, const char*> cases[] = {
        {GetRemainDate("2024-03-05 04:30:00", 93780), "1d 2h 3m"},
        {GetRemainDate("2024-03-05 04:30:00", 86400), "1d 0h 0m"},
        {GetRemainDate("2024-03-05 04:30:00", 180), "0h 3m"},
        {GetRemainDate("soon", 180), ""},
        {GetDateLastLogin("2024-03-05 02:27:00"), "2h 3m ago"},
        {GetLastAccessTime("2024-03-05 02:27:00"), "2시간 전"},
        {GetLastAccessTime("2024-03-05 04:30:07"), "0초 전"},
        {GetDateDesc("2024-03-05 14:07:09", false, true), "2024Y3M5d14H9s"},
        {GetDateDesc2("2024-03-05 14:07:09", true, false), "2024Y 03M 05d 14H 07m"},
        {GetBuffRemainTime(span(7.25)), "7.2"},
        {GetSpawnCardItemRemainTime(span(93780)), "01d 02h 03m"},
        {GetSpawnCardItemRemainTime(span(-200)), "00m"},
        {GetSpawnCardItemRemainTime2(span(30)), "0m"},
        {GetDayString(8), ""},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

TEST_F(Dates, AreInDigitsWhereALanguageNamesNoUnits) {
    // Here the row for the year holds a whole pattern instead of a unit, and it alone shapes the
    // text; D2 pads the month 3 to 03.
    TestRows words(LocaleLowData::LocaleInfoList,
                   R"([{"TID_ui": 10000696, "Text_c": "{0}-{1:D2}-{2:D2} {3:D2}:{4:D2}"}])");
    EXPECT_EQ(UILogic::GetDateDesc("2024-03-05 14:07:09", true, true), "2024-03-05 14:07");
}

}  // namespace
}  // namespace halvard
