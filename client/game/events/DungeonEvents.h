#pragma once

// Dungeon times, and the game in the infinity tower.

#include <cstdint>
#include <vector>

#include "client/base/Event.h"
#include "client/net/protocol/forward/dungeons.h"
#include "engine/core/Rec.h"

namespace halvard {

EVENT(AddUnitDungeonInfoUpdate)
EVENT(UnitDungeonInfoLowLevelUpdate, std::vector<Rec<UnitDungeonInfo>> /*those that changed*/)

EVENT(InfinityTowerEffectCountDown, int32_t /*seconds*/)
EVENT(InfinityTowerEffectStart)
EVENT(InfinityTowerEndGame, bool /*cleared*/)

}  // namespace halvard
