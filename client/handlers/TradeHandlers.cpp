/*
 * Applies the answers of the trade market: goods and costs go to the inventory, and listings and
 * histories to TradeStore, after which TradeUpdateEvent refreshes the screens. Own listings are
 * identified by trade_market_gsn.
 */
#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/store/Gain.h"
#include "client/game/store/TradeStore.h"
#include "client/net/protocol/trade.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"

namespace halvard {
namespace {

Rec<TradeMarketInfo> ownListing(uint64_t gsn) {
    return findBy(TradeStore::instance()->TradeMarketInfos, &TradeMarketInfo::trade_market_gsn, gsn);
}

// The event and the red dot follow whether or not a listing is given, so a caller can pass null
// just to refresh both.
void updateOwnListing(const Rec<TradeMarketInfo>& listing) {
    replace(TradeStore::instance()->TradeMarketInfos, listing, &TradeMarketInfo::trade_market_gsn);
    fire(TradeUpdateEvent);
    RedDotManager::UpdateEvent(ERedDotEvents::TRADEMARKET_CALCULATE);
}

}  // namespace

HANDLER(OnTradeAdd, ResTradeAdd) {
    gain(message->RemoveEquipmentInfo, message->RemoveJewelInfo);
    spend(message->RemoveItemInfo);
    spend(message->UseItemInfo);
    updateOwnListing(message->TradeMarketinfo);
    RedDotManager::OnEventSellComplete();
}

HANDLER(OnTradeCancel, ResTradeCancel) {
    constexpr uint32_t cancelled = 3;
    gain(message->AddEquipmentInfo, message->AddItemInfo, message->AddJewelInfo);
    // The listing is marked in place and stays in the list, where its sell_type tells it apart.
    if (const auto listing = ownListing(message->MarketGsn)) listing->sell_type = cancelled;
    fire(TradeUpdateEvent);
}

HANDLER(OnTradeBuy, ResTradeBuy) {
    gain(message->AddEquipmentInfo, message->AddItemInfo);
    spend(message->UseItemInfo);
    gain(message->AddJewelInfo);
    if (const auto purchase = message->TradeMarketBuyHistoryinfo)
        TradeStore::instance()->TradeMarketBuyHistoryInfos.push_back(purchase);
    fire(TradeUpdateEvent);
}

HANDLER(OnTradeCalculate, ResTradeCalculate) {
    gain(message->AddItemInfo);
    if (const auto sale = message->TradeMarketCalculateHistoryinfo)
        TradeStore::instance()->TradeMarketCalculateHistoryInfos.push_back(sale);
    const auto listing = message->TradeMarketinfo;
    // A listing that isn't among the player's own is turned into null, so it is not handed on for
    // storing, yet the refresh still happens.
    updateOwnListing(listing && ownListing(listing->trade_market_gsn) ? listing : nullptr);
}

HANDLER(OnTradeMyListUpdate, ResTradeMyListUpdate) {
    TradeStore::instance()->TradeMarketInfos = message->listTradeMarketInfo;
}

HANDLER(OnTradeBookMarkUpdate, ResTradeBookMarkUpdate) {}

HANDLER(OnNotiTradeItemSell, NotiTradeItemSell) {
    constexpr uint32_t proceedsWait = 19000365;
    const auto listing = message->TradeMarketinfo;
    // Fetched before the update, which would otherwise leave just the new state to compare. The
    // message appears when addfare_type goes from 0 to 1, so a repeated notice stays silent. A
    // found entry also proves that listing is not null.
    const auto before = listing ? ownListing(listing->trade_market_gsn) : nullptr;
    updateOwnListing(listing);
    if (before && before->addfare_type == 0 && listing->addfare_type == 1) tellPlayer(proceedsWait);
}

}  // namespace halvard
