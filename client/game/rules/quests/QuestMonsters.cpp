/*
 * Tells which monsters the player's open objectives ask for. UpdateCurrentQuestMonsterList
 * collects those objectives from the main line, the sub line and the area quests into one shared
 * list, and isQuestMonster answers from it and remembers the answer for each Cid. The list does
 * not follow the quest store by itself, so the update has to run after a change there.
 * isCurrentQuestEnemy passes the shared list by and reads the store anew.
 */
#include <algorithm>
#include <ranges>
#include <unordered_map>

#include "client/base/EventListner.h"
#include "client/base/Singletons.h"
#include "client/data/QuestLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/quests.h"

namespace halvard::UIQuestHelper {

namespace {

using Monster = MonsterLowData::MonsterInfo;
using Objectives = std::vector<Row<Objective>>;

// As many as the record of such a quest counts.
void addOpenObjectives(Objectives& open, Row<Quest> quest, size_t most) {
    // A line that has not begun has no quest, and a lookup may find no row.
    if (!quest) return;
    for (const auto objective : LowDataMgr::GetQuestObjectiveInfos(quest->Objective) | std::views::take(most))
        if (!IsCompleteQuestObjectInfo(*quest, *objective)) open.push_back(objective);
}

Objectives openObjectives(eQuestGroup line) {
    Objectives open;
    // IsAccept is set when the line's last quest is finished and the one given here is still to be
    // accepted, so its objectives do not count yet.
    if (const auto current = GetLineQuest(line); !current.IsAccept) addOpenObjectives(open, current.quest, 3);
    return open;
}

bool isWanted(const Objectives& objectives, Row<Monster> monster) {
    return monster && std::ranges::any_of(objectives, [&](Row<Objective> objective) {
               return IsCurrentQuestMonster(*objective, *monster);
           });
}

// Gives false if either list is empty.
bool shareOne(const std::vector<uint32_t>& some, const std::vector<uint32_t>& others) {
    return std::ranges::find_first_of(some, others) != some.end();
}

struct QuestMonsters : Singleton<QuestMonsters> {
    Objectives open;
    std::unordered_map<uint32_t, bool> known;  // by Cid: units ask often
};

}  // namespace

void UpdateCurrentQuestMonsterList() {
    auto& monsters = QuestMonsters::instance();
    // The remembered answers were worked out from the old list and would outlive it.
    monsters.known.clear();
    monsters.open = openObjectives(eQuestGroup::Main);
    std::ranges::copy(openObjectives(eQuestGroup::Sub), std::back_inserter(monsters.open));
    // An area quest is open while its completion date is still in 1970, and only its first
    // objective is taken.
    for (const auto& quest : QuestStore::instance()->QuestAreaInfos)
        if (UILogic::IsDateYear1970(quest->quest_complete_dt))
            addOpenObjectives(monsters.open, LowDataMgr::GetQuestInfo(quest->quest_id), 1);
    // Fired last, so that a listener asking isQuestMonster gets its answer from the new list.
    fire(OnQuestMonsterCheck);
}

bool isQuestMonster(uint32_t cid) {
    auto& monsters = QuestMonsters::instance();
    const auto [entry, isNew] = monsters.known.try_emplace(cid);
    // try_emplace enters false for a new Cid, and only then are the objectives searched. A Cid
    // without a monster row stays false, and it too is looked up only once until the next update.
    if (isNew) entry->second = isWanted(monsters.open, LowDataMgr::GetEnemyInfo(cid));
    return entry->second;
}

eQuestGroup isCurrentQuestEnemy(uint32_t monsterTid) {
    const auto monster = LowDataMgr::GetEnemyInfo(monsterTid);
    // Main is tried first, so a monster wanted by both lines gives Main. Area quests are not
    // looked at, so a monster wanted only there gives None although isQuestMonster may say true.
    for (const auto line : {eQuestGroup::Main, eQuestGroup::Sub})
        if (isWanted(openObjectives(line), monster)) return line;
    return eQuestGroup::None;
}

// The objective's type decides which of its fields is compared with the monster; the other fields
// are ignored, and types that are not about monsters give false.
bool IsCurrentQuestMonster(const Objective& objective, const Monster& monster) {
    const auto isNamed = [&] { return std::ranges::count(objective.Monster.ids(), monster.TID) > 0; };
    const auto isOfArea = [&] { return shareOne(objective.StageArea.ids(), monster.SpawnStageArea.ids()); };
    switch (eQuestCompleteType(objective.ObjectiveType)) {
        using enum eQuestCompleteType;
        case eQuestCompleteType_MonsterKill:
        case eQuestCompleteType_MonsterKillGetReward:
        case eQuestCompleteType_QuestItem_Monster:
            return isNamed();
        case eQuestCompleteType_MonsterKillAll:
        case eQuestCompleteType_QuestItem_MonsterAll:
            return true;
        case eQuestCompleteType_MonsterKillType:
        case eQuestCompleteType_QuestItem_MonsterType:
            return monster.UnitKind == objective.UnitKind;
        case eQuestCompleteType_MonsterKillGrade:
        case eQuestCompleteType_MonsterKillGradeGetReward:
        case eQuestCompleteType_QuestItem_MonsterGrade:
            return monster.MonsterGrade == objective.MonsterGrade;
        case eQuestCompleteType_MonsterKillElement:
        case eQuestCompleteType_QuestItem_MonsterElement:
            return monster.AttributeType == objective.AttributeType;
        case eQuestCompleteType_MonsterKillStage:
            return std::ranges::count(objective.Stage.ids(), monster.SpawnStageID) > 0;
        case eQuestCompleteType_MonsterKillArea:
        case eQuestCompleteType_QuestItem_Stage:
        case eQuestCompleteType_MonsterKillExpPerAll:
            return isOfArea();
        case eQuestCompleteType_MonsterKillExpPer:
            // An empty Monster list means that each monster of the area counts; otherwise the
            // monster must be of the area and named as well.
            return isOfArea() && (objective.Monster.ids().empty() || isNamed());
        default:
            return false;
    }
}

}  // namespace halvard::UIQuestHelper
