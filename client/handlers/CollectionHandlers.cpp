/*
 * Applies changes in item and equipment collections: what was registered leaves the inventory, and
 * the collection entry is stored. Removing an entry runs the other way, returning items and
 * charging a cost. Pieces pass through the shared gain helper even when they are deleted, because
 * their record carries their state.
 */
#include "client/game/connection/Handler.h"
#include "client/game/store/CollectionStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/collections.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/making.h"
#include "client/net/protocol/runes.h"
#include "client/services/RedDotManager.h"

namespace halvard {

// The reply to a registration names everything but a rune.
static void useUpRuneIn(const ItemCollectionInfo& slot) {
    if (eItemType(*slot.item_type) != eItemType::eItemType_Rune) return;
    const auto rune = InventoryStore::instance()->GetRune(slot.item_gsn);
    // The rune may already have left the inventory; there is nothing to use up then.
    if (!rune) return;
    // Marks the rune as the server would mark a deleted piece, so that gain takes it out.
    rune->StateType = PieceState::Removed;
    gain(rune);
}

HANDLER(OnAddItemCollection, ResAddItemCollection) {
    gain(message->DeleteEquipmentInfo, message->DeleteJewelInfo);
    spend(message->DeleteItemInfo);
    // The entry may be absent, hence the check before it is dereferenced.
    if (message->AddItemCollectionInfo) useUpRuneIn(*message->AddItemCollectionInfo);
    CollectionStore::instance()->AddItemCollectionInfo(message->AddItemCollectionInfo);
    RedDotManager::OnEventSellComplete();
}

HANDLER(OnRemoveItemCollection, ResRemoveItemCollection) {
    NetData::instance()->ItemCollectionStatusDic.clear();  // the server sends it anew
    CollectionStore::instance()->ResetItemCollectionInfos(message->listItemCollectioninfos);
    gain(message->listAddItemInfo);
    spend(message->UseItemInfo);
}

HANDLER(OnEquipAddCollection, ResEquipAddCollection) {
    if (const auto entry = message->AddEquipmentCollectionInfo)
        CollectionStore::instance()->EquipmentCollectionInfos.push_back(entry);
    gain(message->DeleteEquipmentInfo);
}

}  // namespace halvard
