#include "client/ui/events/attendance/AttendanceInfomationPanel.h"

#include "client/data/tables/AttendanceLowData.h"
#include "client/net/protocol/events.h"
#include "client/ui/events/attendance/AttendanceItem.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"

namespace halvard {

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
    days_ = asked.days;
    claimedDays_ = asked.record ? uint32_t(asked.record->attendance_cnt) : 0;
    UIPaging::CreatePaging(
        ScrollViewPanel, RewardGrid, "AttendanceItem",
        {.CreateObjCnt = days_.size(), .MaxItemCnt = days_.size(), .CallBackCnt = kDaysOfLine},
        bind<&AttendanceInfomationPanel::ShowDay>(this));
}

void AttendanceInfomationPanel::ShowDay(size_t index, const Ref<SceneObject>& cell) {
    const auto item = cell->get<AttendanceItem>();
    const auto show =
        index + 1 == days_.size() ? &AttendanceItem::InitFinalItem : &AttendanceItem::InitNormalItem;
    ((*item).*show)(days_[index], index < claimedDays_, false);
}

}  // namespace halvard
