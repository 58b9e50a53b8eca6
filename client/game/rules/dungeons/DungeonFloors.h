#pragma once

// The floors of dungeons, from the lowest on.

#include <vector>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard {

using Floors = std::vector<Row<StageLowData::StageInfoInfo>>;

Floors allFloorsOf(const StageLowData::DungeonInfoInfo& dungeon);
// As lists of monsters show them: without those whose first area is a minor one.
Floors floorsOf(const StageLowData::DungeonInfoInfo& dungeon);
// With those of all dungeons at the same place of the world.
Floors floorsOfPlace(const StageLowData::DungeonInfoInfo& dungeon);

// Who lives in the major areas of a floor, each once.
std::vector<uint32_t> monstersOn(const StageLowData::StageInfoInfo& floor);

}  // namespace halvard
