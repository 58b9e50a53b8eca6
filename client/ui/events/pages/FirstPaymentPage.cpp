/*
 * Shows a row of day tabs with the rewards of the chosen day, and claims them from the server.
 * Begin loads the days of the event's attendance group and gives their numbers to the tabs. A tap
 * on a tab sets day_ and runs UpdateInfo, which redraws the icons, the tab locks and the button
 * from state read anew. The button claims directly when the board has a record; otherwise it opens
 * the board and claims once the reply says it is open. A successful claim redraws the page and
 * updates the red dot.
 */
#include "client/ui/events/pages/FirstPaymentPage.h"

#include "client/data/EventLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/AttendanceLowData.h"
#include "client/data/tables/EventLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/events/UIAttendanceHelper.h"
#include "client/game/rules/events/UIEventHelper.h"
#include "client/game/rules/reddot/EventRedDotMgr.h"
#include "client/services/Toasts.h"
#include "client/ui/events/pages/EventDayTab.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox firstPaymentPage() {
    using namespace hint;
    const auto face = [](std::string_view name, std::string_view look) {
        return stack(name).look(look).touchable().over();
    };
    // Both faces and the label share one place of button size, so exactly one face may be active
    // at a time.
    const UiBox reward =
        stack({face("RewardLockButton", theme::plainFace), face("RewardGetButton", theme::mainFace),
               label("RewardButtonLabel").centered()})
            .size(theme::buttonSize.x, theme::buttonSize.y);
    return eventPage(aboutEvent({shopButton()}),
                     column({heading("TitleLabel"),
                             scroll("DayView", {part("DayTab")}).sideways().height(theme::tabSize.y),
                             well({list<UIItemIcon>("EventRewardSlotItemList", 4, Pivot::Center, 3)}).fill(),
                             row({reward}).centered()})
                         .fill());
}

SCREEN(EventPopupObject2, "Popup/Event/EventPopupObject2")
HINTS(EventPopupObject2, firstPaymentPage())

void EventPopupObject2::onWake() {
    EventPopupObjectBase::onWake();
    onClick(RewardGetButton, eUISoundCommon::Confirm, bind<&EventPopupObject2::OnGetRewardButton>(this));
}

void EventPopupObject2::Begin() {
    TitleLabel->setText(UIEventHelper::eventText(_EventInfo->EventTitle));
    const auto board = LowDataMgr::GetAttendanceInfo(_EventInfo->EventAttendance);
    days_.clear();
    std::vector<uint32_t> numbers;
    // An event whose attendance row is missing asks for the list of group 0.
    for (const auto day : LowDataMgr::GetAttendanceGroupList(board ? board->AttendanceGroup : 0)) {
        // days_ and numbers grow in step, so tab i stands for days_[i], whatever day number it
        // carries.
        days_.push_back(day);
        numbers.push_back(day->AttendanceDay);
    }
    day_ = 0;
    DayTab->ShowDays(numbers, bind<&EventPopupObject2::TabClickEvent>(this));
}

void EventPopupObject2::TabClickEvent(int32_t tab) {
    // The value is used as a position in days_, not as an AttendanceDay.
    day_ = size_t(tab);
    UpdateInfo();
}

void EventPopupObject2::UpdateInfo() {
    std::vector<UIItemIcon::Data> rewards;
    // An index past the end, as with an event without days, passes a null day instead of reading
    // outside the vector.
    for (const auto thing : firstPaymentRewards(day_ < days_.size() ? days_[day_] : nullptr))
        rewards.push_back({.Tid = thing->ItemID,
                           .Count = thing->ItemCount,
                           .Tabletype = thing->TableType,
                           .IsShowCount = thing->ItemCount > 1});
    showIcons(EventRewardSlotItemList, rewards);

    const FirstPaymentDays state(_EventInfo->EventAttendance);
    // Days before the claimed count are free of the lock: with claimed at 2 and five days, tabs 0
    // and 1 get false and tabs 2 to 4 get true.
    for (size_t i = 0; i < days_.size(); ++i) DayTab->ShowLock(i, i >= state.claimed);
    // Rewards are tested first, so days_[day_] is read only for a day that has some; without any,
    // the button is locked.
    OnSettingRewardButton(rewards.empty() ? eRewardConfirmType::Lock
                                          : state.stateOf(days_[day_]->AttendanceDay));
}

void EventPopupObject2::OnSettingRewardButton(eRewardConfirmType state) {
    using enum eRewardConfirmType;
    constexpr uint32_t received = 10000282, receive = 10000284;
    // Complete shares the lock face with Lock. They differ in the label: Complete has its own text
    // in the plain colour, while Lock keeps the usual text and dims it.
    RewardGetButton->setActive(state == Get);
    RewardLockButton->setActive(state != Get);
    RewardButtonLabel->setText(GetLocale(state == Complete ? received : receive));
    RewardButtonLabel->color = state == Lock ? theme::dim : theme::plain;
}

// The first claim opens the board of the days.
void EventPopupObject2::OnGetRewardButton() {
    const uint32_t board = _EventInfo->EventAttendance;
    if (FirstPaymentDays(board).record) return Claim();
    // The claim has to wait for this reply. If the board did not open, nothing is sent and the
    // page stays as it was.
    UIEventHelper::Server_EventFirstPaymentReward(board, bind(this, [this](bool isOpen) {
                                                      if (isOpen) Claim();
                                                  }));
}

void EventPopupObject2::Claim() {
    constexpr uint32_t received = 10000282;
    // The request carries the board alone and not day_, so the tab in view does not tell the
    // server which day is meant.
    UIAttendanceHelper::ServerAccountAttendacne(
        _EventInfo->EventAttendance, bind(this, [this](bool isReceived) {
            if (!isReceived) return;
            tellPlayer(received);
            UpdateInfo();
            EventRedDotMgr::instance().NormalEventLogic.OnClickPanelTab(_EventInfo->TID);
        }));
}

}  // namespace halvard
