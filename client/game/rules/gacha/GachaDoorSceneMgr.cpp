/*
 * HideEvent hands its own name to NOT_BUILT and does nothing else.
 */
#include "client/game/rules/gacha/GachaDoorSceneMgr.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void GachaDoorSceneMgr::HideEvent() {
    NOT_BUILT("GachaDoorSceneMgr.HideEvent");
}

}  // namespace halvard
