/*
 * Lets a product be paid for by watching an advertisement, and buys it once the film has been
 * watched. Show_CashShop starts Watch, which loads and shows the film, answers its callback and,
 * after a reward, goes on with GiveReward. That one starts the waiting time, sends the purchase
 * and loads the next film shortly before the wait is over. Both routines run on the Ads singleton
 * and not on the popup that asked, so they go on after it has closed.
 */
#include "client/ui/shop/AdMgr.h"

#include "client/base/EventListner.h"
#include "client/base/Reply.h"
#include "client/base/Singletons.h"
#include "client/data/ConfigLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/connection/MClient.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/rules/shop/ProductOffer.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/net/protocol/shop.h"
#include "client/platform/ADJustMgr.h"
#include "client/services/Leaving.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/shop/ShopBuy.h"
#include "client/ui/shop/UIShopBuyInfoPanel.h"

namespace halvard {
namespace {

using Product = Row<ShopLowData::ShopInfoInfo>;

// GiveReward starts the wait under this key and secondsToWait reads it, so both must use the same
// one.
constexpr std::string_view kWaitKey = "ShopAdWaitingTime";

struct Ads : Immortal<Ads> {
    std::optional<AdNetwork> network;

    Routine Watch(Product product, Action<bool> watched);
    Routine GiveReward(Product product);
};

// Empty for a product of another type, which the callers take as having no advertisement.
std::string unitOf(const ShopLowData::ShopInfoInfo& product) {
    return std::string(product.ProductType == kAdvertisedProduct ? product.GoogleAdID : "");
}

Routine Ads::Watch(Product product, Action<bool> watched) {
    constexpr int mostTries = 20;
    constexpr double longestFilm = 600;
    constexpr uint32_t nothingText = 10005029;
    const std::string unit = unitOf(*product);
    auto outcome = AdOutcome::NotShown;
    ADJustMgr::TrackEvent(eADJustEvent::ADViewStart);
    // Each try begins with a pause of one second, so a film that never loads is given up after
    // about 20 seconds. Without a network or a unit the loop is skipped, and the player gets the
    // same message.
    for (int tries = 0; tries < mostTries && network && !unit.empty() && outcome == AdOutcome::NotShown;
         ++tries) {
        UIMgr::ShowIndicatorPanel(true);
        co_await seconds(1);
        if (!network->isLoaded(unit)) {
            network->load(unit);  // it may have failed before
            continue;
        }
        UIMgr::ShowIndicatorPanel(false);  // it would end while a long one is watched
        const Reply<AdOutcome> ended;
        network->show(unit, ended);
        outcome = co_await ended.within(longestFilm);
    }
    UIMgr::ShowIndicatorPanel(false);
    if (outcome == AdOutcome::NotShown) {
        ADJustMgr::TrackEvent(eADJustEvent::ADViewFail);
        refuseWith(nothingText);
    } else {
        ADJustMgr::TrackEvent(eADJustEvent::ADView);
    }
    if (outcome == AdOutcome::Closed) AdMgr::ProcessAdLoad(*product);  // for the next attempt
    // Answered before the purchase begins, so that the popup can close without waiting for the
    // server.
    watched(outcome == AdOutcome::Rewarded);
    if (outcome == AdOutcome::Rewarded) co_await GiveReward(product);
}

// What was watched must not be lost because the connection has just broken.
Routine Ads::GiveReward(Product product) {
    constexpr int mostTries = 3;
    constexpr double answerTime = 60, loadTime = 8, reconnectTime = 120;
    constexpr uint32_t waitRow = 60000001;  // in milliseconds
    ADJustMgr::TrackEvent(eADJustEvent::ADViewSuccess);
    UILogic::GetRefreshTime(uint32_t(LowDataMgr::GetConfigValue(waitRow, 30000) / 1000), kWaitKey);
    const auto cost = LowDataMgr::GetShopCostInfo_ShopTid(product->TID);
    // The deadline is set once for all tries: after 120 seconds they go ahead even without a
    // connection, so the routine cannot hang here.
    const auto isInTouch = [latest = Time::now() + reconnectTime] {
        return (MClient::isConnect() && !UILogic::IsReconnectTrying()) || Time::now() >= latest;
    };
    // Without a cost row nothing is sent, but the update event and the next loading still follow.
    for (int tries = 0; cost && tries < mostTries; ++tries) {
        co_await until(isInTouch);
        const Reply<bool> isBought;
        UIMgr::ShopBuy(product->TID, 1, cost->TID, [=](const Rec<ResShopBuy>& reply, bool opensBoxes) {
            if (reply) UILogic::showPurchase(product, 1, reply, opensBoxes);
            isBought(bool(reply));
        });
        if (co_await isBought.within(answerTime)) break;
        co_await seconds(2);
    }
    fire(ShopDataUpdateEvent);
    // With 30 seconds left it sleeps for 22 and loads in the last 8; with 5 left it loads at once.
    co_await seconds(float(std::max(AdMgr::secondsToWait() - loadTime, 0.0)));
    AdMgr::ProcessAdLoad(*product);
}

}  // namespace

void AdMgr::useNetwork(std::optional<AdNetwork> network) {
    Ads::instance()->network = std::move(network);
}

void AdMgr::ProcessAdLoad(const ShopLowData::ShopInfoInfo& product) {
    const std::string unit = unitOf(product);
    const auto& network = Ads::instance()->network;
    if (network && !unit.empty() && !network->isLoaded(unit)) network->load(unit);
}

bool AdMgr::IsLoaded_CashShop(const ShopLowData::ShopInfoInfo& product) {
    const std::string unit = unitOf(product);
    const auto& network = Ads::instance()->network;
    return network && !unit.empty() && network->isLoaded(unit);
}

void AdMgr::Show_CashShop(Product product, Action<bool> watched) {
    const auto ads = Ads::instance();
    ads->start(ads->Watch(product, std::move(watched)));
}

double AdMgr::secondsToWait() {
    return std::max(UILogic::GetRefreshRemainSecond(kWaitKey), 0.0);
}

}  // namespace halvard
