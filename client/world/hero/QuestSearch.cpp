/*
 * Finds the monsters worth fighting for the player's open quests. Each quest that is not yet
 * completed and has a row in the tables is checked against the given monsters, and yields at most
 * one of them: the nearest in sight that serves an objective still short of its value. The caller
 * must pass the list sorted by distance, because the search stops at the first monster that is too
 * far.
 */
#include <algorithm>

#include "client/data/QuestLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/quests.h"
#include "client/world/hero/TargetSearch.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

using Objective = QuestLowData::QuestObjectiveInfo;

// Each type of objective has a twin, 100 further on, that asks for the monsters' loot.
bool servesObjective(const Unit& unit, const Objective& objective, const std::vector<uint32_t>& named) {
    // The names count up from 1001, so ByGrade is 1003 and its twin for loot 1103; both take the
    // same branch below.
    enum { ByName = 1001, ByKind, ByGrade, ByAttribute, ofLoot = 100 };
    const auto row = unit.monster;
    if (!row) return false;
    switch (objective.ObjectiveType) {
        case ByName:
        case ByName + ofLoot:
            return std::ranges::count(named, row->TID) > 0;
        case ByKind:
        case ByKind + ofLoot:
            return row->UnitKind == objective.UnitKind;
        case ByGrade:
        case ByGrade + ofLoot:
            return row->MonsterGrade == objective.MonsterGrade;
        case ByAttribute:
        case ByAttribute + ofLoot:
            return row->AttributeType == objective.AttributeType;
        default:
            return false;
    }
}

// Only the first three objectives of a group have counters; further ones are always open.
const Candidate* GetQuestSearchTarget(const Candidates& monsters, Vec3 origin, uint32_t group,
                                      std::array<uint32_t, 3> progress) {
    // Squared like the distances it is compared with: a monster 30 or more away serves no quest.
    float nearestSoFar = 30 * 30;
    const Candidate* nearest = nullptr;
    // Counts closed objectives too, so that an objective keeps its own counter when an earlier one
    // is done.
    size_t place = 0;
    for (const auto& objective : LowDataMgr::GetQuestObjectiveInfos(group)) {
        const bool isOpen = place >= progress.size() || progress[place] < objective->Value;
        ++place;
        if (!isOpen) continue;
        const auto named = objective->Monster.ids();
        for (const Candidate& monster : monsters) {
            // The list is sorted, so nothing after this one can be nearer. This also ends the loop
            // right after a find, and lets a later objective win only with a nearer monster.
            if (monster.SqrDistanceFromMain >= nearestSoFar) break;
            // The wall is tested last because it costs a ray cast.
            if (!servesObjective(*monster.unit, *objective, named) ||
                isWallBetween(origin, monster.unit->position()))
                continue;
            nearest = &monster;
            nearestSoFar = monster.SqrDistanceFromMain;
        }
    }
    // Points into the caller's list, so it holds only as long as that does.
    return nearest;
}

// Logs an id without a row; the search then skips that quest.
Row<QuestLowData::QuestInfo> expectedQuestRow(uint32_t id) {
    const auto row = LowDataMgr::GetQuestInfoByTID(id);
    if (!row) logMessage("[ERROR] (_QuestInfo == null) " + std::to_string(id));
    return row;
}

}  // namespace

// Two quests may find the same monster, which then stands in the result twice.
Candidates SearchQuestMonsters(const Candidates& nearestFirst, Vec3 origin) {
    Candidates found;
    auto search = [&](const auto& quest, Row<QuestLowData::QuestInfo> row) {
        if (!row) return;
        const std::array progress{*quest.quest_progress_1, *quest.quest_progress_2, *quest.quest_progress_3};
        if (const auto* monster = GetQuestSearchTarget(nearestFirst, origin, row->Objective, progress))
            found.push_back(*monster);
    };
    const auto quests = QuestStore::instance();
    // A completion date in 1970 marks a quest as not completed.
    for (const auto& quest : quests->QuestNormalInfos)
        if (UILogic::IsDateYear1970(quest->quest_complete_dt))
            search(*quest, LowDataMgr::GetQuestInfo(quest->quest_group, quest->quest_level));
    for (const auto& quest : quests->QuestMissionInfos)
        if (UILogic::IsDateYear1970(quest->quest_complete_dt))
            search(*quest, expectedQuestRow(quest->quest_id));
    for (const auto& quest : quests->QuestEventInfos)
        if (UILogic::IsDateYear1970(quest->event_complete_dt))
            search(*quest, expectedQuestRow(quest->quest_id));
    std::ranges::sort(found, {}, &Candidate::SqrDistanceFromMain);
    return found;
}

}  // namespace halvard
