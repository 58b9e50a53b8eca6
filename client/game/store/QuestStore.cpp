/*
 * Merges quest records from the server into one list for each kind of quest and tells listeners
 * what changed. The Add methods all go through mergeQuests and differ in the key, the events fired
 * for each record and the fields that an update may overwrite. GetAcitveAreaQuest reads the area
 * list that AddQuestAreaInfo fills.
 */
#include "client/game/store/QuestStore.h"

#include <unordered_set>

#include "client/base/EventListner.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/QuestEvents.h"
#include "client/net/protocol/quests.h"
#include "engine/text/DateTime.h"

namespace halvard {

namespace {

using QuestEventsOfRecord = std::initializer_list<const Event<Rec<Message>>*>;

// With no fields named, a known quest is overwritten whole; otherwise only the named fields are
// copied. A new quest is listed with all it brought in either case.
template <class T, class... Fields>
void mergeQuests(Records<T>& list, const Records<T>& quests, QuestEventsOfRecord events,
                 Opt<uint32_t> T::*key, Fields T::*... fields) {
    // The login brings hundreds into an empty list: those are not searched for, one by one.
    const bool wasEmpty = list.empty();
    std::unordered_set<uint32_t> added;
    bool hasChanged = false;
    for (const Rec<T>& quest : quests) {
        if (!quest) continue;
        // The set stands in for the search through the list. If an empty list gets quests 5, 7 and
        // 5, the first two are appended and the second 5 goes to merge, so a key is still listed
        // once.
        if (wasEmpty && added.insert((*quest).*key).second)
            list.push_back(quest);
        else
            merge(list, quest, key, fields...);
        hasChanged = true;
        // Fired after the record is in the list, so a listener that looks there finds the new
        // state. It is handed the incoming record, which for a known quest is not the listed one.
        for (const auto* event : events) fire(*event, quest);
    }
    // Once for the whole batch; a batch that is empty or holds just absent records fires nothing.
    if (hasChanged) fire(QuestUpdateEvent);
}

}  // namespace

QuestStore::QuestStore() : m_QuestWorldDailyMissionInfo(makeRec<QuestWorldDailyMissionInfo>()) {}

void QuestStore::AddQuestNormalInfo(const Records<QuestNormalInfo>& quests) {
    mergeQuests(QuestNormalInfos, quests, {&QuestUpdateAndAddEvent, &DungeonQuestUpdateEvent},
                &QuestNormalInfo::quest_group);
}

void QuestStore::AddQuestRepeatInfo(const Records<QuestRepeatInfo>& quests) {
    mergeQuests(QuestRepeatInfos, quests, {&QuestUpdateAndAddEvent, &DungeonQuestUpdateEvent},
                &QuestRepeatInfo::quest_id);
}

void QuestStore::AddQuestMissionInfo(const Records<QuestMissionInfo>& quests) {
    using T = QuestMissionInfo;
    mergeQuests(QuestMissionInfos, quests, {}, &T::quest_id, &T::quest_progress_1, &T::quest_progress_2,
                &T::quest_progress_3, &T::progress_upd_dt, &T::quest_reg_dt, &T::quest_complete_dt,
                &T::last_upd_dt);
}

void QuestStore::AddQuestEventInfo(const Records<QuestEventInfo>& quests) {
    mergeQuests(QuestEventInfos, quests, {}, &QuestEventInfo::quest_id);
}

void QuestStore::AddQuestAreaInfo(const Records<QuestAreaInfo>& quests) {
    using T = QuestAreaInfo;
    mergeQuests(QuestAreaInfos, quests, {&QuestUpdateAndAddEvent}, &T::quest_id, &T::quest_progress,
                &T::quest_complete_cnt, &T::progress_upd_dt, &T::quest_active_dt);
}

Rec<QuestAreaInfo> QuestStore::GetAcitveAreaQuest(uint32_t inAreaTid) const {
    const auto area = LowDataMgr::GetStageAreaInfo(inAreaTid);
    if (!area) return nullptr;
    Rec<QuestAreaInfo> latest;
    for (uint32_t id : area->AreaQuestList.ids()) {
        const auto quest = findBy(QuestAreaInfos, &QuestAreaInfo::quest_id, id);
        if (!quest) continue;
        // On equal times the quest that stands earlier in the area's own list wins, because only a
        // later time replaces it.
        if (!latest || DateTime::parse(quest->quest_active_dt) > DateTime::parse(latest->quest_active_dt))
            latest = quest;
    }
    return latest;
}

}  // namespace halvard
