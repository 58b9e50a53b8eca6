#pragma once

// The fixed orders of things, for lists that do not follow the player's own:
//
//     std::ranges::stable_sort(candidates, DefaultInvenSort());
//
// What has no table row comes last.

#include <vector>

#include "client/game/rules/items/LowMainObject.h"

namespace halvard {

// Worn things first; then equipment by its group, runes, jewels and items; among those the best first.
struct DefaultInvenSort {
    bool operator()(const ItemObject& x, const ItemObject& y) const;
    static void sort(std::vector<ItemObject>& things);  // the same, quicker for many
};

// Weapons, armour, accessories, other equipment, runes, jewels and items; among those the best first.
struct StorageSort {
    bool operator()(const ItemObject& x, const ItemObject& y) const;
};

}  // namespace halvard
