/*
 * Turns event rows into steps with a count, a goal and a reward. The event type picks the way:
 * rows with quests are joined with the character's quest records, rows with payments with the sum
 * from UIEventHelper. A step is a snapshot of the stores, so it has to be built again once they
 * change.
 */
#include "client/game/rules/events/EventSteps.h"

#include <algorithm>

#include "client/data/EventLookups.h"
#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/EventLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/events/CustomEventMgr.h"
#include "client/game/rules/events/UIEventHelper.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/quests.h"

namespace halvard {
namespace {

using CustomEventMgr::eEventType;

// A level goal counts by the character's level, which no record holds, and only once the event is open.
EventStep questStep(const QuestLowData::QuestInfo& quest, bool isLevel) {
    const auto reward = LowDataMgr::GetQuestRewardListInfo(quest.Reward).front();
    const auto record = eventQuestRecord(quest);
    EventStep step{.id = quest.TID,
                   .titleId = quest.Title,
                   .goal = LowDataMgr::GetQuestObjectiveInfos(quest.Objective).front()->Value,
                   .reward = {reward->ItemID, reward->ItemCount},
                   .isReceived = record && !UILogic::IsDateYear1970(record->quest_complete_dt)};
    // A received step shows its goal as its count, so a character of level 35 sees 30 of 30 on a
    // level goal of 30. Before that the count is 35, and may exceed the goal.
    step.count = step.isReceived ? step.goal
                 : isLevel       ? UILogic::CharacterLv()
                 : record        ? *record->quest_progress_1
                                 : 0;
    // The record is required even if the count is high enough: a level goal of 30 at level 35
    // without a record is reached but not ready.
    step.isReady = record && !step.isReceived && step.count >= step.goal;
    return step;
}

bool asksForLevel(const QuestLowData::QuestInfo& quest) {
    return LowDataMgr::GetQuestObjectiveInfos(quest.Objective).front()->ObjectiveType ==
           uint32_t(eQuestCompleteType::eQuestCompleteType_Level);
}

std::vector<EventStep> questSteps(const EventLowData::EventInfo& row) {
    const bool isLevelEvent = eEventType(row.EventType) == eEventType::Levels;
    std::vector<EventStep> steps;
    for (uint32_t tid : row.EventQuest.ids()) {
        // Has to come before the lookup below, whose result is dereferenced, and before
        // asksForLevel, which reads the first objective.
        if (!missingQuestRow(tid).empty()) continue;
        const auto quest = LowDataMgr::GetQuestInfo(tid);
        // In a level event the count is the character's level, which would mean nothing against
        // the goal of another kind of quest.
        if (!isLevelEvent || asksForLevel(*quest)) steps.push_back(questStep(*quest, isLevelEvent));
    }
    return steps;
}

// The step shows the first reward of the row even if there are more, and an empty one if the row
// has no valid lists. Here the store of ended events tells whether it was received, not a quest
// record.
EventStep paymentStep(const EventLowData::EventInfo& row) {
    constexpr uint32_t anyStore = 10008996, oneStore = 10008997;
    const bool isOfOneStore = eEventType(row.EventType) == eEventType::StorePayments;
    const auto rewards = UIEventHelper::GetEventRewardTids(row);
    EventStep step{.id = row.TID,
                   .titleId = isOfOneStore ? oneStore : anyStore,
                   .count = UIEventHelper::GetDiamondTotalPaymentCount(row),
                   .goal = row.EventObjectiveValue,
                   .reward = rewards.empty() ? UIEventRewardInfo() : rewards.front(),
                   .isReceived = EventStore::instance()->EndEventCheck(row.TID)};
    step.isReady = !step.isReceived && step.count >= step.goal;
    return step;
}

}  // namespace

std::string EventStep::title() const {
    return GetLocale(titleId, goal);
}

std::vector<EventStep> eventSteps(const EventLowData::EventInfo& row) {
    switch (eEventType(row.EventType)) {
        case eEventType::ComebackQuests:
        case eEventType::Quests:
        case eEventType::Levels:
            return questSteps(row);
        case eEventType::Payments:
        case eEventType::StorePayments:
            return {paymentStep(row)};
        // Types without steps, such as Picture or PhoneNumber, give an empty list.
        default:
            return {};
    }
}

std::vector<EventStep> paymentSteps(uint32_t EventGroup) {
    std::vector<EventStep> steps;
    for (const auto row : LowDataMgr::GetEventInfoByGroup(EventGroup)) steps.push_back(paymentStep(*row));
    // Stable, so rows with equal goals stay in the order of the lookup.
    std::ranges::stable_sort(steps, {}, &EventStep::goal);
    return steps;
}

// The checks go from the quest to its objective and its reward, and the first gap found is the one
// reported. questSteps uses the text as a yes or no.
std::string missingQuestRow(uint32_t questTid) {
    const auto quest = LowDataMgr::GetQuestInfo(questTid);
    if (!quest) return formatText("[ERROR] NOT QUEST {0}", questTid);
    if (LowDataMgr::GetQuestObjectiveInfos(quest->Objective).empty())
        return formatText("[ERROR] NOT QuestObjectiveInfo {0}", quest->Objective);
    if (LowDataMgr::GetQuestRewardListInfo(quest->Reward).empty())
        return formatText("[ERROR] NOT QuestRewardInfo {0}", quest->Reward);
    return {};
}

Rec<QuestNormalInfo> eventQuestRecord(const QuestLowData::QuestInfo& quest) {
    const auto record =
        findBy(QuestStore::instance()->QuestNormalInfos, &QuestNormalInfo::quest_group, quest.QuestGroup);
    // The record is found by group and holds the number the character has come to. If that is 3,
    // quest 3 of the group gets the record, while quests 2 and 4 get null.
    return record && record->quest_level == quest.QuestNo ? record : nullptr;
}

}  // namespace halvard
