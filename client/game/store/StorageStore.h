#pragma once

// The account's storage.

#include <cstdint>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/storage.h"

namespace halvard {

class StorageStore : public Store<StorageStore> {
public:
    Records<StorageInfo> StorageInfos;  // one for each slot

    void AddStorageInfo(const Rec<StorageInfo>& slot);
    // Of stacks: the first slot with an item, and the count in all of them.
    Rec<StorageInfo> GetStorageItem(uint32_t ItemTid) const;
    uint64_t GetStorageItemCnt(uint32_t ItemTid) const;
};

}  // namespace halvard
