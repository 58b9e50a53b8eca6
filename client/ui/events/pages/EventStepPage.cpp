/*
 * Gives event pages a list of steps and one button that claims every finished one. A derived page
 * passes its steps to ShowSteps; GetAll picks the ready ones and starts ClaimAll, which sends them
 * one by one through the page's own Claim. Quest and time events call UpdateInfo again, so the
 * list can be replaced at any moment, even between two claims.
 */
#include "client/ui/events/pages/EventStepPage.h"

#include "client/base/EventListner.h"
#include "client/data/tables/EventLowData.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/rules/reddot/EventRedDotMgr.h"
#include "client/game/rules/time/TimeMgr.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(EventQuestSlot)
HINTS(EventQuestSlot,
      row({part("UIItemIcon").scaled(0.7f),
           column({label("TitleLabel"), row({gauge("QuestGauge"), note("CountLabel").right().width(110)})})
               .fill(),
           icon("Clear", theme::tick, 36)})
          .pad(10, 6)
          .look(theme::raised)
          .width(430)
          .holding({stack("Effect_UI_Border_Line").look(theme::whiteFrame).tint(theme::dim).over()}))

UiBox stepList() {
    using namespace hint;
    constexpr uint32_t takeAll = 10000116;
    return column({scroll("ScrollView", {list<EventQuestSlot>("listEventQuestSlot", 1)}),
                   row({mainButton("AllGetButton", takeAll)}).centered().height(theme::buttonSize.y)})
        .fill();
}

// Item 0 means no reward and empties the icon, which matters when a slot is filled again.
void showReward(const Ref<UIItemIcon>& icon, uint32_t item, uint64_t count) {
    item ? icon->Init(item, count) : icon->ClearData();
}

void EventQuestSlot::Show(const EventStep& step) {
    TitleLabel->setText(step.title());
    QuestGauge->setValue(step.part());
    CountLabel->setText(formatText("{0}/{1}", step.count, step.goal));
    Clear->setActive(step.isReceived);
    // The border marks a step still to be received and gives way to the tick.
    Effect_UI_Border_Line->setActive(!step.isReceived);
    showReward(UIItemIcon, step.reward.ItemTid, step.reward.ItemCount);
}

void EventStepPage::onWake() {
    EventPopupObjectBase::onWake();
    onClick(AllGetButton, eUISoundCommon::Confirm, bind<&EventStepPage::GetAll>(this));
    onEvent<&EventStepPage::UpdateInfo>(this, QuestUpdateEvent, UpdateTimeEvent);
}

void EventStepPage::Begin() {
    // A newly chosen event starts at the top of its list, whereas a refresh through UpdateInfo
    // leaves the scroll position alone.
    ScrollView->resetPosition();
}

void EventStepPage::ShowSteps(std::vector<EventStep> steps) {
    steps_ = std::move(steps);
    listEventQuestSlot->Show(steps_, &EventQuestSlot::Show);
}

void EventStepPage::GetAll() {
    constexpr uint32_t nothingReady = 10005832;
    // Ids are copied out because steps_ may be replaced while the claims are running.
    std::vector<uint32_t> ready;
    for (const EventStep& step : steps_)
        if (step.isReady) ready.push_back(step.id);
    if (ready.empty()) return refuseWith(nothingReady);
    start(ClaimAll(std::move(ready)));
}

// It ends with its page, and what is left can be claimed the next time.
Routine EventStepPage::ClaimAll(std::vector<uint32_t> ready) {
    constexpr uint32_t received = 10005833;
    constexpr float pause = 0.5f;
    bool isAnyReceived = false;
    {
        // Lives until the end of this block, so the waiting sign is gone before the page is
        // refreshed and the player is told.
        const UIMgr::ShownIndicator indicator;
        for (uint32_t step : ready) {
            const Reply<bool> isReceived;
            Claim(step, isReceived);
            // Waits for the answer before the next step is sent. One success is enough for the
            // message, and a refusal does not stop the remaining claims.
            isAnyReceived |= co_await answerOf(isReceived);
            // Also follows the last claim, so three steps take at least 1.5 s.
            co_await seconds(pause);
        }
    }
    UpdateInfo();
    if (isAnyReceived) tellPlayer(received);
    EventRedDotMgr::instance().NormalEventLogic.OnClickPanelTab(_EventInfo->TID);
    // Runs even if every claim was refused, so an override must check for itself what is due.
    OnClaimed();
}

}  // namespace halvard
