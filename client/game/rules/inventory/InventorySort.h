#pragma once

// The orders that the inventory's sort button makes, of all that the store holds and the tables know.

#include <vector>

#include "client/game/rules/items/ItemKey.h"

namespace halvard {

// Items of every day, worn equipment, other equipment, the other things, and last those without a SortOrder.
std::vector<ItemKey> sortedItems();
// Worn, appraised, not appraised; each by slot, and the best first.
std::vector<ItemKey> sortedRunes();

uint32_t GetRuneRarity(const RuneInfo& rune);  // how many sub options it has

}  // namespace halvard
