#include "client/game/store/CollectionStore.h"

#include "client/base/EventListner.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/reddot/RedDotManager.h"
#include "client/game/settings/MessageGlobalData.h"
#include "client/net/protocol/collections.h"
#include "client/net/protocol/runes.h"

namespace halvard {

static auto collectionAndSlot(const ItemCollectionInfo& info) {
    return std::pair(*info.collection_id, *info.slot_id);
}

Rec<ItemCollectionInfo> CollectionStore::GetItemCollectionInfo(uint32_t collection, uint32_t slot) const {
    return findBy(ItemCollectionInfos, collectionAndSlot, std::pair(collection, slot));
}

Rec<EquipmentCollectionInfo> CollectionStore::GetEquipmentCollectionInfo(uint32_t tid) const {
    return findBy(EquipmentCollectionInfos, &EquipmentCollectionInfo::Tid, tid);
}

Rec<RuneCollectionInfo> CollectionStore::GetRuneCollectionInfo(uint32_t tid) const {
    return findBy(RuneCollectionInfos, &RuneCollectionInfo::CollectionTid, tid);
}

void CollectionStore::AddItemCollectionInfo(const Rec<ItemCollectionInfo>& info) {
    if (!info) return;
    merge(ItemCollectionInfos, info, collectionAndSlot);
    RedDotManager::ItemCollectionUpdateEvent(info->collection_id);
    fire(ItemCollectionUpdateEvent, info->collection_id);
    fire(GlobalMessageUpdate, eGlobalMessageEventType::ItemCollectionPanelClose);
}

void CollectionStore::AddRuneCollecctionInfo(const Rec<RuneCollectionInfo>& info) {
    replace(RuneCollectionInfos, info, &RuneCollectionInfo::CollectionTid);
}

}  // namespace halvard
