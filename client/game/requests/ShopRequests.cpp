#include "client/game/requests/ShopRequests.h"

#include <utility>

#include "client/data/tables/ShopLowData.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/connection/Request.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/shop.h"
#include "client/net/protocol/wallet.h"
#include "engine/text/Trimmed.h"

namespace halvard {
namespace {

constexpr MessageType coinPurchaseSlot = ReqShopBuy::kind;  // no reply is of this kind

bool isCoinProduct(uint64_t tid) {
    constexpr uint8_t coinShop = 6;
    const auto product = std::in_range<uint32_t>(tid) ? LowDataMgr::GetShopInfoInfo(uint32_t(tid)) : nullptr;
    return product && product->ShopType == coinShop;
}

}  // namespace

void MClient::ShopBuy(uint32_t Tid, uint64_t BuyCnt, uint32_t CostTid, OnReply<ResShopBuy> callback,
                      const std::string& wallet_signpass) {
    ReqShopBuy request{.Tid = Tid, .Cnt = BuyCnt, .CostTid = CostTid};
    if (!trimmed(wallet_signpass).empty()) request.wallet_signpass = wallet_signpass;
    if (ask(request, callback, isCoinProduct(Tid) ? coinPurchaseSlot : ResShopBuy::kind))
        ShopStore::instance()->rememberPurchase(Tid, CostTid);
}

bool MClient::isBuyingWithCoins() {
    return RecvHandler::isWaiting(coinPurchaseSlot);
}

bool MClient::answerCoinPurchase(uint64_t product, const Outcome<Message>& outcome) {
    if (!isCoinProduct(product)) return false;
    RecvHandler::answer(coinPurchaseSlot, outcome);
    return true;
}

void MClient::SellItem(const Records<SellItemInfo>& list, OnReply<ResSellItem> callback) {
    ask(ReqSellItem{.listSellItemInfo = list}, callback);
}

void MClient::GetShopInfoProductFlagList(OnReply<ResGetShopInfoProductFlagList> callback) {
    if (!ShopStore::instance()->m_ShopInfoProductFlagList.byteAr.empty())
        return callback(makeRec<ResGetShopInfoProductFlagList>());
    ask(ReqGetShopInfoProductFlagList{.b = true}, callback);
}

void MClient::ReqWalletRefresh(OnReply<ResWalletBalance> callback) {
    ask(ReqWalletBalance(), callback);
}

void MClient::CoinRewardRetry(int64_t purchase_coin_gsn, OnReply<ResCoinRewardReTry> callback) {
    ask(ReqCoinRewardReTry{.purchase_coin_gsn = purchase_coin_gsn}, callback);
}

}  // namespace halvard
