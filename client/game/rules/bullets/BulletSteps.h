#pragma once

// What a magic bullet grants level by level, and the next step of its training. A group is an
// eMagicBulletType.

#include <optional>
#include <vector>

#include "client/game/rules/items/ItemRecords.h"
#include "client/game/rules/items/Price.h"

namespace halvard {

struct BulletStep {
    bool isUpgrade = false;  // an attempt at the next level; else it is fed
    Price goods;
    uint32_t food = 0;       // the bullets that it is fed with
    uint64_t foodCount = 0;  // 0 if the tables do not tell how many

    bool isPayable() const { return (isUpgrade || foodCount > 0) && goods.isHeld(); }
};
// Nothing at a level from which none leads on.
std::optional<BulletStep> nextBulletStep(uint32_t group);

uint32_t lastBulletLevel(uint32_t group);  // 0 without rows
float bulletProgress(uint32_t group);      // towards the next level, from 0 to 1

// Every stat of the highest level, with what one level grants and another one adds.
std::vector<BulletEquipOptionData> bulletStatsAt(uint32_t group, uint32_t level, uint32_t shownLevel);
// The same for only the stats of these two.
std::vector<BulletEquipOptionData> bulletStatsOfRise(uint32_t group, uint32_t level, uint32_t nextLevel);

}  // namespace halvard
