#pragma once

// What the character sells, has bought and has settled on the market.

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/trade.h"

namespace halvard {

class TradeStore : public Store<TradeStore> {
public:
    Records<TradeMarketInfo> TradeMarketInfos;
    Records<TradeMarketBuyHistoryInfo> TradeMarketBuyHistoryInfos;
    Records<TradeMarketCalculateHistoryInfo> TradeMarketCalculateHistoryInfos;
};

}  // namespace halvard
