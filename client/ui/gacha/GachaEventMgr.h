#pragma once

#include "engine/core/NotBuilt.h"

namespace halvard::GachaEventMgr {

// What stands behind all gacha presentations.
inline void LoadBackground() {
    NOT_BUILT("GachaEventMgr.LoadBackground");
}

}  // namespace halvard::GachaEventMgr
