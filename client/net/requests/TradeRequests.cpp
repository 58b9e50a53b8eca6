/*
 * Puts items on the trade market and cancels, buys or settles entries there. An entry is named by
 * its 64-bit ullTradeMarketGsn, which is passed on at full width. Counts and prices aren't checked
 * here.
 */
#include "client/net/requests/TradeRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/trade.h"

namespace halvard {

void MClient::TradeAdd(uint32_t ItemTid, eItemType ItemType, uint64_t ItemGsn, uint64_t ItemCnt,
                       uint64_t Price, OnReply<ResTradeAdd> callback) {
    ReqTradeAdd request;
    // The caller's ItemTid travels under the name ItemId.
    request.ItemId = ItemTid;
    request._eItemType = ItemType;
    request.ItemGsn = ItemGsn;
    request.ItemCnt = ItemCnt;
    request.Price = Price;
    ask(request, callback);
}

void MClient::TradeCancel(uint64_t ullTradeMarketGsn, OnReply<ResTradeCancel> callback) {
    ask(with(&ReqTradeCancel::ullTradeMarketGsn, ullTradeMarketGsn), callback);
}

void MClient::TradeBuy(uint64_t ullTradeMarketGsn, OnReply<ResTradeBuy> callback) {
    ask(with(&ReqTradeBuy::ullTradeMarketGsn, ullTradeMarketGsn), callback);
}

void MClient::TradeCalculate(uint64_t ullTradeMarketGsn, OnReply<ResTradeCalculate> callback) {
    ask(with(&ReqTradeCalculate::ullTradeMarketGsn, ullTradeMarketGsn), callback);
}

void MClient::TradeMyListUpdate(OnReply<ResTradeMyListUpdate> callback) {
    // There is nothing to tell, so the placeholder field is filled with 0 to have a request to
    // send.
    ask(with(&ReqTradeMyListUpdate::NoneValue, 0), callback);
}

void MClient::TradeBookMarkUpdate(const std::string& jsonData, OnReply<ResTradeBookMarkUpdate> callback) {
    // The text is passed on as it is; its JSON isn't parsed here.
    ask(with(&ReqTradeBookMarkUpdate::JsonData, jsonData), callback);
}

}  // namespace halvard
