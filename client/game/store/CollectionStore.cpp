/*
 * Stores what is registered in collections and announces changes to item collections. A single
 * slot is merged and then reported to the badges, to the listeners of its collection and as a
 * global message. A batch is written through a temporary map first, and then fires one update
 * event for each collection it touched.
 */
#include "client/game/store/CollectionStore.h"

#include <map>
#include <set>

#include "client/base/EventListner.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/MessageEvents.h"
#include "client/net/protocol/collections.h"
#include "client/net/protocol/runes.h"
#include "client/services/RedDotManager.h"

namespace halvard {

static auto collectionAndSlot(const ItemCollectionInfo& info) {
    // The key is the pair: slot 1 of collection 5 and slot 1 of collection 6 are two records.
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
    // The merge comes before the calls below, so whoever reacts to them already finds the new
    // state.
    merge(ItemCollectionInfos, info, collectionAndSlot);
    RedDotManager::ItemCollectionUpdateEvent(info->collection_id);
    fire(ItemCollectionUpdateEvent, info->collection_id);
    fire(GlobalMessageUpdate, eGlobalMessageEventType::ItemCollectionPanelClose);
}

// They may be hundreds.
void CollectionStore::ResetItemCollectionInfos(const Records<ItemCollectionInfo>& slots) {
    std::map<std::pair<uint32_t, uint32_t>, Rec<ItemCollectionInfo>> known;
    // The map spares a search through the whole list for each incoming slot. It shares its records
    // with the list, so a write through it reaches the list too.
    for (const auto& slot : ItemCollectionInfos) known.try_emplace(collectionAndSlot(*slot), slot);
    std::set<uint32_t> changed;
    for (const auto& slot : slots) {
        if (!slot) continue;
        // try_emplace leaves an existing entry as it is and returns it. A slot that is new here
        // and comes again later in the batch is therefore overwritten, not listed twice.
        const auto [listed, isNew] = known.try_emplace(collectionAndSlot(*slot), slot);
        if (isNew)
            ItemCollectionInfos.push_back(slot);
        else
            *listed->second = *slot;
        changed.insert(slot->collection_id);
    }
    // Events wait until all slots are written, so no listener sees half a reset. Ten slots of one
    // collection fire one event, and the badges and the global message are left out.
    for (uint32_t collection : changed) fire(ItemCollectionUpdateEvent, collection);
}

void CollectionStore::AddRuneCollecctionInfo(const Rec<RuneCollectionInfo>& info) {
    replace(RuneCollectionInfos, info, &RuneCollectionInfo::CollectionTid);
}

}  // namespace halvard
