#pragma once

// What the character has bought, what is on sale, and the account's coin wallet.

#include <cstdint>

#include "client/data/ShopLookups.h"
#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/shop.h"
#include "client/net/protocol/forward/wallet.h"

namespace halvard {

struct PurchaseSuccessInfo;

class ShopStore : public Store<ShopStore> {
public:
    Records<ShopBuyInfo> ShopBuyinfos;
    Records<ShopBuylimitInfo> ShopBuylimitInfos;
    Records<PurchaseSuccessInfo> listPurchaseSuccessInfo;
    ShopInfoProductFlagList m_ShopInfoProductFlagList;

    Rec<ShopBuyInfo> GetShopBuyInfo(uint32_t tid) const;
    // The purchases that count against the limit of a product.
    uint32_t GetShopBuyLimitCnt(uint32_t inTid) const;
    void AddShopBuyInfo(const Rec<ShopBuyInfo>& info);
    void AddShopBuylimitInfo(const Rec<ShopBuylimitInfo>& info);

    // The latest purchase, which a gacha presentation offers to repeat. The device keeps it for each
    // character.
    uint32_t LastBuyShopTid = 0, LastBuyShopCostTid = 0;
    void rememberPurchase(uint32_t Tid, uint32_t CostTid);
    void LoadNetData();  // at the character login

    double usdc = 0, ombreLux = 0, tsvkc = 0;

    // Purchases with coins whose goods did not arrive.
    Records<CoinRewardFailInfo> coinRewardFailInfos;
    void AddCoinRewardFailInfo(const Rec<CoinRewardFailInfo>& failInfo);
    void RemoveCoinRewardInfoByPurchase_coin_gsn(int64_t purchase_coin_gsn);
    bool HasCoinRewardFailInfo(uint32_t shopTid) const;
    int64_t GetCoinRewardFailInfoByPurchase_Gsn(uint32_t shopTid) const;  // 0 for none
};

}  // namespace halvard
