/*
 * Fills a popup grid with one AttendanceItem per day of a board. Opened turns the rows it gets
 * into pairs of reward and claimed flag, and paging calls back for a cell to draw such a pair. The
 * last row is drawn as the final reward.
 */
#include "client/ui/events/attendance/AttendanceInfomationPanel.h"

#include "client/data/tables/AttendanceLowData.h"
#include "client/net/protocol/events.h"
#include "client/ui/events/attendance/AttendanceItem.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"

namespace halvard {

// Cells are 92 wide, so eight take 736 of the panel's 860.
static constexpr int kDaysOfLine = 8;

SCREEN(AttendanceInfomationPanel, "Popup/Attendance/AttendanceInfomationPanel")
HINTS(AttendanceInfomationPanel,
      popup({860, 610},
            {header(title(91460001), "CloseButton"),
             paging<AttendanceItem>("ScrollViewPanel", "RewardGrid", kDaysOfLine).fill()},
            "CloseButton2"))

void AttendanceInfomationPanel::Init() {
    IsNotOpenSleepPanel = true;
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&AttendanceInfomationPanel::Close>(this));
}

void AttendanceInfomationPanel::Opened(const Arguments& asked) {
    struct Day {
        Row<AttendanceLowData::AttendanceGroupInfo> reward;
        bool isClaimed;
    };
    // Without a record nothing counts as claimed. With a count of 3, places 0 to 2 are marked and
    // place 3 is not.
    const uint32_t claimed = asked.record ? uint32_t(asked.record->attendance_cnt) : 0;
    std::vector<Day> days;
    for (const auto day : asked.days) days.push_back({day, days.size() < claimed});
    // Takes the last row by value, so it needs nothing of asked after Opened returns. There must
    // be at least one day.
    const auto show = [last = asked.days.back()](AttendanceItem& item, const Day& day) {
        const auto init =
            day.reward == last ? &AttendanceItem::InitFinalItem : &AttendanceItem::InitNormalItem;
        (item.*init)(day.reward, day.isClaimed, false);
    };
    UIPaging::Create<AttendanceItem>(ScrollViewPanel, RewardGrid)->Show(days, show);
}

}  // namespace halvard
