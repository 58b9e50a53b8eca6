#pragma once

#include "engine/core/NotBuilt.h"

namespace halvard {

// What the player has marked on the trade market.
class TradeGlobalData {
public:
    void Reset() { NOT_BUILT("TradeGlobalData.Reset"); }
};

}  // namespace halvard
