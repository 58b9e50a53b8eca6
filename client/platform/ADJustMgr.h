#pragma once

// Attribution: which campaign has brought a player, and how far they came. Without a service the log takes
// the events.

#include <string>

#include "engine/core/Log.h"
#include "engine/core/Reflect.h"

namespace halvard {

enum class eADJustEvent {
    FirstStart,
    TradeMarket_ItemBuy = 11,
    TradeMarket_ItemSellRegist,
    TradeMarket_ItemSellCalculate,
    Login = 15,
    CreateCharacter,
    AccountCreate,
    AssetBundleDownloadStart = 24,
    AssetBundleDownloadEnd = 25,
    Spawn_Polymorph5Cnt,
    Spawn_Pet5Cnt,
    ADViewStart,
    ADView,
    ADViewSuccess,
    ADViewFail
};
NAMES(eADJustEvent, FirstStart, TradeMarket_ItemBuy, TradeMarket_ItemSellRegist,
      TradeMarket_ItemSellCalculate, Login, CreateCharacter, AccountCreate, AssetBundleDownloadStart,
      AssetBundleDownloadEnd, Spawn_Polymorph5Cnt, Spawn_Pet5Cnt, ADViewStart, ADView, ADViewSuccess,
      ADViewFail)

// What one showing of an advertisement has earned.
struct AdRevenue {
    double amount = 0;
    std::string currency;  // as "USD"
};

class ADJustMgr {
public:
    static void InitSetting(bool active) { active_ = active; }
    static void SetDeviceToken(const std::string& /*pushToken*/) {}
    static void TrackEvent(eADJustEvent event) {
        if (active_) logMessage("attribution event " + std::string(nameOf(event)));
    }
    // By the product's own token; without one nobody asks for it.
    static void TrackEventCoinItemTrade(std::string_view token) {
        if (active_ && !token.empty()) logMessage("attribution event " + std::string(token));
    }
    static void GoogleADMOBTrackAdRevenue(const AdRevenue& revenue) {
        if (active_) logMessage("attribution revenue " + std::to_string(revenue.amount) + revenue.currency);
    }
    static void TrackEventLevelUp(uint32_t level) {
        const bool isMilestone = level == 2 || level == 99 || (level % 5 == 0 && level > 0 && level <= 100);
        if (active_ && isMilestone) logMessage("attribution event Level" + std::to_string(level));
    }

private:
    inline static bool active_ = false;
};

}  // namespace halvard
