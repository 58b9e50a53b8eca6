/*
 * Shows an event that runs over several days, with a tab and a list of quests for each day. Begin
 * collects the rows of the event's group, UpdateInfo refreshes locks and the last reward, and
 * ShowDay passes the steps of the selected day to the base page. The last reward has no button: it
 * is requested when the page begins and again after claims.
 */
#include "client/ui/events/pages/DayQuestPage.h"

#include "client/base/Logger.h"
#include "client/data/EventLookups.h"
#include "client/data/tables/EventLowData.h"
#include "client/game/requests/EventRequests.h"
#include "client/game/requests/QuestRequests.h"
#include "client/game/rules/events/EventDays.h"
#include "client/game/store/EventStore.h"
#include "client/ui/events/pages/EventDayTab.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Scroll.h"

namespace halvard {

constexpr uint32_t lastRewardText = 91480014;

static UiBox dayQuestPage() {
    using namespace hint;
    const UiBox lastReward =
        row({caption(lastRewardText).tint(theme::gold),
             stack({part("UIItemIcon").scaled(0.8f),
                    stack("ClearGroup", {icon("Tick", theme::tick, 44).at(Pivot::Center)}).over()})})
            .pad(16, 6)
            .look(theme::raised);
    return eventPage(
        aboutEvent({lastReward}),
        column({scroll("DayView", {part("DayTab")}).sideways().height(theme::tabSize.y), stepList()}).fill());
}

SCREEN(EventPopupObject3, "Popup/Event/EventPopupObject3")
HINTS(EventPopupObject3, dayQuestPage(), absent({"Button_Shop"}))

void EventPopupObject3::Begin() {
    EventStepPage::Begin();
    // The list and the tabs are filled side by side, so tab i stands for list[i]. It must be
    // complete before ShowDays, whose callback indexes it.
    list.clear();
    std::vector<uint32_t> days;
    for (const auto day : LowDataMgr::GetEventInfoByGroup(_EventInfo->EventGroup)) {
        list.push_back(day);
        days.push_back(day->EventDayOrder);
    }
    LastSelectIndex = 0;
    DayTab->ShowDays(days, bind<&EventPopupObject3::TabButtonClk>(this));
    GetFinanReward();
}

void EventPopupObject3::UpdateInfo() {
    const int openDays = openEventDays(_EventInfo);
    // With 3 days open, the tab of day 4 is locked. As this also runs on time updates, a padlock
    // can go while the page is open.
    for (size_t i = 0; i < list.size(); ++i) DayTab->ShowLock(i, list[i]->EventDayOrder > openDays);
    showReward(UIItemIcon, list.back()->EventQuestEndReward, list.back()->EventQuestEndRewardValue);
    ClearGroup->setActive(areEventQuestsDone(_EventInfo->EventGroup));
    ShowDay();
}

void EventPopupObject3::TabButtonClk(int32_t tab) {
    // A locked day is refused by putting the tabs back on the last valid choice; LastSelectIndex
    // stays unchanged.
    if (list[size_t(tab)]->EventDayOrder > openEventDays(_EventInfo))
        return DayTab->UIActiveTab(LastSelectIndex);
    LastSelectIndex = tab;
    ShowDay();
}

void EventPopupObject3::ShowDay() {
    const auto day = list[size_t(LastSelectIndex)];
    // A quest without its row is only logged, and the day is shown all the same.
    for (uint32_t quest : day->EventQuest.ids())
        if (const std::string fault = missingQuestRow(quest); !fault.empty()) Logger::Error(fault);
    ShowSteps(eventSteps(*day));
}

void EventPopupObject3::Claim(uint32_t step, Action<bool> done) {
    MClient::QuestComplete(step, 0, 0, done);
}

// It belongs to the last day, and comes by itself.
void EventPopupObject3::GetFinanReward() {
    const uint32_t last = list.back()->TID;
    // Asks nothing while a request is out, once the last row counts as ended, or while quests of
    // the group remain undone.
    if (isFinalRewardAsked_ || EventStore::instance()->EndEventCheck(last) ||
        !areEventQuestsDone(_EventInfo->EventGroup))
        return;
    isFinalRewardAsked_ = true;
    // Cleared on any answer, so a refused request can be made again at the next occasion.
    MClient::EventGetFinalReward(last, bind(this, [this](bool) { isFinalRewardAsked_ = false; }));
}

}  // namespace halvard
