#pragma once

// What can be decomposed, and at what price.

#include <vector>

#include "client/game/rules/items/ItemChoice.h"
#include "client/game/rules/items/Price.h"
#include "client/game/store/Records.h"

namespace halvard {

// Neither locked nor part of a preset.
std::vector<ItemObject> decomposableEquipment();
std::vector<ItemObject> decomposableRunes();

// For each currency its sum.
std::vector<Price> meltingPrices(const ItemChoice& equipment);

// What has come of it: each item once.
std::vector<Price> sumsOf(const Records<ItemInfo>& items);

}  // namespace halvard
