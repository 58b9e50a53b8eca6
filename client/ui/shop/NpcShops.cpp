/*
 * Opening an NPC shop ends at NOT_BUILT; its arguments are unused.
 */
#include "client/ui/shop/NpcShops.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void NPCShopPanel::OpenNpcShop(uint32_t, uint32_t) {
    NOT_BUILT("NPCShopPanel.OpenNpcShop");
}

}  // namespace halvard
