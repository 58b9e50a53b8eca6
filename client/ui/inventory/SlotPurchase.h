#pragma once

// More slots for the two bags and for the storage.

#include "client/game/rules/inventory/InventoryGlobalData.h"
#include "engine/objects/Action.h"

namespace halvard {

struct SlotsOnSale {
    uint32_t buyable = 0;
    uint32_t costItem = 0;
    uint32_t costOfOne = 0;
};

SlotsOnSale slotsOnSale(InventoryTab bag);
SlotsOnSale storageSlotsOnSale();
uint32_t unlockedStorageSlots();

// Asks how many, unless there are none left to buy.
void offerSlots(const SlotsOnSale& sale, uint32_t titleText, Action<uint32_t> buy);
void offerBagSlots(InventoryTab bag, Action<> bought);  // and buys them

}  // namespace halvard
