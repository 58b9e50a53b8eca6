#pragma once

#include "engine/core/NotBuilt.h"

namespace halvard::GlobalGachaEventManager {

// Whether a gacha presentation runs.
inline bool EventActive() {
    NOT_BUILT("GlobalGachaEventManager.EventActive");
    return false;
}
// Whether it turns cards just now.
inline bool isCardEventActive() {
    NOT_BUILT("GlobalGachaEventManager.isCardEventActive");
    return false;
}
inline void FirstSceneLoad() {
    NOT_BUILT("GlobalGachaEventManager.FirstSceneLoad");
}
inline void CloseEvent() {
    NOT_BUILT("GlobalGachaEventManager.CloseEvent");
}

}  // namespace halvard::GlobalGachaEventManager
