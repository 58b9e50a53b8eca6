/*
 * Gives a reward for a visit to the store page. VisitStore opens the address and, in its callback,
 * notes the visit, which is what makes the reward ready. TakeReward checks the same two conditions
 * that the button's look is drawn from, then asks the server. Both paths end in
 * OnRefreshDynamicUI, so the button follows the new state without a rebuild of the icons.
 */
#include "client/ui/events/pages/StoreReviewPage.h"

#include "client/data/ConfigLookups.h"
#include "client/data/tables/EventLowData.h"
#include "client/game/rules/events/UIEventHelper.h"
#include "client/game/rules/reddot/EventRedDotMgr.h"
#include "client/game/store/EventStore.h"
#include "client/game/web/OutsidePages.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

constexpr uint32_t takeReward = 91250023, toStore = 91480011;

// The look of the button tells whether the reward can be taken.
static UiBox takeButton() {
    using namespace hint;
    // The faces take no taps themselves. The button around them does, so a tap still reaches
    // TakeReward while the lock face shows.
    const auto face = [](std::string_view name, std::string_view look) {
        return stack(name).look(look).over();
    };
    return stack("Button_GetAllReward",
                 {face("Button_Lock_SpriteObj", theme::plainFace),
                  face("Button_Get_SpriteObj", theme::mainFace), caption(takeReward).centered()})
        .size(theme::buttonSize.x, theme::buttonSize.y)
        .touchable();
}

SCREEN(EventPopupObject6, "Popup/Event/EventPopupObject6")
HINTS(
    EventPopupObject6,
    column(
        {texture("EventBgTexture").size(520, 260), label("DateLabel").centered().tint(theme::gold),
         paragraph("CautionLabel").lines(2).font(theme::usualFont),
         list<UIItemIcon>("EventRewardSlotItemList", 6, Pivot::Top),
         row({mainButton("Button_StoreLink", toStore), takeButton()}).centered().height(theme::buttonSize.y)})
        .centered(),
    absent({"Button_Shop"}))

void EventPopupObject6::onWake() {
    EventPopupObjectBase::onWake();
    onClick(Button_GetAllReward, eUISoundCommon::Confirm, bind<&EventPopupObject6::TakeReward>(this));
    onClick(Button_StoreLink, eUISoundCommon::Confirm, bind<&EventPopupObject6::VisitStore>(this));
}

void EventPopupObject6::UpdateInfo() {
    showIcons(EventRewardSlotItemList, eventRewardIcons(*_EventInfo));
    // The icons come from the event's row, while the button depends on what the player has done,
    // so it has a refresh of its own.
    OnRefreshDynamicUI();
}

void EventPopupObject6::OnRefreshDynamicUI() {
    // Ready means that the visit is noted and EndEventCheck does not hold for this event. Either
    // one failing shows the lock face.
    const bool isReady = UIEventHelper::IsGetAppStoreReviewReward_ViewLinkComplete() &&
                         !EventStore::instance()->EndEventCheck(_EventInfo->TID);
    Button_Get_SpriteObj->setActive(isReady);
    Button_Lock_SpriteObj->setActive(!isReady);
}

void EventPopupObject6::TakeReward() {
    constexpr uint32_t taken = 10008998, received = 10005833;
    // A tap before the visit does nothing. This test comes first, so the toast of the next line
    // needs a noted visit.
    if (!UIEventHelper::IsGetAppStoreReviewReward_ViewLinkComplete()) return;
    if (EventStore::instance()->EndEventCheck(_EventInfo->TID)) return refuseWith(taken);
    UIEventHelper::Server_GetAppStoreReviewReward(bind(this, [this](bool isReceived) {
        if (!isReceived) return;
        refuseWith(received);
        // This runs only after a successful reply; a failed one leaves the button as it was, so
        // the player can tap again.
        OnRefreshDynamicUI();
    }));
}

void EventPopupObject6::VisitStore() {
    constexpr uint32_t addressRow = 50000004;
    // A value of 0 means there is no page to open, and the tap then does nothing and notes no
    // visit.
    if (LowDataMgr::GetConfigValue(addressRow) == 0) return;
    // The row's number is passed on, not the value read above.
    UILogic::ShowOpenURL(addressRow, bind(this, [this] {
                             // The visit must be noted before the two calls below: the refresh
                             // reads it to choose the face, and the red dot is looked at again
                             // after it.
                             UIEventHelper::GetAppStoreReviewReward_ViewLinkComplete();
                             OnRefreshDynamicUI();
                             EventRedDotMgr::instance().NormalEventLogic.LookAgain();
                         }));
}

}  // namespace halvard
