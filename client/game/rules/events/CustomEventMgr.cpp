/*
 * Decides which events are on for this character, and which offers open and stay on sale. Events
 * go through forPossibleEvents, which asks isPossible about the first row of each group; the list
 * and the HUD check share it. For offers, ProducePopupActive sends a request for those that are
 * due, while GetOpenProducePopup reads what the EventStore holds as opened. The store thus links
 * the two, and saleEnd counts from the opening time kept there.
 */
#include "client/game/rules/events/CustomEventMgr.h"

#include <algorithm>

#include "client/data/EventLookups.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/AttendanceLowData.h"
#include "client/data/tables/EventLowData.h"
#include "client/data/tables/PopUpProductLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/requests/EventRequests.h"
#include "client/game/rules/events/EventSteps.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/MyAccount.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/events.h"
#include "client/net/protocol/quests.h"
#include "client/net/protocol/shop.h"

namespace halvard {
namespace {

using CustomEventMgr::eEventType;
using CustomEventMgr::EventRow;
using CustomEventMgr::OfferRow;

bool isFinished(EventRow row) {
    return EventStore::instance()->EndEventCheck(row->TID);
}

// A group is finished when the last of its rows is, though one row alone stands for it in
// forPossibleEvents.
bool isGroupFinished(EventRow event) {
    return std::ranges::all_of(LowDataMgr::GetEventInfoByGroup(event->EventGroup), isFinished);
}

// The first record to which the limit applies decides; without one there is everything left to claim.
bool hasDaysLeft(EventRow event) {
    enum Limit { ByAccount = 1, ByServer, ByCharacter };
    const auto board = LowDataMgr::GetAttendanceInfo(event->EventAttendance);
    if (!board) return false;
    const uint64_t me = NetData::instance()->MainUserInfo->Cuid;
    const uint32_t home = UILogic::GetMyAccountUnitChannelID();
    for (const auto& record : EventStore::instance()->WorldAttendanceInfos) {
        const uint8_t limit = event->EventUseLimitType;
        // By account, any record of this board decides; by server, one from the home server; by
        // character, one of this character. With any other limit no record decides.
        const bool decides = limit == ByAccount || (limit == ByServer && record->server_id == home) ||
                             (limit == ByCharacter && record->unit_gsn == me);
        if (record->attendance_id == event->EventAttendance && decides)
            return record->unit_gsn == me && record->attendance_cnt < board->AttendanceCount;
    }
    return true;
}

// One quest with a record is enough, finished or not. A quest id without a table row ends the
// search with false if it comes before such a quest.
bool hasItsQuests(EventRow event) {
    if (isGroupFinished(event)) return false;
    for (uint32_t tid : event->EventQuest.strictIds()) {
        const auto quest = LowDataMgr::GetQuestInfo(tid);
        if (!quest) return false;
        if (eventQuestRecord(*quest)) return true;
    }
    return false;
}

bool hasQuestsLeft(EventRow event) {
    for (uint32_t tid : event->EventQuest.strictIds()) {
        const auto quest = LowDataMgr::GetQuestInfo(tid);
        if (!quest) return false;
        const auto record = eventQuestRecord(*quest);
        // Unlike in hasItsQuests, a quest without a record counts as still to do. The year 1970
        // stands for a date that was never set, here a quest not completed.
        if (!record || UILogic::IsDateYear1970(record->quest_complete_dt)) return true;
    }
    return false;
}

// The level and EventOpenType are checked before the type. A type without a case here is never on,
// so a new one needs its own.
bool isPossible(EventRow event, uint32_t level) {
    if (event->EventActiveLevel > level || event->EventOpenType == 0) return false;
    switch (eEventType(event->EventType)) {
        case eEventType::Picture:
            return true;
        case eEventType::FirstPayment:
            return hasDaysLeft(event);
        case eEventType::ComebackQuests:
            // The account must have a comeback date, and the quests must be there as well.
            return !UILogic::IsDateYear1970(*NetData::instance()->m_AccountInfo->comeback_dt) &&
                   hasItsQuests(event);
        case eEventType::Quests:
            return hasItsQuests(event);
        case eEventType::Levels:
            return hasQuestsLeft(event);
        case eEventType::Payments:
        case eEventType::StorePayments:
            return !isGroupFinished(event);
        case eEventType::StoreReview:
            return !isFinished(event);
        default:
            return false;
    }
}

// Calls back for each event that is on, until that returns false.
void forPossibleEvents(const auto& call) {
    const uint32_t level = UILogic::CharacterLv();
    for (const auto event : EventLowData::EventInfoList) {
        // Later rows of a group are passed over, even when the first is not possible, so a group
        // is reported once at most.
        const bool isFirst = LowDataMgr::GetEventInfoByGroup(event->EventGroup).front() == event;
        if (isFirst && isPossible(event, level) && !call(event)) return;
    }
}

bool isDue(OfferRow offer, CustomEventMgr::eProducePopupType occasion) {
    enum Check { Always, Entering, LevelUp, Both };
    const uint8_t check = offer->ActiveCheckType;
    if (offer->OpenType != 1) return false;
    // Always does not include a level-up: 0 and 1 are due on entering and after a payment, 2 on a
    // level-up, and 3 on all three occasions.
    return occasion == CustomEventMgr::eProducePopupType::LevelUp
               ? check == LevelUp || check == Both
               : check == Always || check == Entering || check == Both;
}

}  // namespace

std::vector<EventRow> CustomEventMgr::GetPossibleEventLowDataList() {
    std::vector<EventRow> events;
    forPossibleEvents([&](EventRow event) {
        events.push_back(event);
        return true;
    });
    return events;
}

bool CustomEventMgr::isPossibleNormalEvent() {
    bool isAny = false;
    // The lock on the content is checked here and not in GetPossibleEventLowDataList, which may
    // list events while this returns false.
    if (UILogic::IsContentsOpenLevel(eContentsType::NormalEvent))
        forPossibleEvents([&](EventRow) {
            isAny = true;
            // One event is enough, so the walk ends at the first.
            return false;
        });
    return isAny;
}

void CustomEventMgr::ProducePopupActive(eProducePopupType occasion) {
    const uint32_t level = UILogic::CharacterLv();
    for (const auto offer : PopUpProductLowData::PopUpProductInfoList)
        if (isDue(offer, occasion) && level >= offer->ActiveLevel &&
            !EventStore::instance()->GetOpenProducePopupInfo(offer->TID))
            MClient::OpenProducePopup(offer->TID, {});
}

std::vector<OfferRow> CustomEventMgr::GetOpenProducePopup() {
    std::vector<OfferRow> offers;
    // Offers with check 0 are listed without a record and without a look at their sale time.
    for (const auto offer : PopUpProductLowData::PopUpProductInfoList)
        if (offer->OpenType == 1 && offer->ActiveCheckType == 0) offers.push_back(offer);
    for (const auto& opened : EventStore::instance()->listOpenProducePopupInfo) {
        const auto offer = LowDataMgr::GetPopUpProductInfo(opened->PopupTid);
        // Opened offers must still be on sale. The count keeps out those that the first loop has
        // already added.
        if (offer && offer->OpenType == 1 && isOnSale(offer) && !std::ranges::count(offers, offer))
            offers.push_back(offer);
    }
    const uint32_t level = UILogic::CharacterLv();
    // Done last, so that the level limit covers offers from both loops.
    std::erase_if(offers, [=](auto offer) { return offer->ActiveLevel > level; });
    return offers;
}

// No value means a sale without end. An offer with a duration that has not been opened gives a
// default DateTime instead, so isOnSale compares it with the server time and does not take it as
// endless.
std::optional<DateTime> CustomEventMgr::saleEnd(OfferRow offer) {
    if (offer->SellDurationTime == 0) return std::nullopt;
    const auto opened = EventStore::instance()->GetOpenProducePopupInfo(offer->TID);
    if (!opened) return DateTime();
    return UILogic::GetDate(*opened->StartDT) + TimeSpan::fromSeconds(offer->SellDurationTime);
}

bool CustomEventMgr::isOnSale(OfferRow offer) {
    const auto end = saleEnd(offer);
    // The end itself is outside the sale: opened at 12:00 with a duration of 3600 seconds, the
    // offer is gone at 13:00 sharp.
    return !end || *end > UILogic::serverTime();
}

}  // namespace halvard
