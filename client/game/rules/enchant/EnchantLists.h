#pragma once

// What each tab of the enchanting screen lists. A piece and a scroll that are chosen leave only what goes
// with them. Equipment comes in the order of DefaultInvenSort, materials as the store holds them.

#include <map>
#include <vector>

#include "client/game/rules/items/ItemKey.h"

namespace halvard::EnchantLists {

using Things = std::vector<ItemObject>;

// Equipment and jewels, for one scroll or for any.
Things pieces(uint32_t scrollTid);
Things scrolls(const ItemKey& piece);

// Several at once: the first one chosen decides which others go with it.
Things piecesForMany(uint32_t scrollTid, const ItemKey& chosen);
Things scrollsForMany(const ItemKey& chosen);

Things weapons();
Things attributeStones();

Things awakenable(bool isOptionChange);
Things mixable();

// Of a grade, or of all with -1, without those of which every copy is placed.
Things skillBooks(int32_t grade, const std::map<uint32_t, uint64_t>& placed);

}  // namespace halvard::EnchantLists
