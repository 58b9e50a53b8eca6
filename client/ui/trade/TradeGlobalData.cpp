/*
 * Defines the one method of TradeGlobalData, a class without fields.
 */
#include "client/ui/trade/TradeGlobalData.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void TradeGlobalData::Reset() {
    NOT_BUILT("TradeGlobalData.Reset");
}

}  // namespace halvard
