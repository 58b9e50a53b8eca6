#pragma once

// When the field bosses appear.

#include <map>
#include <vector>

#include "client/game/store/Store.h"
#include "engine/text/DateTime.h"

namespace halvard {

struct BossSpawnData {
    uint32_t SpawnType = 0;
    DateTime SpawnDT, LastSpawnDT;  // the next time and the last; the year 1 if unknown
    std::vector<uint32_t> SpawnHours;
};

class BossStore : public Store<BossStore> {
public:
    std::map<uint32_t, BossSpawnData> BossSpawnDT;  // by the boss's Tid
};

}  // namespace halvard
