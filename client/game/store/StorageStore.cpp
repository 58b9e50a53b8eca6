/*
 * Keeps the storage slots and looks up stacks in them by item tid. An item can fill several slots,
 * so finding it stops at the first match while counting goes through them all.
 */
#include "client/game/store/StorageStore.h"

#include "client/base/Saturating.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/storage.h"

namespace halvard {

static bool storesStack(const StorageInfo& slot, uint32_t tid) {
    // For this item type ItemGsn is compared with a tid. The type test keeps out other entries
    // whose ItemGsn happens to be the same number.
    return eItemType(*slot.ItemType) == eItemType::eItemType_Item && slot.ItemGsn == tid;
}

void StorageStore::AddStorageInfo(const Rec<StorageInfo>& slot) {
    merge(StorageInfos, slot, &StorageInfo::Slot);
}

Rec<StorageInfo> StorageStore::GetStorageItem(uint32_t ItemTid) const {
    for (const auto& slot : StorageInfos)
        if (storesStack(*slot, ItemTid)) return slot;
    return nullptr;
}

uint64_t StorageStore::GetStorageItemCnt(uint32_t ItemTid) const {
    uint64_t sum = 0;
    for (const auto& slot : StorageInfos)
        if (storesStack(*slot, ItemTid)) sum = saturatingAdd(sum, *slot->ullItemCount);
    return sum;
}

}  // namespace halvard
