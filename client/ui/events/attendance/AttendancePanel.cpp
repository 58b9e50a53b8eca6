/*
 * Sorts attendance boards into tabs and shows those of the chosen tab. LateInit loads the groups
 * once and names a tab after the first board of each; ShowTab then hands the boards to the fixed
 * places of the page, or shows a notice if there are none.
 */
#include "client/ui/events/attendance/AttendancePanel.h"

#include "client/data/Locale.h"
#include "client/data/tables/AttendanceLowData.h"
#include "client/ui/events/attendance/AttendanceBaseGridItem.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox attendancePage() {
    using namespace hint;
    constexpr uint32_t attendanceText = 10000395, noBoardText = 91460005;
    const UiBox boards =
        row("AttendanceItemPosParent", times(2, part("Position{0}").as("Boards"), 1)).gap(12).centered();
    return page(title(attendanceText), "CloseButton",
                {scrollingTabs("ToggleTabs"),
                 stack({boards, heading("NoBoardLabel", noBoardText).centered().tint(theme::dim)}).fill()});
}

SCREEN(AttendancePanel, "Popup/Attendance/AttendancePanel")
HINTS(AttendancePanel, attendancePage())

void AttendancePanel::Init() {
    onClick(CloseButton, eUISoundCommon::Close, bind<&AttendancePanel::Close>(this));
}

void AttendancePanel::LateInit() {
    UIPage::LateInit();
    AttendanceList = UIAttendanceHelper::GetAllAttendanceInfo();
    std::vector<std::string> names;
    // Tab names keep the order of AttendanceList, since ShowTab uses the tab's number as an index
    // into it. No group may be empty.
    for (const auto& boards : AttendanceList) names.push_back(GetLocale(boards.front()->CategoryName));
    // With no groups there is no tab to choose, so the empty state is shown directly: index 0 is
    // out of range, both places are hidden and the notice appears.
    if (names.empty()) ShowTab(0);
    ToggleTabs->InitDefault(names, bind<&AttendancePanel::ShowTab>(this));
    ToggleTabs->SetReddotObject(ERedDotPoints::HUD_MENU_ATTENDANCE_TAB);
}

void AttendancePanel::ShowTab(int32_t tab) {
    using namespace UIAttendanceHelper;
    AttendanceBoards shown;
    // A negative tab turns into a huge size_t and fails this test too.
    if (size_t(tab) < AttendanceList.size()) shown = shownBoards(AttendanceList[size_t(tab)]);
    for (size_t i = 0; i < Boards.size(); ++i) {
        Boards[i]->object()->setActive(i < shown.size());
        if (i < shown.size()) Boards[i]->InitItem(shown[i]);
    }
    AttendanceItemPosParent->reposition();
    NoBoardLabel->object()->setActive(shown.empty());
}

}  // namespace halvard
