/*
 * Tells how many days of an event are open to the character, and whether its quests are finished.
 * The day count runs from a start that depends on the event type, and is worked out from the
 * stores at each call. The check for completion goes through the quests of the whole group and
 * needs no start.
 */
#include "client/game/rules/events/EventDays.h"

#include <algorithm>

#include "client/data/EventLookups.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/EventLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/events/EventSteps.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/NetData.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/quests.h"

namespace halvard {
namespace {

using CustomEventMgr::EventRow;

// When the player came back, or got the first quest.
std::optional<DateTime> startOf(EventRow event) {
    if (CustomEventMgr::eEventType(event->EventType) == CustomEventMgr::eEventType::ComebackQuests)
        return DateTime::parse(*NetData::instance()->m_AccountInfo->comeback_dt);
    // The first quest of the row stands for the event. Without a record of just that quest there
    // is no start.
    const auto quests = event->EventQuest.ids();
    const auto first = quests.empty() ? nullptr : LowDataMgr::GetQuestInfo(quests.front());
    const auto record = first ? eventQuestRecord(*first) : nullptr;
    return record ? DateTime::parse(*record->quest_reg_dt) : std::nullopt;
}

bool isQuestDone(uint32_t tid) {
    const auto quest = LowDataMgr::GetQuestInfo(tid);
    if (!quest) return true;
    const auto line =
        findBy(QuestStore::instance()->QuestNormalInfos, &QuestNormalInfo::quest_group, quest->QuestGroup);
    // A completion date in 1970 stands for a quest that is not finished yet.
    return line && !UILogic::IsDateYear1970(*line->quest_complete_dt);
}

}  // namespace

int openEventDays(EventRow event) {
    constexpr TimeSpan dayBegins{5 * TimeSpan::perHour};
    const auto start = startOf(event);
    // The start counts from five o'clock on its own date, whatever its hour. Started on the 10th
    // at 14:00, the event has 2 days open on the 12th at 04:59 and 3 from 05:00. Without a start
    // it is 1.
    return start ? 1 + (UILogic::serverTime() - (start->date() + dayBegins)).days() : 1;
}

bool areEventQuestsDone(uint32_t EventGroup) {
    return std::ranges::all_of(LowDataMgr::GetEventInfoByGroup(EventGroup), [](EventRow day) {
        return std::ranges::all_of(day->EventQuest.ids(), isQuestDone);
    });
}

}  // namespace halvard
