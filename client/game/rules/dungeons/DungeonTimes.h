#pragma once

// How long the character may still stay in a dungeon with a time limit, by the day's free time and the time
// that it has charged.

#include <cstdint>
#include <optional>

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/dungeons.h"
#include "engine/core/Rec.h"

namespace halvard {

struct DungeonTime {
    uint32_t free = 0, charged = 0;  // seconds
    uint32_t total() const;
    bool operator==(const DungeonTime&) const = default;
};

// What is left of a record after some seconds inside: charged time runs only once the free time is over.
DungeonTime timeLeft(const UnitDungeonInfo& record, double secondsInside = 0);
// As the server has told last; a dungeon without a record has all of its free time.
DungeonTime timeLeftIn(const StageLowData::DungeonInfoInfo& dungeon);

// The dungeon of a stage, if that counts time; none for other stages.
Row<StageLowData::DungeonInfoInfo> countingDungeonOf(uint32_t stage);

}  // namespace halvard
