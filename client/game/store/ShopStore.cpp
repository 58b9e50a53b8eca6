/*
 * Records purchases, counts them against product limits, remembers the latest one on the device
 * and keeps the coin purchases that failed. The purchase and failure lists are filled through
 * merge, so a repeated record updates the listed one.
 */
#include "client/game/store/ShopStore.h"

#include "client/data/tables/ShopLowData.h"
#include "client/game/store/Limits.h"
#include "client/net/protocol/shop.h"
#include "client/net/protocol/wallet.h"
#include "engine/services/Preferences.h"

namespace halvard {

static std::string lastBuyKey(const char* part) {
    // For the character with Cuid 7 the part Tid gives 7_LastBuyShopTid. MainUserInfo must
    // therefore be filled in before anything is saved or loaded.
    return std::to_string(NetData::instance()->MainUserInfo->Cuid) + "_LastBuyShop" + part;
}

Rec<ShopBuyInfo> ShopStore::GetShopBuyInfo(uint32_t tid) const {
    return findBy(ShopBuyinfos, &ShopBuyInfo::product_id, tid);
}

uint32_t ShopStore::GetShopBuyLimitCnt(uint32_t inTid) const {
    const auto product = LowDataMgr::GetShopInfoInfo(inTid);
    // An unknown product counts as never bought.
    if (!product) return 0;
    return countAgainstLimit(ShopBuylimitInfos, LimitType(product->BuyLimitType),
                             &ShopBuylimitInfo::product_id, inTid, &ShopBuylimitInfo::buy_cnt);
}

void ShopStore::AddShopBuyInfo(const Rec<ShopBuyInfo>& info) {
    using B = ShopBuyInfo;
    merge(ShopBuyinfos, info, &B::product_id, &B::buy_cnt, &B::total_buy_cnt, &B::last_buy_dt,
          &B::last_upd_dt);
}

void ShopStore::AddShopBuylimitInfo(const Rec<ShopBuylimitInfo>& info) {
    using L = ShopBuylimitInfo;
    // The key has two parts, so one product can have several records, one for each unit_gsn.
    auto key = [](const L& limit) { return std::pair(*limit.product_id, *limit.unit_gsn); };
    merge(ShopBuylimitInfos, info, key, &L::buy_cnt, &L::last_buy_dt, &L::last_upd_dt);
}

void ShopStore::rememberPurchase(uint32_t Tid, uint32_t CostTid) {
    LastBuyShopTid = Tid;
    LastBuyShopCostTid = CostTid;
    // The signed cast loses nothing: 3000000000 is stored as -1294967296, and LoadNetData casts it
    // back to 3000000000.
    preferences().setInt(lastBuyKey("Tid"), int32_t(Tid));
    preferences().setInt(lastBuyKey("CostTid"), int32_t(CostTid));
    preferences().save();
}

void ShopStore::LoadNetData() {
    LastBuyShopTid = uint32_t(preferences().getInt(lastBuyKey("Tid")));
    LastBuyShopCostTid = uint32_t(preferences().getInt(lastBuyKey("CostTid")));
}

void ShopStore::AddCoinRewardFailInfo(const Rec<CoinRewardFailInfo>& failInfo) {
    merge(coinRewardFailInfos, failInfo, &CoinRewardFailInfo::purchase_coin_gsn);
}

void ShopStore::RemoveCoinRewardInfoByPurchase_coin_gsn(int64_t purchase_coin_gsn) {
    removeBy(coinRewardFailInfos, &CoinRewardFailInfo::purchase_coin_gsn, purchase_coin_gsn);
}

bool ShopStore::HasCoinRewardFailInfo(uint32_t shopTid) const {
    return bool(findBy(coinRewardFailInfos, &CoinRewardFailInfo::shop_tid, shopTid));
}

// Several failures may share a shop_tid; this gives the serial of the one listed first, which is
// what RemoveCoinRewardInfoByPurchase_coin_gsn takes. Once that is removed, the next call gives
// the next one.
int64_t ShopStore::GetCoinRewardFailInfoByPurchase_Gsn(uint32_t shopTid) const {
    const auto failure = findBy(coinRewardFailInfos, &CoinRewardFailInfo::shop_tid, shopTid);
    return failure ? failure->purchase_coin_gsn : 0;
}

}  // namespace halvard
