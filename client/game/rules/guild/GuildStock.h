#pragma once

// The slots of the guild's storage: all goods, then the free slots, then those that can still be bought.

#include <vector>

#include "client/game/rules/items/ItemKey.h"

namespace halvard {

enum class StockFilter { All, Equip, Soul, Etc };

struct StockSlot {
    // A good, one that the filter leaves out, free, for sale
    enum class State { Vailed, NoTarget, Empty, Lock };

    State state = State::Empty;
    ItemKey key;  // of the good
    uint32_t ItemTid = 0, Enchant = 0, ElementId = 0, ElementEnchant = 0;
    uint64_t ItemCnt = 0;
    uint32_t ItemKind = 0, Grade = 0;
    float Weight = 0;  // of one

    bool holdsGood() const { return bool(key); }
    uint64_t gsn() const { return key.isStack() ? 0 : key.number; }
};

namespace UIGuildHelper {

std::vector<StockSlot> stockSlots(StockFilter filter);  // sorted
uint32_t openStockSlots();
uint32_t stockSlotsForSale();

uint64_t balanceOf(uint32_t currency);  // of the storage

bool isDivisible(const StockSlot& good);  // a currency that members can be given
bool isDiscardable(const StockSlot& good);

}  // namespace UIGuildHelper
}  // namespace halvard
