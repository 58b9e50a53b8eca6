/*
 * Works out which event groups, offers and the phone event carry a badge, and fires
 * LiveEventsUpdate when views must read them again. Each logic object holds its ids in lit_, which
 * Show replaces as a whole. At login the listeners are set up and Refresh records the level and
 * the open groups that later looks compare with. Quest changes and level-ups then request a Look,
 * which runs from a posted callback, and a level-up also schedules a delayed call that lights
 * newly unlocked events.
 */
#include "client/game/rules/reddot/EventRedDotMgr.h"

#include <algorithm>

#include "client/base/EventListner.h"
#include "client/data/EventLookups.h"
#include "client/data/QuestLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/AttendanceLowData.h"
#include "client/data/tables/EventLowData.h"
#include "client/data/tables/PopUpProductLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/events/LiveEvents.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/events/CustomEventMgr.h"
#include "client/game/rules/events/EventDays.h"
#include "client/game/rules/events/EventSteps.h"
#include "client/game/rules/events/UIAttendanceHelper.h"
#include "client/game/rules/events/UIEventHelper.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/TimeEvents.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/events.h"
#include "client/net/protocol/quests.h"
#include "engine/objects/Engine.h"

namespace halvard {
namespace {

using CustomEventMgr::eEventType;
using CustomEventMgr::EventRow;

bool isDayWaiting(EventRow event) {
    const auto board = LowDataMgr::GetAttendanceInfo(event->EventAttendance);
    if (!board || !UIEventHelper::isBuyFirstCashItem()) return false;
    // Board, character and Active state must all fit in one and the same record.
    return std::ranges::any_of(EventStore::instance()->WorldAttendanceInfos, [&](const auto& record) {
        return record->attendance_id == board->TID &&
               record->unit_gsn == NetData::instance()->MainUserInfo->Cuid &&
               UIAttendanceHelper::GetAttendanceGetType(record, *board) ==
                   UIAttendanceHelper::eAttendanceGetType::Active;
    });
}

bool isGetRewardPossible(EventRow event) {
    // First payment and store review have conditions of their own and return before the steps are
    // looked at.
    if (eEventType(event->EventType) == eEventType::FirstPayment) return isDayWaiting(event);
    if (eEventType(event->EventType) == eEventType::StoreReview)
        return UIEventHelper::IsGetAppStoreReviewReward_ViewLinkComplete() &&
               !EventStore::instance()->EndEventCheck(event->TID);
    return std::ranges::any_of(eventSteps(*event), &EventStep::isReady);
}

// Quests may be done before the day on which their rewards can be claimed.
bool isDayOpen(EventRow day) {
    const auto type = eEventType(day->EventType);
    // With 3 open days, the row of day 3 passes and that of day 4 waits; event types other than
    // these two always pass. front() needs a group with at least one row, and the caller takes day
    // from such a list.
    return (type != eEventType::ComebackQuests && type != eEventType::Quests) ||
           day->EventDayOrder <= openEventDays(LowDataMgr::GetEventInfoByGroup(day->EventGroup).front());
}

bool isRewardWaiting(uint32_t group) {
    // One ready row on an open day is enough to light the whole group.
    return std::ranges::any_of(LowDataMgr::GetEventInfoByGroup(group),
                               [](EventRow row) { return isDayOpen(row) && isGetRewardPossible(row); });
}

std::set<uint32_t> possibleGroups() {
    std::set<uint32_t> groups;
    for (const auto event : CustomEventMgr::GetPossibleEventLowDataList()) groups.insert(event->EventGroup);
    return groups;
}

std::set<uint32_t> questsOfEvents() {
    std::set<uint32_t> groups;
    // Walks the full event table, not just the open events, so the result also covers events that
    // open after login.
    for (const auto event : EventLowData::EventInfoList)
        for (uint32_t tid : event->EventQuest.ids())
            if (const auto quest = LowDataMgr::GetQuestInfo(tid)) groups.insert(quest->QuestGroup);
    return groups;
}

}  // namespace

void EventRedDot::Show(std::set<uint32_t> lit) {
    // An equal set fires nothing, so callers may pass their result without checking for a change.
    if (lit == lit_) return;
    // Stored before the event fires, because listeners read isLit while handling it.
    lit_ = std::move(lit);
    fire(LiveEventsUpdate);
}

void EventRedDot::PutOut(uint32_t id) {
    // Erase from a copy: changing lit_ itself would leave Show with two equal sets, and no update
    // would fire.
    auto lit = lit_;
    lit.erase(id);
    Show(std::move(lit));
}

// Events

void EventRedDot_NormalEvent::CharacterLogin() {
    static constexpr const char* timer = "RedDotLevelUpCallEvent";
    static constexpr double delay = 3;  // seconds: the new level is celebrated first
    // The quest groups are collected once per login and kept in the closure. Records that are no
    // quest are ignored.
    const auto questChanged = [groups = questsOfEvents()](const Rec<Message>& record) {
        const auto quest = messageAs<QuestNormalInfo>(record);
        if (quest && groups.contains(quest->quest_group))
            EventRedDotMgr::instance().NormalEventLogic.LookAgain();
    };
    const auto announceLevel = [] {
        EventRedDotMgr::instance().NormalEventLogic.LookAgain();
        // level_ keeps its old value until this fires, so further levels gained during the delay
        // fall into the same range.
        UIMgr::AddTimeEvent(timer, UILogic::serverTime() + TimeSpan::fromSeconds(delay),
                            [] { EventRedDotMgr::instance().NormalEventLogic.RedDotLevelUpCallEvent(); });
    };
    // Drops the listeners of an earlier login, which would otherwise run twice.
    listeners_.RemoveAll();
    listeners_.Add(QuestUpdateAndAddEvent, questChanged);
    listeners_.Add(LevelUpUpdate, announceLevel);
}

void EventRedDot_NormalEvent::Refresh() {
    level_ = UILogic::CharacterLv();
    const auto open = possibleGroups();
    // Passing the same set twice lights every open group, whether or not a reward waits.
    ShowEvents(open, open);
}

// Their button on the HUD follows the list, also if no badge changes.
void EventRedDot_NormalEvent::ShowEvents(std::set<uint32_t> open, std::set<uint32_t> lit) {
    // Both comparisons must come before the moves below, which overwrite open_ and lit_.
    const bool isListChanged = open != open_, areBadgesChanged = lit != lit_;
    open_ = std::move(open);
    Show(std::move(lit));
    // Show has already fired if the badges differ, so one call fires at most one update here.
    if (isListChanged && !areBadgesChanged) fire(LiveEventsUpdate);
}

// Quests change in bursts.
void EventRedDot_NormalEvent::LookAgain() {
    // Only the first request posts a callback; the rest are dropped until Look clears the flag.
    if (std::exchange(isLookDue_, true)) return;
    engine().post([] { EventRedDotMgr::instance().NormalEventLogic.Look(); });
}

void EventRedDot_NormalEvent::Look() {
    // Cleared first, so that a request made by a listener during this look posts a new one instead
    // of getting lost.
    isLookDue_ = false;
    const auto open = possibleGroups();
    std::set<uint32_t> lit;
    for (uint32_t group : open)
        if (isLit(group) || isRewardWaiting(group)) lit.insert(group);
    ShowEvents(open, std::move(lit));
}

void EventRedDot_NormalEvent::OnClickPanelTab(uint32_t event) {
    const auto row = LowDataMgr::GetEventInfo(event);
    // Badges are kept by group, so the clicked row is first turned into its group. A waiting
    // reward keeps the badge lit despite the click.
    if (row && !isRewardWaiting(row->EventGroup)) PutOut(row->EventGroup);
}

void EventRedDot_NormalEvent::RedDotLevelUpCallEvent() {
    const uint32_t level = UILogic::CharacterLv();
    auto lit = lit_;
    for (const auto event : CustomEventMgr::GetPossibleEventLowDataList())
        if (event->EventActiveLevel > level_ && event->EventActiveLevel <= level)
            lit.insert(event->EventGroup);
    // Moves the lower bound up, so the next call does not light these events again.
    level_ = level;
    Show(std::move(lit));
}

// Offers

void EventRedDot_ProductEvent::Refresh() {
    std::set<uint32_t> lit;
    for (const auto offer : CustomEventMgr::GetOpenProducePopup()) {
        const auto product = LowDataMgr::GetShopInfoInfo(offer->Prouduct);
        // A limit of 0 means unlimited. With a limit of 3, two purchases leave the offer lit and
        // three do not; an offer without a product row stays dark.
        if (product && (product->BuyLimitCount == 0 ||
                        ShopStore::instance()->GetShopBuyLimitCnt(product->TID) < product->BuyLimitCount))
            lit.insert(offer->TID);
    }
    Show(std::move(lit));
}

void EventRedDot_ProductEvent::OnAddEvent(uint32_t offer) {
    // Bypasses Show, which would stay silent if the offer were already lit.
    lit_.insert(offer);
    fire(LiveEventsUpdate);  // also for its time
}

void EventRedDot_ProductEvent::OnSaleEnd() {
    // Only narrows the lit offers to those still open; an offer the player has already looked at
    // is not lit again.
    std::set<uint32_t> lit;
    for (const auto offer : CustomEventMgr::GetOpenProducePopup())
        if (isLit(offer->TID)) lit.insert(offer->TID);
    Show(std::move(lit));
}

void EventRedDot_PhoneEvent::Refresh() {
    std::set<uint32_t> lit;
    // There is a single badge here, so the event type serves as its id.
    if (UIEventHelper::isOpenPhoneEventPopup()) lit.insert(uint32_t(eEventType::PhoneNumber));
    Show(std::move(lit));
}

void EventRedDotMgr::CharacterLogin() {
    NormalEventLogic.CharacterLogin();
    Refresh();
}

void EventRedDotMgr::Refresh() {
    NormalEventLogic.Refresh();
    ProductEventLogic.Refresh();
    PhoneEventLogic.Refresh();
}

}  // namespace halvard
