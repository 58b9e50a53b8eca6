#pragma once

// The market on which players sell to each other.

#include <string>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/items.h"
#include "client/net/protocol/forward/trade.h"

namespace halvard::MClient {

void TradeAdd(uint32_t ItemTid, eItemType ItemType, uint64_t ItemGsn, uint64_t ItemCnt, uint64_t Price,
              OnReply<ResTradeAdd> = {});
void TradeCancel(uint64_t ullTradeMarketGsn, OnReply<ResTradeCancel> = {});
void TradeBuy(uint64_t ullTradeMarketGsn, OnReply<ResTradeBuy> = {});
// Collects the proceeds of a sale.
void TradeCalculate(uint64_t ullTradeMarketGsn, OnReply<ResTradeCalculate> = {});
void TradeMyListUpdate(OnReply<ResTradeMyListUpdate> = {});
void TradeBookMarkUpdate(const std::string& jsonData, OnReply<ResTradeBookMarkUpdate> = {});

}  // namespace halvard::MClient
