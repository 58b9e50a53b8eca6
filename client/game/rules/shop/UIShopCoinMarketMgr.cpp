#include "client/game/rules/shop/UIShopCoinMarketMgr.h"

#include "client/data/ShopRecords.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

void UIShopCoinMarketMgr::CoinPayInfoTestCorutine(
    uint32_t, double, Action<bool, uint32_t, const CoinInfoByDollarData&> callback) {
    NOT_BUILT("UIShopCoinMarketMgr.CoinPayInfoTestCorutine");
    callback(false, 0, CoinInfoByDollarData());
}

}  // namespace halvard
