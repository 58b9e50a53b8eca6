/*
 * Sends the market's requests: offering an item, and cancelling, buying or settling an offer by
 * its ullTradeMarketGsn. Each call fills one message and leaves the outcome to the callback; no
 * list is kept here.
 */
#include "client/game/requests/TradeRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/trade.h"

namespace halvard {

void MClient::TradeAdd(uint32_t ItemTid, eItemType ItemType, uint64_t ItemGsn, uint64_t ItemCnt,
                       uint64_t Price, OnReply<ResTradeAdd> callback) {
    // ItemTid travels as ItemId, while ItemGsn goes beside it in a field of its own; the two must
    // not be mixed up.
    ask(ReqTradeAdd{._eItemType = ItemType,
                    .ItemGsn = ItemGsn,
                    .ItemId = ItemTid,
                    .ItemCnt = ItemCnt,
                    .Price = Price},
        callback);
}

void MClient::TradeCancel(uint64_t ullTradeMarketGsn, OnReply<ResTradeCancel> callback) {
    ask(ReqTradeCancel{.ullTradeMarketGsn = ullTradeMarketGsn}, callback);
}

void MClient::TradeBuy(uint64_t ullTradeMarketGsn, OnReply<ResTradeBuy> callback) {
    ask(ReqTradeBuy{.ullTradeMarketGsn = ullTradeMarketGsn}, callback);
}

void MClient::TradeCalculate(uint64_t ullTradeMarketGsn, OnReply<ResTradeCalculate> callback) {
    ask(ReqTradeCalculate{.ullTradeMarketGsn = ullTradeMarketGsn}, callback);
}

void MClient::TradeMyListUpdate(OnReply<ResTradeMyListUpdate> callback) {
    // The request needs nothing from the caller, so its field is set to a fixed 0.
    ask(ReqTradeMyListUpdate{.NoneValue = 0}, callback);
}

void MClient::TradeBookMarkUpdate(const std::string& jsonData, OnReply<ResTradeBookMarkUpdate> callback) {
    ask(ReqTradeBookMarkUpdate{.JsonData = jsonData}, callback);
}

}  // namespace halvard
