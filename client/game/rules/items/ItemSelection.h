#pragma once

// What inventory, storage, shop and crafting screens keep of the items that they list, sort and choose.

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "client/game/rules/items/LowMainObject.h"

namespace halvard {

// One place of a grid.
struct InventorySlotData {
    int32_t Slot = 0;
    ItemObject MainObject;
    // These follow from the object.
    eItemType CurrentItemType = eItemType::eItemType_None;
    uint32_t Tid = 0;
    uint64_t Gsn = 0;  // 0 for stacks

    bool SelectCheck = false, UseCheck = false, LockCheck = false, EmptyItemCountCheck = false;

    InventorySlotData() = default;
    InventorySlotData(int32_t _Slot, ItemObject Obj) { Init(_Slot, std::move(Obj)); }

    // Shows another object, without marks. One that has no type leaves the type as it was.
    void Init(int32_t _Slot, ItemObject Obj);
};

// What the order of the inventory looks at.
struct InventorySortData {
    uint32_t Grade = 0;
    float StackWeight = 0;
    uint32_t Enchant = 0;
    uint32_t Tid = 0;
    uint32_t EquipSlot = 0;
    ItemObject Target;
    uint32_t SortOrder = 0;
    uint32_t RuneSetNum = 0;

    uint32_t Type() const { return GetNewSortType(EquipSlot); }
    bool isAscending() const { return SortOrder % 10 == 0; }

    // The place of an equipment slot in the order: its number, but bracelets go before rings.
    static uint32_t GetNewSortType(uint32_t equipSlot);
};

// The player's own order, as the device remembers it.
struct InventorySaveData {
    std::vector<std::string> NormalItemList, RuneItemList;
    FIELDS(InventorySaveData, NormalItemList, RuneItemList)
};
struct StorageSaveData {
    std::vector<std::string> AllStorageItemList;
    FIELDS(StorageSaveData, AllStorageItemList)
};
struct StorageSortData {
    uint32_t TableType = 0;
    uint64_t Gsn = 0;
    uint64_t ItemCount = 0;
};

// An item that the player has chosen, and how many of it.
class SelectItemData {
public:
    eItemType ItemType;
    uint64_t ItemGsn;  // the Tid for stacks and table rows
    ItemObject MainObject;
    uint64_t MaxCnt = 1;
    uint8_t InventorySlotCheck = 0;

    // In a shop
    uint64_t DungeonCoinItemCost = 0, DungeonFlorinItemCost = 0;
    uint64_t ProductItemCount = 1;  // in each product
    uint32_t ShopCostTid = 0;       // the item that pays

    // The object is a copy made for the choice: a stack or a view takes over the chosen count.
    SelectItemData(eItemType _ItemType, uint64_t _ItemGsn, uint64_t _ItemCnt, ItemObject _MainObject);

    uint64_t ItemCnt() const { return _itemCnt; }
    void setItemCnt(uint64_t count);  // at most MaxCnt
    uint64_t ProductItemTotalCount() const { return ProductItemCount ? _itemCnt / ProductItemCount : 0; }

private:
    uint64_t _itemCnt = 0;
};

// Of views with the chosen counts.
float weightOf(const std::vector<ItemObject>& chosen);                           // jewels weigh nothing
std::map<uint32_t, uint64_t> proceedsOf(const std::vector<ItemObject>& chosen);  // if sold, by currency

}  // namespace halvard
