#pragma once

#include "engine/core/NotBuilt.h"

namespace halvard::GachaDoorSceneMgr {

// The door that opens in a gacha presentation.
inline void HideEvent() {
    NOT_BUILT("GachaDoorSceneMgr.HideEvent");
}

}  // namespace halvard::GachaDoorSceneMgr
