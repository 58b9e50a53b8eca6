#pragma once

// The accessories of the current preset, and what may go into them where the tables limit each group.

#include <vector>

#include "client/game/rules/jewels/AccessorySlots.h"
#include "client/game/rules/stats/StatTexts.h"
#include "client/net/protocol/forward/items.h"
#include "engine/core/Rec.h"

namespace halvard {

struct JewelGroupData {
    HelperClass::eAccessorySlotType Index;
    Rec<EquipmentInfo> EquipInfo;  // none if nothing is worn there
};
std::vector<JewelGroupData> wornAccessories();  // every place, also the empty ones

// Of the jewels of all of them.
UIFormula::StatList jewelStatsOf(const std::vector<JewelGroupData>& accessories);

// It holds as many of this one's group as the jewel's row allows.
bool isJewelGroupFull(const JewelInfo& jewel, const EquipmentInfo& piece);

}  // namespace halvard
