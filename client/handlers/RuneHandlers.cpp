/*
 * Applies the results of work on runes to the inventory and the collection, takes the materials
 * used and tells RedDotManager after an enchantment or a mix.
 */
#include "client/game/connection/Handler.h"
#include "client/game/store/CollectionStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/runes.h"
#include "client/services/RedDotManager.h"

namespace halvard {

HANDLER(OnRuneAppraise, ResRuneAppraise) {
    gain(message->listRuneInfo);
}

HANDLER(OnRuneEnchant, ResRuneEnchant) {
    gain(message->ChangeRuneInfo);
    spendItem(message->UseItemId, message->UseItemCnt);
    spendItem(message->UseItemId2, message->UseItemCnt2);
    RedDotManager::OnEventRuneEnchant();
}

HANDLER(OnRuneMix, ResRuneMix) {
    // Mixed runes are marked, not erased from the list. They and the materials are gone even if
    // the mix fails; only the new rune depends on Success.
    mark(InventoryStore::instance()->RuneInfos, message->listRemoveRuneGsn, &RuneInfo::StateType,
         PieceState::RuneMixed);
    spend(message->listRemoveItemInfo);
    if (message->Success) gain(message->AddRuneInfo);
    RedDotManager::OnEventSellComplete();
}

HANDLER(OnRuneAddCollection, ResRuneAddCollection) {
    CollectionStore::instance()->AddRuneCollecctionInfo(message->AddRuneCollectionInfo);
    gain(message->RemoveRuneInfo);
}

}  // namespace halvard
