/*
 * Fills the gallery with merchant screens by playing a short visit to each: open the panel, wait
 * for it to settle, then tap wares or buttons as a player would. The routines for the merchant's
 * own shop share one opening step and then find the panel again by its type. Rows and slots are
 * picked by position, so the states depend on the stock and the bag holding enough entries. The
 * waits matter, because the lists are searched right after them.
 */
#include "client/game/store/ShopStore.h"
#include "client/ui/gacha/UIShopGachaStorage.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/shop/npc/BasketBox.h"
#include "client/ui/shop/npc/NPCPurchaseShopPanel.h"
#include "client/ui/shop/npc/NPCPurchaseShopSettingPanel.h"
#include "client/ui/shop/npc/NPCShopItem.h"
#include "client/ui/shop/npc/NPCShopPanel.h"
#include "client/ui/shop/npc/UIShopDungeonItem.h"
#include "client/ui/shop/npc/UIShopDungeonPanel.h"
#include "client/widgets/items/ChosenThings.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

// A pause follows the second click as well, so each object takes about 0.3 seconds and its taps
// stay apart from those on the next one.
Routine tapTwice(Ref<SceneObject> object) {
    for (int i = 0; i < 2; ++i) {
        raiseClick(object);
        co_await seconds(0.15f);
    }
}

Routine visitMerchant() {
    open<NPCShopPanel>({1, 34501});
    co_await seconds(0.4f);
}

// Searches for the rows afresh on each call, so a list that was rebuilt after an earlier tap does
// no harm. The index counts from zero in the order that findAll gives.
template <class Row>
Ref<SceneObject> rowAt(size_t index) {
    return findAll<Row>().at(index)->object();
}

Routine fullBasket() {
    co_await visitMerchant();
    const auto shop = findOne<NPCShopPanel>();
    // Puts the first, fifth and second wares in the basket, in that order. With two taps each this
    // takes about 0.9 seconds before the add button is clicked.
    for (size_t ware : {0, 4, 1}) co_await tapTwice(rowAt<NPCShopItem>(ware));
    raiseClick(shop->Basket->Chosen->AddButtons[0]);
}

Routine stockSettings() {
    co_await visitMerchant();
    raiseClick(findOne<NPCShopPanel>()->AutoSelectSettingButton);
    co_await seconds(0.1f);
    // The first ware's button is pressed twice and the third ware's once, with no pause between
    // the presses.
    for (size_t ware : {0, 0, 2}) raiseClick(findAll<NPCShopItem>().at(ware)->MaxButton);
}

Routine gear() {
    co_await visitMerchant();
    // Calls the tab list's handler directly with index 2, so no touch on the tab is needed.
    findOne<NPCShopPanel>()->ShopTabList->OnEventClick(2);
}

Routine sale() {
    const auto shop = open<NPCPurchaseShopPanel>();
    co_await seconds(0.4f);
    // The bag is a panel of its own, found by type once the sale has opened. Its grid is fetched
    // once and kept for all three slots.
    const auto bag = findOne<InventoryPanel>()->shownGrid();
    for (size_t slot : {11, 3, 9}) co_await tapTwice(bag->slots().at(slot)->object());
    raiseClick(shop->Chosen->AddButtons[0]);
}

Routine areaShop() {
    const auto shop = open<UIShopDungeonPanel>();
    co_await seconds(0.4f);
    for (size_t ware : {0, 1}) co_await tapTwice(rowAt<UIShopDungeonItem>(ware));
    raiseClick(shop->Basket->Chosen->AddButtons[0]);
}

Routine prizes() {
    const auto page = alone<UIShopGachaStorage>();
    // The page is shown without its usual opener, so OnInit is called by hand, one frame after it
    // is made. The slots are touched only after a further pause.
    co_await nextFrame();
    page->OnInit();
    co_await seconds(0.2f);
    for (size_t slot : {0, 4, 6}) co_await tapTwice(page->GachaStorageGrid->slots().at(slot)->object());
}

}  // namespace

GALLERY(Merchants, state<NPCShopPanel>("basket", fullBasket).in(village),
        state<NPCShopPanel>("stocks", stockSettings).in(village),
        state<NPCShopPanel>("gear", gear).in(village), state<NPCPurchaseShopPanel>("sale", sale).in(village),
        state<NPCPurchaseShopSettingPanel>("").in(practice::loggedIn),
        state<UIShopDungeonPanel>("", areaShop).in(practice::loggedIn),
        state<UIShopGachaStorage>("", prizes).in(practice::loggedIn))

}  // namespace halvard::gallery
