#pragma once

// The coin shop and its web service.

#include <cstdint>

#include "engine/objects/Action.h"

namespace halvard {

struct CoinInfoByDollarData;

namespace UIShopCoinMarketMgr {

// The tables count coins and dollars in millionths.
constexpr double coinsOf(uint64_t tableValue) {
    return double(tableValue) / 1e6;
}

// Asks what dollars cost in coins. The answer tells whether it worked, and for which cost row.
void CoinPayInfoTestCorutine(uint32_t costTid, double dollars,
                             Action<bool, uint32_t, const CoinInfoByDollarData&> callback);

}  // namespace UIShopCoinMarketMgr
}  // namespace halvard
