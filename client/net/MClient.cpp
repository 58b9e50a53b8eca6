/*
 * Answers these requests within the call itself, after a NOT_BUILT note: purchase and retry get an
 * empty record, the item use gets -1, which callers must read as an error.
 */
#include "client/net/MClient.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void MClient::ShopBuy(uint32_t /*Tid*/, uint64_t /*Cnt*/, uint32_t /*CostTid*/,
                      Action<Rec<ResShopBuy>> callback, const std::string& /*wallet_signpass*/) {
    NOT_BUILT("MClient.ShopBuy");
    callback({});
}

void MClient::CoinRewardRetry(int64_t /*purchase_coin_gsn*/, Action<Rec<ResCoinRewardReTry>> callback) {
    NOT_BUILT("MClient.CoinRewardRetry");
    callback({});
}

void MClient::UseItem(uint32_t /*Tid*/, Action<int32_t> callback) {
    NOT_BUILT("MClient.UseItem");
    callback(-1);
}

}  // namespace halvard
