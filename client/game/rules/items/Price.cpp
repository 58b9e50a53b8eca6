/*
 * Asks the inventory how much of a price's item is there; item 0 counts as 0 held.
 */
#include "client/game/rules/items/Price.h"

#include "client/game/store/InventoryStore.h"

namespace halvard {

uint64_t Price::held() const {
    return item ? InventoryStore::instance()->GetItemCount(item) : 0;
}

}  // namespace halvard
