#pragma once

#include <string>

namespace halvard {

// What the player has marked on the trade market.
class TradeGlobalData {
public:
    void Reset();
    void LoadData(const std::string& json);  // as the server keeps it
};

}  // namespace halvard
