#pragma once

// Advertisements that players watch for rewards.

#include "engine/core/NotBuilt.h"

namespace halvard::AdMgr {

inline void InitModules() {
    NOT_BUILT("AdMgr.InitModules");
}

}  // namespace halvard::AdMgr
