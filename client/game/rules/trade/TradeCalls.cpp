/*
 * Passes the market screens' requests on to MClient, wrapping each callback with replyTo. Only
 * ServerTradeMyList does more: it limits how often the list is fetched and, on the reply, tells
 * the screens and the badge.
 */
#include "client/game/rules/trade/TradeCalls.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/requests/TradeRequests.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/services/RedDotManager.h"
#include "engine/objects/Time.h"

namespace halvard {

void UILogic::ServerTradeAdd(uint32_t ItemTid, eItemType ItemType, uint64_t ItemGsn, uint64_t ItemCnt,
                             uint64_t Price, Action<bool> SuccessCB) {
    MClient::TradeAdd(ItemTid, ItemType, ItemGsn, ItemCnt, Price, replyTo(SuccessCB));
}

void UILogic::ServerTradeBuy(uint64_t MarketGsn, Action<bool> SuccessCB) {
    MClient::TradeBuy(MarketGsn, replyTo(SuccessCB));
}

void UILogic::ServerTradeCancel(uint64_t MarketGsn, Action<bool> SuccessCB) {
    MClient::TradeCancel(MarketGsn, replyTo(SuccessCB));
}

void UILogic::ServerTradeCalculate(uint64_t MarketGsn, Action<bool> SuccessCB) {
    MClient::TradeCalculate(MarketGsn, replyTo(SuccessCB, Wait::SilentChecked));
}

bool UILogic::ServerTradeMyList(Wait wait) {
    // A reference into GlobalData, so all callers share one cool time; loading the trade data sets
    // it back to 0.
    double& nextTime = GlobalData::instance().TradeData.TradeMarketCoolTime;
    if (Time::now() < nextTime) return false;
    // Set before the request goes out, so a second call is refused even while the first is
    // unanswered.
    nextTime = Time::now() + double(LowDataMgr::GetConfigValue("ExchangeMarketSalesListRenewCoolTime"));
    MClient::TradeMyListUpdate(replyTo(
        [] {
            fire(TradeUpdateEvent);
            RedDotManager::UpdateEvent(ERedDotEvents::TRADEMARKET_CALCULATE);
        },
        wait));
    return true;
}

}  // namespace halvard
