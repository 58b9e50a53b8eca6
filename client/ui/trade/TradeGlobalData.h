#pragma once

namespace halvard {

// What the player has marked on the trade market.
class TradeGlobalData {
public:
    void Reset();
};

}  // namespace halvard
