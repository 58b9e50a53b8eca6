#pragma once

// Advertisements that players watch for rewards. The client runs without a network for them, so none is ever
// loaded.

#include <cstdint>

#include "engine/core/Action.h"

namespace halvard::AdMgr {

inline void InitModules() {}

inline bool IsLoaded_CashShop(uint32_t /*productTid*/) {
    return false;
}
// Answers whether the player has watched one.
inline void Show_CashShop(uint32_t /*productTid*/, const Action<bool>& result) {
    result(false);
}

}  // namespace halvard::AdMgr
