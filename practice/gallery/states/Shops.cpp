/*
 * Shows the shop, its purchase popups and the result of a purchase. Pages of the shop itself are
 * reached through openShop, which hides the day's banners first, and then ShotCut with a category
 * and subcategory. The popups take a row of the shop table instead and open without the shop
 * behind them. The states with coin prices use their own setup, withPrices.
 */
#include "client/data/ShopLookups.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/ui/shop/CashEventPopupPanel.h"
#include "client/ui/shop/ShopBuyPopup.h"
#include "client/ui/shop/UIShopBuyInfoPanel.h"
#include "client/ui/shop/UIShopCoinPanel.h"
#include "client/ui/shop/UIShopCoin_TESSVIK_Popup.h"
#include "client/ui/shop/UIShopDetailInfoPanel.h"
#include "client/ui/shop/UIShopPanel.h"
#include "engine/ui/Controls.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"
#include "practice/server/features/Mail.h"

namespace halvard::gallery {
namespace {

using practice::loggedIn;

// Without its banners.
Ref<UIShopPanel> openShop() {
    // The banners must be marked as not shown before the panel opens, or they could cover the
    // page.
    for (auto banner : EventBanners::ofToday()) EventBanners::setShown(banner->TID, false);
    return open<UIShopPanel>();
}

void showPage(uint32_t category, uint32_t subCategory) {
    openShop()->ShotCut(category, subCategory);
}

void waitForTheNextGift() {
    // The returned time is not used; the call is made for its effect, before the page is opened.
    UILogic::GetRefreshTime(75, "ShopAdWaitingTime");
    showPage(1, 1);
}

// Fills the storage page by mail: two stacks with a count and one piece of equipment without one.
// The pause lets the mail reach the client before the shop opens.
Routine waitingPurchases() {
    constexpr uint32_t purchase = 37107, sword = 902100003, potion = 901000001, moonstone = 903400010;
    auto& me = practice::Play::instance()->me();
    sendMail(me, purchase, eItemType::eItemType_Item, potion, 30);
    sendMail(me, purchase, eItemType::eItemType_Item, moonstone, 100);
    sendMail(me, purchase, eItemType::eItemType_Equipment, sword);
    co_await seconds(0.3f);
    openShop()->ShotCut(UIShopPanel::StorageTabIdx, 0);
}

Routine eleven() {
    const auto popup = open<UIShopItemBuyPanel>({LowDataMgr::GetShopInfoInfo(34021)});
    // Lets the popup set itself up before its button is clicked.
    co_await seconds(0.2f);
    raiseClick(popup->AddButton10);
}

// Serves the popups that take a single shop row as their whole input.
template <class Popup>
Ref<Popup> openProduct(uint32_t product) {
    return open<Popup>({LowDataMgr::GetShopInfoInfo(product)});
}

// A setup, not a state. This is no coroutine, so serveLogin runs as soon as it is called, before
// the village routine is even created.
Routine withPrices() {
    practice::Play::instance()->serveLogin();
    return village();
}

void showResult() {
    // Tabletype 2 goes with the two stacks of items and 1 with the equipment, the same split as
    // between the item types in waitingPurchases.
    std::vector<UIItemIcon::Data> things{{.Tid = 901000001, .Count = 150, .Tabletype = 2},
                                         {.Tid = 901000003, .Count = 15, .Tabletype = 2},
                                         {.Tid = 902100003, .Count = 1, .Enchant = 3, .Tabletype = 1}};
    open<UIShopBuyInfoPanel>({LowDataMgr::GetShopInfoInfo(34011), std::move(things)});
}

}  // namespace

// Lambdas wrap the calls that need arguments, since a state takes a function without parameters.
GALLERY(
    Shops, state<UIShopPanel>("offers", [] { showPage(1, 2); }).in(village),
    state<UIShopPanel>("next gift", waitForTheNextGift).in(loggedIn),
    state<UIShopPanel>("supplies", [] { showPage(2, 1); }).in(loggedIn),
    state<UIShopPanel>("moonstones", [] { showPage(4, 0); }).in(loggedIn),
    state<UIShopPanel>("purchases that wait", waitingPurchases).in(loggedIn),
    state<CashEventPopupPanel>("", [] { open<CashEventPopupPanel>({LowDataMgr::GetEventPopupInfoList()}); }),
    state<UIShopItemBuyPanel>("", eleven).in(loggedIn),
    state<UIShopItemBuyPanel>("advertisement", [] { openProduct<UIShopItemBuyPanel>(34001); }).in(loggedIn),
    state<UIShopDetailInfoPanel>("", [] { openProduct<UIShopDetailInfoPanel>(34011); }).in(loggedIn),
    state<UIShopDetailInfoPanel>("box", [] { openProduct<UIShopDetailInfoPanel>(34035); }).in(loggedIn),
    state<UIShopDetailInfoPanel>("cards", [] { openProduct<UIShopDetailInfoPanel>(35011); }).in(loggedIn),
    state<UIShopBuyInfoPanel>("", showResult).in(loggedIn),
    state<UIShopCoinPanel>("", [] { open<UIShopCoinPanel>(); }).in(withPrices),
    state<UIShopCoinItemBuyPanel>("", [] { openProduct<UIShopCoinItemBuyPanel>(34051); }).in(withPrices),
    state<UIShopCoinItemBuyPanel>("stake", [] { openProduct<UIShopCoinItemBuyPanel>(34052); }).in(withPrices),
    state<UIShopCoin_TESSVIK_Popup>("", [] {
        open<UIShopCoin_TESSVIK_Popup>()->passwordInput->setValue("Moonstone");
    }))

}  // namespace halvard::gallery
