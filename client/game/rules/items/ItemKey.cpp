/*
 * Translates between things and their keys: of() reduces a record or view to kind, number and time
 * limit, and find() goes back to the store for the current record. Both must agree on which number
 * names which kind.
 */
#include "client/game/rules/items/ItemKey.h"

#include "client/game/store/InventoryStore.h"

namespace halvard {

using enum eItemType;

ItemKey ItemKey::of(const ItemObject& object) {
    if (auto stack = recordIn<ItemInfo>(object)) return ofStack(stack->Tid);
    if (auto piece = recordIn<EquipmentInfo>(object)) return {eItemType_Equipment, piece->Gsn};
    if (auto rune = recordIn<RuneInfo>(object)) return {eItemType_Rune, rune->Gsn};
    if (auto jewel = recordIn<JewelInfo>(object)) return {eItemType_Jewel, jewel->Gsn};
    if (auto item = recordIn<UniqueItemInfo>(object)) return {eItemType_Item, item->unique_item_gsn, true};
    return of(LowMainObject(object));
}

ItemKey ItemKey::of(const LowMainObject& item) {
    if (item.GSN() == 0) return {};
    const eItemType kind = item.CurrentData.CurrentItemType;
    // A stack's view has its Tid as GSN. An item with GSN 900 and TID 12 is therefore
    // time-limited, while 12 and 12 is a stack.
    const bool isTimeLimited = item.NetUniqueItemInfo || (kind == eItemType_Item && item.GSN() != item.TID());
    return {kind, item.GSN(), isTimeLimited};
}

ItemObject ItemKey::find() const {
    auto ifAny = [](auto record) { return record ? ItemObject(record) : ItemObject(); };
    const auto owned = InventoryStore::instance();
    // Must come before the test for items, as these have that kind too and their Gsn would be
    // looked up as a Tid.
    if (isTimeLimited) return ifAny(findBy(owned->UniqueItemInfos, &UniqueItemInfo::unique_item_gsn, number));
    if (kind == eItemType_Item) return ifAny(owned->GetItem(number));
    if (kind == eItemType_Equipment) return ifAny(owned->GetEquipment(number));
    if (kind == eItemType_Rune) return ifAny(owned->GetRune(number));
    if (kind == eItemType_Jewel) return ifAny(owned->GetJewelInfo(number));
    return {};
}

}  // namespace halvard
