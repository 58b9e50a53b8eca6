/*
 * Gathers the stages of a dungeon as floors in the order of StageFloorStep, and the monsters that
 * appear on one. floorsOf filters the result of allFloorsOf, and floorsOfPlace joins several
 * results of floorsOf. The joined list has to be sorted again, as each part is only in order by
 * itself.
 */
#include "client/game/rules/dungeons/DungeonFloors.h"

#include <algorithm>

#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"

namespace halvard {

using StageLowData::DungeonInfoInfo;
using StageLowData::StageInfoInfo;

// Being stable, it leaves floors with the same step in the order in which they were added.
static void sort(Floors& floors) {
    std::ranges::stable_sort(floors, {}, [](const auto& floor) { return floor->StageFloorStep; });
}

Floors allFloorsOf(const DungeonInfoInfo& dungeon) {
    Floors floors;
    for (const auto stage : LowDataMgr::GetStageGroupInfo(dungeon.StageGroup)) floors.push_back(stage);
    sort(floors);
    return floors;
}

Floors floorsOf(const DungeonInfoInfo& dungeon) {
    Floors floors = allFloorsOf(dungeon);
    std::erase_if(floors, [](const auto& stage) {
        const auto area = LowDataMgr::GetStageAreaInfo_StageInfoId(stage->TID);
        // A stage without an area row is kept.
        return area && area->MajorArea == 0;
    });
    return floors;
}

Floors floorsOfPlace(const DungeonInfoInfo& dungeon) {
    // Group 0 stands for no shared place; otherwise all dungeons with a 0 would be joined here.
    if (dungeon.WorldPlaceGroup == 0) return floorsOf(dungeon);
    Floors floors;
    for (const auto other : StageLowData::DungeonInfoInfoList)
        if (other->WorldPlaceGroup == dungeon.WorldPlaceGroup)
            std::ranges::copy(floorsOf(*other), std::back_inserter(floors));
    sort(floors);
    return floors;
}

std::vector<uint32_t> monstersOn(const StageInfoInfo& floor) {
    std::vector<uint32_t> monsters;
    for (const auto area : LowDataMgr::GetStageAreaInfoList_StageInfoId(floor.TID))
        for (const uint32_t tid : area->MajorArea ? area->AppearMonsterList.ids() : std::vector<uint32_t>())
            if (std::ranges::find(monsters, tid) == monsters.end()) monsters.push_back(tid);
    return monsters;
}

}  // namespace halvard
