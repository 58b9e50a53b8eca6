/*
 * Checks how attendance boards and the player's claim records combine: what state a board is in,
 * which boards a tab shows, which record counts and when a board runs out. Each test loads its own
 * board rows as JSON, and claimed() puts records into the EventStore that the helpers read. Most
 * of the outcomes hang on the server clock or the dates in the records, so a test that depends on
 * the current time sets it before asking.
 */
#include "client/game/rules/events/AttendanceBoards.h"

#include "client/data/EventLookups.h"
#include "client/data/tables/AttendanceLowData.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/events.h"
#include "tests/client/game/OwnerTest.h"

namespace halvard::UIAttendanceHelper {
namespace {

using enum eAttendanceGetType;

struct AttendanceBoardsTest : OwnerTest {
    // Returns the same record that the store holds, so a test can change it afterwards, as the
    // channel test does, and the helpers see the change.
    static Rec<WorldAttendanceInfo> claimed(uint32_t board, uint32_t days, const std::string& last,
                                            const std::string& opened = "2030-01-01 12:00:00") {
        return EventStore::instance()->WorldAttendanceInfos.emplace_back(
            record<WorldAttendanceInfo>([&](auto& it) {
                it.attendance_id = board, it.attendance_cnt = days;
                it.last_attendance_dt = last, it.attendance_reg_dt = opened;
            }));
    }
    // The tab is a position in GetAllAttendanceInfo(), not a CategoryTab_b value; at() throws if
    // there is no such position.
    static Ids shownOf(size_t tab) { return ids(shownBoards(GetAllAttendanceInfo().at(tab))); }
};

TEST_F(AttendanceBoardsTest, TellWhatCanBeDoneWithThem) {
    const TestRows rows(AttendanceLowData::AttendanceInfoList, R"([
        {"TID_ui": 1, "RepeatType_b": 1, "AttendanceCount_ui": 7, "ResetTime_b": 5},
        {"TID_ui": 2, "RepeatType_b": 2, "AttendanceCount_ui": 7, "ResetTime_b": 5},
        {"TID_ui": 3, "RepeatType_b": 1, "AttendanceCount_ui": 7, "ResetTime_b": 5, "BuyType_b": 1, "BuyOnFlag_b": 1},
        {"TID_ui": 4, "RepeatType_b": 2, "AttendanceCount_ui": 7, "ResetTime_b": 5, "BuyType_b": 1}])");
    // The clock stands exactly on the reset hour, so a claim at 04:30 belongs to the previous day
    // and one at 05:00 already counts as today's.
    NetData::instance()->SetServerTime(DateTime(2030, 1, 10, 5));
    const std::string before = "2030-01-10 04:30:00", sinceThen = "2030-01-10 05:00:00",
                      never = "1970-01-01 00:00:00";
    // Seven claims complete a board. Board 1 then starts again and is Active, while board 2, with
    // the other RepeatType_b, expires. Board 2 with 0 days is Active despite a date of today,
    // because nothing has been claimed yet. Board 3 asks to be bought before its first day and
    // again after its seventh; board 4 lacks BuyOnFlag_b and expires instead.
    const struct {
        uint32_t board, days;
        std::string last, opened;
        eAttendanceGetType state;
    } cases[] = {{1, 7, before, before, Active},    {1, 3, sinceThen, before, Received},
                 {2, 0, sinceThen, before, Active}, {2, 3, sinceThen, before, Received},
                 {2, 3, before, before, Active},    {2, 7, before, before, Expiration},
                 {3, 0, never, never, Buy},         {3, 3, before, before, Active},
                 {3, 7, before, before, Buy},       {4, 0, never, never, Expiration},
                 {4, 7, before, before, Expiration}};
    for (const auto& test : cases) {
        const auto record = claimed(test.board, test.days, test.last, test.opened);
        EXPECT_EQ(GetAttendanceGetType(record, *LowDataMgr::GetAttendanceInfo(test.board)), test.state)
            << test.board << " after " << test.days;
    }
    // Without a record, the state comes from the board's row and matches that of a record with no
    // days claimed.
    for (const auto& [board, state] : {std::pair(1u, Active), {2u, Active}, {3u, Buy}, {4u, Expiration}})
        EXPECT_EQ(GetAttendanceGetType(nullptr, *LowDataMgr::GetAttendanceInfo(board)), state) << board;
}

TEST_F(AttendanceBoardsTest, ShowTwoOfATab) {
    const TestRows rows(AttendanceLowData::AttendanceInfoList, R"([
        {"TID_ui": 1, "CategoryTab_b": 3, "UIHide_b": 1, "BuyType_b": 1},
        {"TID_ui": 2, "CategoryTab_b": 1, "UIHide_b": 1},
        {"TID_ui": 3, "CategoryTab_b": 3, "UIHide_b": 1},
        {"TID_ui": 4, "CategoryTab_b": 3, "UIHide_b": 1},
        {"TID_ui": 5, "CategoryTab_b": 3, "UIHide_b": 1, "BuyType_b": 1},
        {"TID_ui": 6, "CategoryTab_b": 2, "UIHide_b": 0}])");
    // Category 2 holds just board 6, whose UIHide_b is 0, so it yields no tab. Position 0 is
    // therefore category 1 and position 1 is category 3.
    EXPECT_EQ(GetAllAttendanceInfo().size(), 2);
    EXPECT_EQ(shownOf(0), Ids());
    EXPECT_EQ(shownOf(1), (Ids{1, 5}));
    // Boards 1 and 5 showed without records because they have a BuyType_b. The record makes board
    // 4 eligible, and with room for two it pushes out board 5.
    claimed(4, 1, "2030-01-01 12:00:00");
    EXPECT_EQ(shownOf(1), (Ids{1, 4}));
}

TEST_F(AttendanceBoardsTest, BoardsForNewAndReturningPlayersNeedARecordOfThisChannel) {
    const TestRows rows(AttendanceLowData::AttendanceInfoList, R"([
        {"TID_ui": 1, "UIHide_b": 1, "BuyType_b": 1, "ActiveUserCondition_b": 2},
        {"TID_ui": 2, "UIHide_b": 1, "BuyType_b": 1, "ActiveUserCondition_b": 3},
        {"TID_ui": 3000, "BuyCodition_b": 1}])");
    NetData::instance()->MyUnitInfo->ServerChannelID = 3;
    EXPECT_EQ(shownOf(0), Ids());
    // The record belongs to board 3000, yet it opens boards 1 and 2. It does so once its channel
    // equals the player's ServerChannelID, here 3.
    const auto comeBack = claimed(3000, 0, "2030-01-01 12:00:00");
    comeBack->channel_id = 2;
    EXPECT_EQ(shownOf(0), Ids());
    comeBack->channel_id = 3;
    EXPECT_EQ(shownOf(0), (Ids{1, 2}));
}

TEST_F(AttendanceBoardsTest, LastClaimDecidesAmongRecords) {
    const TestRows rows(AttendanceLowData::AttendanceInfoList, R"([{"TID_ui": 1}])");
    claimed(1, 1, "2030-01-01 12:00:00");
    const auto latest = claimed(1, 2, "2030-01-03 12:00:00");
    // This record has the same claim date as the one before and more days, but on a tie the
    // earlier entry is kept.
    claimed(1, 3, "2030-01-03 12:00:00");
    EXPECT_EQ(attendanceRecordOf(*LowDataMgr::GetAttendanceInfo(1)), latest);
}

TEST_F(AttendanceBoardsTest, TheirTimeIsCountedInResets) {
    const auto end = [](const std::string& opened) {
        return GetNextAttendanceTime(*claimed(1, 0, opened, opened), 7, 5);
    };
    // 03:00 is before the reset at 5, so the first day began on 31 December and seven days end on
    // 7 January. Opening at 06:00 falls into the day begun on 1 January and ends one day later.
    EXPECT_EQ(end("2030-01-01 03:00:00"), DateTime(2030, 1, 7, 5));
    EXPECT_EQ(end("2030-01-01 06:00:00"), DateTime(2030, 1, 8, 5));
}

}  // namespace
}  // namespace halvard::UIAttendanceHelper
