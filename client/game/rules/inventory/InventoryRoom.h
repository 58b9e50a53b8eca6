#pragma once

// How full and how heavy the inventory is. Runes have a bag of their own; all else shares the other.

#include <cstdint>
#include <string>

#include "client/net/protocol/forward/items.h"
#include "engine/core/Math.h"
#include "engine/core/Rec.h"

namespace halvard {

// Tabs that list stacks: "All" shows what is consumed, "ETC" the rest.
enum class eNetItemPossibleCheckInvenType {
    None,
    GachaStorage_All,
    GachaStorage_ETC,
    Inventory_All,
    Inventory_ETC,
    TradeMarket_All,
    TradeMarket_ETC
};

namespace UILogic {

enum class eInventoryType { Equip, Item, Rune, Jewel };

int32_t GetInventoryItemSlotCount(eInventoryType InType);  // used
int32_t GetInventoryMaxSlotCount(eInventoryType InType);   // 0 for Jewel: ask for Item
// Whether so many more slots can be filled in the two bags.
bool hasRoomFor(int64_t itemSlots, int64_t runeSlots);

// Whether one more of a thing fits.
bool IsInventoryCanAddSlot(eInventoryType InType, eItemType inItemType, uint32_t inItemId);
bool IsInventoryWeightCheck(eItemType inItemType, uint32_t inItemId);

// Whether a tab shows the stack; for None, whether it takes a slot.
bool isUsePossibleNetDataItemInfo(const ItemInfo& netItemInfo, eNetItemPossibleCheckInvenType type);

float InventoryWeightFillAmount();  // 1 at the limit; 0 until that is known
int32_t InventoryWeightPercent();
std::string InventoryWeightNoticeText();
Color InventoryWeightColor();                 // of the penalty that the server has set
Color InventoryWeightColor(float inPercent);  // of the penalty that this fill amount would bring

}  // namespace UILogic
}  // namespace halvard
