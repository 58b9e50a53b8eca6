#pragma once

// The requests of the market's screens, behind the wait indicator.

#include <cstdint>

#include "client/game/requests/ServerCall.h"
#include "client/net/protocol/forward/items.h"

namespace halvard::UILogic {

void ServerTradeAdd(uint32_t ItemTid, eItemType ItemType, uint64_t ItemGsn, uint64_t ItemCnt, uint64_t Price,
                    Action<bool> SuccessCB);
void ServerTradeBuy(uint64_t MarketGsn, Action<bool> SuccessCB);
void ServerTradeCancel(uint64_t MarketGsn, Action<bool> SuccessCB);
// Leaves the indicator to the caller, who settles one listing after the other.
void ServerTradeCalculate(uint64_t MarketGsn, Action<bool> SuccessCB);
// The player's own offers; TradeUpdateEvent follows. False within the cool time since the last call.
bool ServerTradeMyList(Wait wait);

}  // namespace halvard::UILogic
