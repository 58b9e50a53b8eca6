#include "client/game/rules/trade/TradeGlobalData.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void TradeGlobalData::Reset() {
    NOT_BUILT("TradeGlobalData.Reset");
}

void TradeGlobalData::LoadData(const std::string& /*json*/) {
    NOT_BUILT("TradeGlobalData.LoadData");
}

}  // namespace halvard
