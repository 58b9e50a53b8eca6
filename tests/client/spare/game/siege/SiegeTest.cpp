/*
 * Checks which phase of a siege GetProcess finds at a given server time, from a castle's row and
 * an earlier time passed with it.
 */
#include "client/data/tables/CastleLowData.h"
#include "client/game/store/NetData.h"
#include "client/spare/game/siege/UISiegeWarfareHelper.h"
#include "tests/client/data/TestRows.h"
#include "tests/support/EngineTest.h"

namespace halvard {

TEST_F(EngineTest, ASiegeGetsReadyBeginsAndEnds) {
    using enum eSiegeWarfareProcess;
    const TestRows castles(
        CastleLowData::CastleInfoInfoList,
        R"([{"TID_ui": 1, "SiegeDay_b": 3, "SiegeStartTime_b": 20, "SiegeReadyTime_ui": 1800,
                                "SiegeTime_ui": 3600}, {"TID_ui": 2}])");
    // Day 3 matches 2024-03-06, a Wednesday. With the start at 20:00, 1800 seconds of readiness
    // begin at 19:30 and 3600 seconds of play end at 21:00; 20:00 sharp is neither. An earlier
    // time of 20:15 rules out that evening's siege, but not the next week's.
    const struct {
        const char *last, *now;
        eSiegeWarfareProcess phase;
    } cases[] = {
        {"2024-03-06 10:00", "2024-03-06 19:20", None},   {"2024-03-06 10:00", "2024-03-06 19:40", Ready},
        {"2024-03-06 10:00", "2024-03-06 20:00", None},   {"2024-03-06 10:00", "2024-03-06 20:30", Playing},
        {"2024-03-06 10:00", "2024-03-06 21:01", End},    {"2024-03-06 20:15", "2024-03-06 20:30", None},
        {"2024-03-06 20:15", "2024-03-13 20:30", Playing}};
    // Years away from the cases, so the phases must follow the server time.
    setUtcNow(DateTime(2030, 1, 1));
    for (const auto& [last, now, phase] : cases) {
        NetData::instance()->SetServerTime(*DateTime::parse(now));
        EXPECT_EQ(
            UISiegeWarfareHelper::GetProcess(*DateTime::parse(last), CastleLowData::CastleInfoInfoList[0]),
            phase)
            << now;
        // The second row sets no day or times, so its phase is None at every moment.
        EXPECT_EQ(
            UISiegeWarfareHelper::GetProcess(*DateTime::parse(last), CastleLowData::CastleInfoInfoList[1]),
            None);
    }
    setUtcNow({});
}

}  // namespace halvard
