#pragma once

// What the character sells, has bought and has settled on the market.

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"

namespace halvard {

struct TradeMarketBuyHistoryInfo;
struct TradeMarketCalculateHistoryInfo;
struct TradeMarketInfo;

class TradeStore : public Store<TradeStore> {
public:
    Records<TradeMarketInfo> TradeMarketInfos;
    Records<TradeMarketBuyHistoryInfo> TradeMarketBuyHistoryInfos;
    Records<TradeMarketCalculateHistoryInfo> TradeMarketCalculateHistoryInfos;
};

}  // namespace halvard
