/*
 * Sends shop and wallet requests, and follows coin purchases apart from the ordinary ones. ShopBuy
 * puts a coin purchase into a waiting slot of its own and starts a timer of five minutes. The wait
 * ends when answerCoinPurchase brings the outcome, or when checkCoinPurchase finds at a login that
 * the purchase was counted or is overdue. CoinPurchase holds the product, count and overdue mark
 * that these steps share.
 */
#include "client/game/requests/ShopRequests.h"

#include <utility>

#include "client/base/Singletons.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/connection/Request.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/shop.h"
#include "client/net/protocol/wallet.h"
#include "client/services/Leaving.h"
#include "client/services/Waiting.h"
#include "engine/text/Trimmed.h"

namespace halvard {
namespace {

// Since no reply arrives under this kind, a coin purchase waits until answerCoinPurchase or
// checkCoinPurchase answers the slot by hand.
constexpr MessageType coinPurchaseSlot = ReqShopBuy::kind;  // no reply is of this kind

bool isCoinProduct(uint64_t tid) {
    constexpr uint8_t coinShop = 6;
    // The range is tested before the cast; otherwise 4294967302 would be looked up as product 6.
    const auto product = std::in_range<uint32_t>(tid) ? LowDataMgr::GetShopInfoInfo(uint32_t(tid)) : nullptr;
    return product && product->ShopType == coinShop;
}

// A wallet takes its time. After that, only a login tells whether the coins are spent.
struct CoinPurchase : Immortal<CoinPurchase> {
    // The total bought before the purchase is what a login is measured against: with 2 before, a
    // total of 3 shows that it went through.
    uint32_t product = 0, boughtBefore = 0;
    bool isOverdue = false;

    // A product without a record counts as 0, so a first purchase also shows as a rise.
    uint32_t bought() const {
        const auto purchases = ShopStore::instance()->GetShopBuyInfo(product);
        return purchases ? *purchases->total_buy_cnt : 0;
    }
    void Begin(uint32_t tid) {
        constexpr float patience = 300;  // seconds
        product = tid;
        boughtBefore = bought();
        isOverdue = false;
        // A timer left from an earlier purchase would mark this one overdue too soon.
        cancel("Overdue");
        after(patience, "Overdue", [this] {
            isOverdue = true;
            // An answer does not stop the timer, so it may fire with nothing waiting; then no
            // login is called for.
            if (MClient::isBuyingWithCoins()) UILogic::signInSoon(UIMgr::IsShowIndicator());
        });
    }
};

}  // namespace

void MClient::ShopBuy(uint32_t Tid, uint64_t BuyCnt, uint32_t CostTid, OnReply<ResShopBuy> callback,
                      const std::string& wallet_signpass) {
    ReqShopBuy request{.Tid = Tid, .Cnt = BuyCnt, .CostTid = CostTid};
    // A password of blanks leaves the field unset, while any other is sent as given, untrimmed.
    if (!trimmed(wallet_signpass).empty()) request.wallet_signpass = wallet_signpass;
    const bool isWithCoins = isCoinProduct(Tid);
    const bool isSent =
        isWithCoins ? ask(request, callback, IfLost::Wait, coinPurchaseSlot) : ask(request, callback);
    // A purchase that was not sent must neither be remembered nor start the timer.
    if (!isSent) return;
    ShopStore::instance()->rememberPurchase(Tid, CostTid);
    if (isWithCoins) CoinPurchase::instance()->Begin(Tid);
}

bool MClient::isBuyingWithCoins() {
    return RecvHandler::isWaiting(coinPurchaseSlot);
}

// The mark alone is not enough, as the timer can set it after the purchase was answered.
bool MClient::isCoinPurchaseOverdue() {
    return isBuyingWithCoins() && CoinPurchase::instance()->isOverdue;
}

bool MClient::answerCoinPurchase(uint64_t product, const Outcome<Message>& outcome) {
    if (!isCoinProduct(product)) return false;
    RecvHandler::answer(coinPurchaseSlot, outcome);
    return true;
}

void MClient::checkCoinPurchase() {
    const auto purchase = CoinPurchase::instance();
    // The store must already hold the counts from the login, or a finished purchase looks
    // unfinished. The callback gets an empty outcome in either case.
    if (purchase->isOverdue || purchase->bought() > purchase->boughtBefore)
        RecvHandler::answer(coinPurchaseSlot, {});
}

void MClient::SellItem(const Records<SellItemInfo>& list, OnReply<ResSellItem> callback) {
    ask(ReqSellItem{.listSellItemInfo = list}, callback);
}

void MClient::GetShopInfoProductFlagList(OnReply<ResGetShopInfoProductFlagList> callback) {
    // Known flags are answered with an empty reply before this returns, so the caller reads them
    // from the store.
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
