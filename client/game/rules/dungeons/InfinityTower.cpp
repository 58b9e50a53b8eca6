/*
 * Finds the floor of the tower that the player has reached, from the stored records and the table
 * of stages. towerProgress goes through the records from the lowest floor up and stops at the
 * first cleared one with its reward still to be taken.
 */
#include "client/game/rules/dungeons/InfinityTower.h"

#include <algorithm>

#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/store/DungeonStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/infinity_tower.h"

namespace halvard {

constexpr uint32_t towerStageGroup = 3000;

Row<StageLowData::StageInfoInfo> towerFloor(uint32_t floor) {
    return LowDataMgr::GetStageInfo_StageFloorStep(towerStageGroup, floor);
}

uint32_t towerHeight() {
    uint32_t height = 0;
    for (const auto floor : LowDataMgr::GetStageGroupInfo(towerStageGroup))
        height = std::max(height, floor->StageFloorStep);
    return height;
}

Rec<InfinityTowerInfo> towerRecord(uint32_t floor) {
    return findBy(DungeonStore::instance()->listInfinityTowerInfo, &InfinityTowerInfo::floor_num, floor);
}

// Null is allowed and counts as not cleared.
bool isCleared(const Rec<InfinityTowerInfo>& floor) {
    return floor && isDateSet(floor->clear_dt);
}

bool isRewardTaken(const Rec<InfinityTowerInfo>& floor) {
    return floor && isDateSet(floor->reward_receive_dt);
}

TowerProgress towerProgress() {
    // Sorts a copy, so the list in the store keeps its order.
    auto floors = DungeonStore::instance()->listInfinityTowerInfo;
    std::ranges::sort(floors, {}, [](const auto& floor) { return *floor->floor_num; });
    TowerProgress progress;
    for (const auto& floor : floors) {
        if (!isCleared(floor)) continue;
        if (!isRewardTaken(floor)) {
            progress.floor = floor->floor_num;
            break;
        }
        // With floors 1 to 3 cleared and rewarded this reaches 4.
        progress.floor = std::max(progress.floor, floor->floor_num + 1);
    }
    const uint32_t height = towerHeight();
    // This must be tested before the min below: at a height of 100, floor 101 means all clear and
    // is then shown as 100.
    progress.isAllClear = progress.floor > height;
    progress.floor = std::min(progress.floor, height);
    return progress;
}

}  // namespace halvard
