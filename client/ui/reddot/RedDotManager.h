#pragma once

// Which badges show. A badge is a kind of place and the id of what is shown there.

#include <cstdint>

#include "engine/core/Action.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

enum class ERedDotPoints : int32_t;  // 0 is none

namespace RedDotManager {

inline bool IsShowRedDot(ERedDotPoints, uint64_t /*id*/) {
    NOT_BUILT("RedDotManager.IsShowRedDot");
    return false;
}
// Told of each change of one badge.
inline void RegisterPointEvent(ERedDotPoints, uint64_t /*id*/, Action<>) {
    NOT_BUILT("RedDotManager.RegisterPointEvent");
}
inline void RemovePointEvent(ERedDotPoints, uint64_t /*id*/, const Action<>&) {
    NOT_BUILT("RedDotManager.RemovePointEvent");
}

}  // namespace RedDotManager
}  // namespace halvard
