#pragma once

// What the tabs of the inventory list. A thing without a table row is in none.

#include <vector>

#include "client/game/rules/inventory/InventoryGlobalData.h"
#include "client/game/rules/items/ItemKey.h"

namespace halvard {

class ItemChoice;

struct InventoryFilter {
    enum SubTab { All, Equipment, Consumables, Materials, Jewels };

    InventoryTab tab = InventoryTab::Normal;
    int32_t subTab = All;                           // of runes: their slot
    int32_t runeSet = 0;                            // a SetSortNum; 0 for all
    bool (*lists)(const LowMainObject&) = nullptr;  // none lets all pass
};

std::vector<ItemObject> carriedThings(const InventoryFilter& filter);     // kind by kind
std::vector<ItemObject> GetInvenItemList(const InventoryFilter& filter);  // in the player's order

// Leaves only what is still carried and allowed in a choice, and no more of it than there is.
void keepCarried(ItemChoice& choice, bool (*isAllowed)(const LowMainObject&));

// For InventoryFilter::lists
bool isStorable(const LowMainObject& thing);
bool isSellable(const LowMainObject& thing);

}  // namespace halvard
