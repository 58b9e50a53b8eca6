#pragma once

// How far the character has trained the magic bullets. A group is an eMagicBulletType.

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/bullets.h"
#include "engine/core/Rec.h"

namespace halvard {

Rec<MagicBulletLevelInfo> bulletTrainingOf(uint32_t group);  // without one, a new one of level 1
uint32_t bulletLevelOf(uint32_t group);                      // at least 1, also if the server tells 0
Row<MagicBulletLowData::MagicBulletInfo> bulletLevelRow(uint32_t group, uint32_t level);

}  // namespace halvard
