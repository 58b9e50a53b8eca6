/*
 * Both functions hand their own names to NOT_BUILT; neither loads or caches anything itself.
 */
#include "client/game/rules/gacha/GachaEventMgr.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void GachaEventMgr::LoadBackground() {
    NOT_BUILT("GachaEventMgr.LoadBackground");
}

void GachaEventMgr::CachingModels() {
    NOT_BUILT("GachaEventMgr.CachingModels");
}

}  // namespace halvard
