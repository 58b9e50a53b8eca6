#pragma once

// Records about shop products: advertisements that pay for them, and prices of the coin shop.

#include <cstdint>
#include <string>

#include "engine/core/Reflect.h"

namespace halvard {

enum class eAdProcessType {
    None,
    GetCashShopReward,
    ADLoad,
    RefreshShopItemEvent,
    DisableIndicator,
    ShowCall
};
enum class eAdSelected { NONE, IRONSOURCE, ADMOB, KELVRA, APPLOVIN, PANGLE, TAPJOY, VUNGLE };

// A step of showing a rewarded advertisement, to take once its time has run out.
struct CashShopInfo {
    float LifeTime = 0;  // seconds
    eAdProcessType ProcessType = eAdProcessType::None;
    uint32_t ShopTid = 0;
    eAdSelected SelectedAd = eAdSelected::NONE;
};

// The advertisement units of a product, by network.
struct AdKeyInfo {
    std::string Iron, AdMob, Kelvra, AppLovin, Tapjoy, Pangle, Vungle;
};

// Asks what an amount of dollars costs in the coin shop's currencies, and the answer.
struct DollarData {
    double price = 0;
    FIELDS(DollarData, price)
};
struct CoinInfoByDollar {
    double usdcPrice = 0;
    double gameCreditPrice = 0;
    FIELDS(CoinInfoByDollar, usdcPrice, gameCreditPrice)
};
struct CoinInfoByDollarData {
    int32_t error_code = 0;
    CoinInfoByDollar result;
    FIELDS(CoinInfoByDollarData, error_code, result)
};

}  // namespace halvard
