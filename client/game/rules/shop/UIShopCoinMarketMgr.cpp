/*
 * Asks the web service for the price of one dollar amount; a failed request still reaches the
 * callback, with false, row 0 and a default record.
 */
#include "client/game/rules/shop/UIShopCoinMarketMgr.h"

#include "client/data/ShopRecords.h"
#include "client/game/web/NetworkLogic.h"

namespace halvard {

void UIShopCoinMarketMgr::CoinPayInfoTestCorutine(
    uint32_t costTid, double dollars, Action<bool, uint32_t, const CoinInfoByDollarData&> callback) {
    // Captured by copy, so the lambda doesn't depend on this call's locals.
    NetworkLogic::CoinPayInfo({dollars}, [=](const std::optional<CoinInfoByDollarData>& answer) {
        callback(answer.has_value(), answer ? costTid : 0, answer.value_or(CoinInfoByDollarData()));
    });
}

}  // namespace halvard
