/*
 * Each function passes its own name to NOT_BUILT and leaves its arguments unused; no badge or
 * listener is stored here.
 */
#include "client/ui/reddot/RedDotManager.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

bool RedDotManager::IsShowRedDot(ERedDotPoints, uint64_t /*id*/) {
    NOT_BUILT("RedDotManager.IsShowRedDot");
    // The same answer for each point and id; the badges in RedDotObjects hide their dot on it.
    return false;
}

void RedDotManager::RegisterPointEvent(ERedDotPoints, uint64_t /*id*/, Action<>) {
    NOT_BUILT("RedDotManager.RegisterPointEvent");
}

void RedDotManager::RemovePointEvent(ERedDotPoints, uint64_t /*id*/, const Action<>&) {
    NOT_BUILT("RedDotManager.RemovePointEvent");
}

void RedDotManager::UpdateEvent(ERedDotEvents, ERedDotPoints, uint64_t /*id*/) {
    NOT_BUILT("RedDotManager.UpdateEvent");
}

void RedDotManager::InitEvent(ERedDotEvents) {
    NOT_BUILT("RedDotManager.InitEvent");
}

}  // namespace halvard
