/*
 * Answers an item collection event with a single NOT_BUILT call.
 */
#include "client/ui/reddot/RedDotManager.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

void RedDotManager::ItemCollectionUpdateEvent(uint32_t) {
    NOT_BUILT("RedDotManager.ItemCollectionUpdateEvent");
}

}  // namespace halvard
