/*
 * Declares a page that keeps the days of an attendance board and the position of the one in view,
 * which the tab callback sets and the drawing reads.
 */
#pragma once

#include "client/game/rules/events/FirstPayment.h"
#include "client/ui/events/pages/EventPopupObjectBase.h"

namespace halvard {

class EventDayTab;
class UISimpleList;

// A reward for each of some days, for whoever has paid once.
class EventPopupObject2 : public EventPopupObjectBase {
public:
    Ref<Label> TitleLabel, RewardButtonLabel;
    Ref<EventDayTab> DayTab;
    Ref<UISimpleList> EventRewardSlotItemList;
    // OnSettingRewardButton keeps exactly one of these two active.
    Ref<SceneObject> RewardGetButton, RewardLockButton;
    FIELDS(EventPopupObject2, TitleLabel, RewardButtonLabel, DayTab, EventRewardSlotItemList, RewardGetButton,
           RewardLockButton)

    void onWake() override;

protected:
    void Begin() override;
    void UpdateInfo() override;

private:
    void TabClickEvent(int32_t tab);
    void OnSettingRewardButton(eRewardConfirmType state);
    void OnGetRewardButton();
    void Claim();

    // Filled by Begin in the order of the tabs; day_ is a position in it and may lie outside when
    // it is empty.
    std::vector<Row<AttendanceLowData::AttendanceGroupInfo>> days_;
    size_t day_ = 0;  // that which shows
};

}  // namespace halvard
