#pragma once

// The tower whose floors the character clears alone, one after the other. Each is a stage.

#include <cstdint>

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/infinity_tower.h"
#include "engine/core/Rec.h"

namespace halvard {

Row<StageLowData::StageInfoInfo> towerFloor(uint32_t floor);  // none if there is none
uint32_t towerHeight();

Rec<InfinityTowerInfo> towerRecord(uint32_t floor);  // none until it was entered
bool isCleared(const Rec<InfinityTowerInfo>& floor);
bool isRewardTaken(const Rec<InfinityTowerInfo>& floor);

struct TowerProgress {
    uint32_t floor = 1;  // the one to clear, or whose reward waits
    bool isAllClear = false;
};
TowerProgress towerProgress();

}  // namespace halvard
