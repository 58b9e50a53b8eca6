/*
 * Applies the answers for added unit and account slots: the slot record is taken over if present,
 * then the used item is deducted. The answer to a sort changes nothing here.
 */
#include "client/game/connection/Handler.h"
#include "client/game/store/Gain.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/storage.h"

namespace halvard {

HANDLER(OnSaveInvenSort, ResSaveInvenSort) {}

HANDLER(OnAddUnitSlot, ResAddUnitSlot) {
    takeIfPresent(InventoryStore::instance()->m_UnitSlotInfo, message->UnitSlotinfo);
    spendItem(message->UseItemId, message->UseItemCnt);
}

HANDLER(OnAddAccountSlot, ResAddAccountSlot) {
    takeIfPresent(NetData::instance()->m_AccountSlotInfo, message->AccountSlotinfo);
    spendItem(message->UseItemId, message->UseItemCnt);
}

}  // namespace halvard
