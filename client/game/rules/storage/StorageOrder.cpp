/*
 * Joins the storage as the server lists it with an order saved on the device under a key for each
 * main character. SaveStorageData writes the keys of the things in their shown order, and
 * storedThings reads them back as places and sorts by these.
 */
#include "client/game/rules/storage/StorageOrder.h"

#include <map>

#include "client/game/rules/items/ItemSelection.h"
#include "client/game/rules/items/ItemUids.h"
#include "client/game/rules/local/LocalDataBase.h"
#include "client/game/store/StorageStore.h"
#include "client/net/protocol/storage.h"

namespace halvard {

static std::string storageSaveKey() {
    return "CurStorageSaveData_" + std::to_string(mainCharacter());
}

// Empty for a free slot, and for a piece of which the store has no record.
static LowMainObject thingIn(const StorageInfo& slot) {
    const ItemKey key{eItemType(*slot.ItemType), slot.ItemGsn};
    if (!key.isStack()) return LowMainObject(key.find());
    // A stack's number is its item id, which must fit the 32 bits of Tid. The record is made from
    // the slot alone.
    if (key.number == 0 || !std::in_range<uint32_t>(key.number) || slot.ullItemCount == 0) return {};
    const auto stack = makeRec<ItemInfo>();
    stack->Tid = uint32_t(key.number);
    stack->Cnt = slot.ullItemCount;
    return LowMainObject(stack);
}

std::vector<ItemObject> storedThings() {
    std::multimap<ItemKey, size_t> places;  // two stacks of one item have two
    for (const ItemKey& key : keysOfUids(loadRecord<StorageSaveData>(storageSaveKey()).AllStorageItemList))
        places.emplace(key, places.size());

    std::multimap<size_t, ItemObject> placed;
    for (const auto& slot : StorageStore::instance()->StorageInfos) {
        const LowMainObject thing = thingIn(*slot);
        if (thing.IsEmpty()) continue;
        const auto [first, end] = places.equal_range(ItemKey::of(thing));
        // Each match uses up its place. With a saved order of A, B, A the first stack of A gets
        // place 0, the second place 2, and a third SIZE_MAX, which puts it at the end. Things with
        // equal places keep the order in which they were inserted.
        placed.emplace(first == end ? SIZE_MAX : places.extract(first).mapped(),
                       makeRec<ViewLowDataInfo>(thing.CurrentData));
    }
    std::vector<ItemObject> things;
    for (const auto& [place, thing] : placed) things.push_back(thing);
    return things;
}

void SaveStorageData(const std::vector<ItemObject>& things) {
    std::vector<ItemKey> keys;
    for (const ItemObject& thing : things) keys.push_back(ItemKey::of(thing));
    // Without a main character nothing is saved.
    if (mainCharacter()) preferences().setText(storageSaveKey(), toJson(StorageSaveData{uidsOf(keys)}));
}

}  // namespace halvard
