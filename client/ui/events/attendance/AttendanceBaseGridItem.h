#pragma once

// An attendance board: what each claim brings, a strip of its days, the final reward, and one button for what
// can be done with it now.

#include "client/data/Sheet.h"
#include "client/game/rules/events/UIAttendanceHelper.h"
#include "client/net/protocol/forward/events.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class AttendanceItem;
class Grid;
class Label;
class RedDotObject_Code;
class ScrollView;
class UIMoneyIcon;
class UIPaging;

class AttendanceBaseGridItem : public Component {
public:
    Ref<Label> AttendanceTextLabel, InfomationLabel, RemainLabel;
    Ref<SceneObject> RewardGetButton, BuyRewardButton, CompleteButton, ShopButton, RewardInformationButton,
        DetailButton;
    Ref<halvard::UIMoneyIcon> UIMoneyIcon;
    Ref<AttendanceItem> RoundRewardItem, FinalRewardItem;
    Ref<ScrollView> ScrollViewPanel;
    Ref<Grid> DailyItemGrid;
    Ref<RedDotObject_Code> RedDotPaging;
    FIELDS(AttendanceBaseGridItem, AttendanceTextLabel, InfomationLabel, RemainLabel, RewardGetButton,
           BuyRewardButton, CompleteButton, ShopButton, RewardInformationButton, DetailButton, UIMoneyIcon,
           RoundRewardItem, FinalRewardItem, ScrollViewPanel, DailyItemGrid, RedDotPaging)

    void InitItem(Row<AttendanceLowData::AttendanceInfo> board);

    void onWake() override;

private:
    using enum UIAttendanceHelper::eAttendanceGetType;

    void RefreshItem(bool isShowingEffect);
    void AttendanceButtonSetting();
    void OnHour();
    void ShowDay(size_t index, const Ref<SceneObject>& cell);
    void ShowDays(bool isShowingEffect);
    void MoveToDay(uint32_t day);
    Routine PresentClaim();

    void Claim();
    void AskToBuy();
    void EnterShopPanel();
    void ShowAllDays();
    void ShowDetails();
    Action<bool> refreshAfter(uint32_t toast, bool isShowingEffect);

    UIAttendanceHelper::eAttendanceGetType state() const;  // None without days
    uint32_t claimedDays() const;

    Row<AttendanceLowData::AttendanceInfo> board_;
    Rows<AttendanceLowData::AttendanceGroupInfo> days_;  // the last one is the final reward
    Rec<WorldAttendanceInfo> record_;                    // none before the first claim
    Ref<UIPaging> strip_;
    uint32_t markedDays_ = 0;  // as shown: a claim is marked some time after it
    size_t newDay_ = 0;        // from 1; 0 for none
    bool isStamping_ = false;
    RoutineHandle presentation_;
};

}  // namespace halvard
