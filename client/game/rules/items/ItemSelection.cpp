/*
 * Turns item objects into grid slots, choices and totals. An object holds one kind of record at a
 * time, so code that tries the kinds in turn acts on one at most. A choice writes its count back
 * into its record, and the totals read counts through LowMainObject, so the count has to be set
 * before the chosen objects are summed.
 */
#include "client/game/rules/items/ItemSelection.h"

#include <algorithm>

#include "client/base/Saturating.h"

namespace halvard {

using enum eItemType;

// None for an object of another kind, and for an empty record.
template <class T>
static T* recordOf(const ItemObject& object) {
    auto record = std::get_if<Rec<T>>(&object);
    return record ? record->get() : nullptr;
}

void InventorySlotData::Init(int32_t _Slot, ItemObject Obj) {
    Slot = _Slot;
    MainObject = std::move(Obj);
    // Cleared first, because an object without a record reaches none of the calls below and would
    // otherwise keep the ids of the item shown before.
    Gsn = Tid = 0;
    SelectCheck = UseCheck = LockCheck = EmptyItemCountCheck = false;

    auto show = [this](eItemType type, uint64_t tid, uint64_t gsn) {
        CurrentItemType = type;
        Tid = uint32_t(tid);
        Gsn = gsn;
    };
    if (auto item = recordOf<ItemInfo>(MainObject)) show(eItemType_Item, item->Tid, 0);
    if (auto item = recordOf<UniqueItemInfo>(MainObject))
        show(eItemType_Item, item->item_id, item->unique_item_gsn);
    if (auto equipment = recordOf<EquipmentInfo>(MainObject))
        show(eItemType_Equipment, equipment->Tid, equipment->Gsn);
    if (auto rune = recordOf<RuneInfo>(MainObject)) show(eItemType_Rune, rune->Tid, rune->Gsn);
    if (auto jewel = recordOf<JewelInfo>(MainObject)) show(eItemType_Jewel, jewel->Tid, jewel->Gsn);
    if (auto view = recordOf<ViewLowDataInfo>(MainObject)) show(view->CurrentItemType, view->Tid, view->Gsn);
}

uint32_t InventorySortData::GetNewSortType(uint32_t equipSlot) {
    constexpr uint32_t ring = 12, bracelet = 13;
    return equipSlot == ring ? bracelet : equipSlot == bracelet ? ring : equipSlot;
}

SelectItemData::SelectItemData(eItemType _ItemType, uint64_t _ItemGsn, uint64_t _ItemCnt,
                               ItemObject _MainObject)
    : ItemType(_ItemType), ItemGsn(_ItemGsn), MainObject(std::move(_MainObject)) {
    // The limit has to be read before setItemCnt overwrites the same field. With a stack of 50 and
    // a wish for 70, MaxCnt becomes 50 and the record keeps 50; a later choice of 10 changes the
    // record but not MaxCnt, so the count can rise again. Pieces keep the limit of 1.
    if (auto stack = recordOf<ItemInfo>(MainObject)) MaxCnt = stack->Cnt;
    if (auto view = recordOf<ViewLowDataInfo>(MainObject)) MaxCnt = view->ItemCount;
    setItemCnt(_ItemCnt);
}

void SelectItemData::setItemCnt(uint64_t count) {
    _itemCnt = std::min(count, MaxCnt);
    if (auto stack = recordOf<ItemInfo>(MainObject)) stack->Cnt = _itemCnt;
    if (auto view = recordOf<ViewLowDataInfo>(MainObject)) view->ItemCount = _itemCnt;
}

float weightOf(const std::vector<ItemObject>& chosen) {
    float weight = 0;
    for (const ItemObject& object : chosen)
        if (const LowMainObject thing(object); thing.CurrentData.CurrentItemType != eItemType_Jewel)
            weight += thing.ItemWeight() * float(thing.ItemCount());
    return weight;
}

std::map<uint32_t, uint64_t> proceedsOf(const std::vector<ItemObject>& chosen) {
    std::map<uint32_t, uint64_t> sums;
    for (const ItemObject& object : chosen) {
        const LowMainObject thing(object);
        const auto price = thing.GetSellItemInfo();
        // Skipped before the map is touched, so a currency that would bring nothing gets no entry.
        if (!price || price->SellItemCount == 0) continue;
        uint64_t& sum = sums[price->SellItemTid];
        // The price is for one unit: 3 units at 20 and 5 at 10 in one currency give 60 + 50 = 110.
        // Saturating keeps a huge total from wrapping round to a small one.
        sum = saturatingAdd(sum, saturatingProduct(price->SellItemCount, thing.ItemCount()));
    }
    return sums;
}

}  // namespace halvard
