/*
 * Marks the attendance button, its tabs and its boards on the HUD while a reward can be claimed.
 * UpdateAction walks the boards that shownBoards picks for each tab, gathers the marks and hands
 * them to show together.
 */
#include "client/data/tables/AttendanceLowData.h"
#include "client/game/rules/events/AttendanceBoards.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/reddot/MarkingRule.h"
#include "client/net/protocol/events.h"

namespace halvard {

// A day can be claimed on a board that the screen shows.
class RedDotEvent_Attendance : public MarkingRule {
public:
    void Init() override { BindingList = {{HUD_MENU}, {HUD_MENU_ATTENDANCE}}; }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        using namespace UIAttendanceHelper;
        if (!UILogic::IsContentsOpenLevelCheck(eHudButton::AttendanceButton)) return;
        const auto tabs = GetAllAttendanceInfo();
        Marks marks;
        for (size_t tab = 0; tab < tabs.size(); ++tab)
            for (const auto board : shownBoards(tabs[tab])) {
                const auto record = attendanceRecordOf(*board);
                // A board without a record gets no mark, even if it is on offer.
                if (!record || GetAttendanceGetType(record, *board) != eAttendanceGetType::Active) continue;
                // The tab is marked by its position in GetAllAttendanceInfo, the board by its TID.
                marks.insert({HUD_MENU_ATTENDANCE_TAB, tab});
                marks.insert({HUD_MENU_ATTENDANCE_TAB_BUTTON, board->TID});
            }
        show(std::move(marks));
    }
};
RED_DOT_RULE(RedDotEvent_Attendance, ATTENDANCE)

}  // namespace halvard
