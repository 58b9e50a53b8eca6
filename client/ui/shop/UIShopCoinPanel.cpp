/*
 * Fits the common shop screen to the coin shop: it names the tile, the HUD panel and the badges,
 * and picks the goods of shop type 6. Opening it also refreshes the wallet where there is one, and
 * takes notice of a coin purchase that is still running or overdue.
 */
#include "client/ui/shop/UIShopCoinPanel.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/requests/ShopRequests.h"
#include "client/game/store/NetData.h"
#include "client/game/store/ShopStore.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/ui/hud/field/HUDPanel_SubMoney.h"
#include "client/ui/shop/ShopTile.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"

namespace halvard {

SCREEN(UIShopCoinPanel, "Popup/Shop/UIShopCoinPanel")
HINTS(UIShopCoinPanel, ShopScreen::boxWith(10000770, classInfo<UIShopCoinItem>()))

void UIShopCoinPanel::OnCashTabShotCut() {
    constexpr uint32_t currencyRow = 10004001;
    const auto product = uint32_t(LowDataMgr::GetConfigValue(currencyRow));
    // A config value of 0 opens nothing. A product that is not in the table still opens the shop,
    // without a page to turn to.
    if (product) UIMgr::Open<UIShopCoinPanel>(pageOf(product));
}

void UIShopCoinPanel::Init() {
    ShopScreen::Init();
    onEvent<&UIShopCoinPanel::Refresh>(this, CoinShopDataUpdateEvent);
    if (NetData::instance()->isWalletPossible) MClient::ReqWalletRefresh();
    if (MClient::isBuyingWithCoins()) UIMgr::ShowShopModePanel(true, true);
    if (MClient::isCoinPurchaseOverdue()) UILogic::signInSoon(true);
}

ShopScreen::Kind UIShopCoinPanel::kind() const {
    return {UIPaging::Create<UIShopCoinItem>, ePanelType::CoinShopPanel, ERedDotPoints::HUD_COINSHOP_MAINTAB};
}

ShopScreen::Tabs UIShopCoinPanel::ProductsOnSale() const {
    constexpr uint32_t coinShop = 6;
    // The flags are read from the store at each call, so a Refresh after the event sees the new
    // ones.
    return LowDataMgr::GetDungeonShopInfoData(coinShop, ShopStore::instance()->m_ShopInfoProductFlagList);
}

}  // namespace halvard
