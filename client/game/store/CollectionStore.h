#pragma once

// What the character has registered in collections.

#include <cstdint>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/collections.h"
#include "client/net/protocol/forward/runes.h"

namespace halvard {

class CollectionStore : public Store<CollectionStore> {
public:
    Records<ItemCollectionInfo> ItemCollectionInfos;  // one for each slot
    Records<EquipmentCollectionInfo> EquipmentCollectionInfos;
    Records<RuneCollectionInfo> RuneCollectionInfos;

    Rec<ItemCollectionInfo> GetItemCollectionInfo(uint32_t collection, uint32_t slot) const;
    Rec<EquipmentCollectionInfo> GetEquipmentCollectionInfo(uint32_t tid) const;
    Rec<RuneCollectionInfo> GetRuneCollectionInfo(uint32_t tid) const;

    void AddItemCollectionInfo(const Rec<ItemCollectionInfo>& info);  // tells the player that it is filled
    void ResetItemCollectionInfos(const Records<ItemCollectionInfo>& slots);  // as a reset has left them
    void AddRuneCollecctionInfo(const Rec<RuneCollectionInfo>& info);
};

}  // namespace halvard
