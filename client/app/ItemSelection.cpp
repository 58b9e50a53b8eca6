/*
 * Describes an inventory slot and a chosen amount of an item, both around a variant that holds one
 * of several record types. The constructors try each type with get_if; as a variant holds one
 * alternative at a time, at most one branch applies.
 */
#include "client/app/ItemSelection.h"

#include <algorithm>

namespace halvard {

using enum eItemType;

InventorySlotData::InventorySlotData(int32_t _Slot, ItemObject Obj)
    : Slot(_Slot), MainObject(std::move(Obj)) {
    auto show = [this](eItemType type, uint64_t tid, uint64_t gsn) {
        CurrentItemType = type;
        Tid = uint32_t(tid);
        Gsn = gsn;
    };
    // A plain item is known by its Tid alone, so its Gsn is 0.
    if (auto item = std::get_if<Rec<ItemInfo>>(&MainObject)) show(eItemType_Item, (*item)->Tid, 0);
    if (auto equipment = std::get_if<Rec<EquipmentInfo>>(&MainObject))
        show(eItemType_Equipment, (*equipment)->Tid, (*equipment)->Gsn);
    if (auto rune = std::get_if<Rec<RuneInfo>>(&MainObject)) show(eItemType_Rune, (*rune)->Tid, (*rune)->Gsn);
    if (auto jewel = std::get_if<Rec<JewelInfo>>(&MainObject))
        show(eItemType_Jewel, (*jewel)->Tid, (*jewel)->Gsn);
    if (auto view = std::get_if<Rec<ViewLowDataInfo>>(&MainObject))
        show((*view)->CurrentItemType, (*view)->Tid, (*view)->Gsn);
}

SelectItemData::SelectItemData(eItemType _ItemType, uint64_t _ItemGsn, uint64_t _ItemCnt,
                               ItemObject _MainObject)
    : ItemType(_ItemType), ItemGsn(_ItemGsn), MainObject(std::move(_MainObject)) {
    // The limit must be read before setItemCnt, which overwrites the same count in the record.
    if (auto stack = std::get_if<Rec<ItemInfo>>(&MainObject)) MaxCnt = (*stack)->Cnt;
    if (auto view = std::get_if<Rec<ViewLowDataInfo>>(&MainObject)) MaxCnt = (*view)->ItemCount;
    setItemCnt(_ItemCnt);
}

// With a stack of 20, asking for 5 writes 5 into the record, and asking for 30 later gives 20,
// because MaxCnt still holds the first count.
void SelectItemData::setItemCnt(uint64_t count) {
    _itemCnt = std::min(count, MaxCnt);
    if (auto stack = std::get_if<Rec<ItemInfo>>(&MainObject)) (*stack)->Cnt = _itemCnt;
    if (auto view = std::get_if<Rec<ViewLowDataInfo>>(&MainObject)) (*view)->ItemCount = _itemCnt;
}

}  // namespace halvard
