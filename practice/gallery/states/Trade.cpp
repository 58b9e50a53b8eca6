/*
 * Leads the trade market into each of its views by clicking what a player would click. marketDay
 * prepares the world: it logs in and sees to the offers on the practice server. The routines build
 * on one another, so results goes through purchase, offersOfOre, goodsOf and enterMarket before it
 * takes its own steps. Short waits between the clicks give the panel time to show what the next
 * click looks for.
 */
#include "practice/server/features/Trade.h"
#include "client/ui/trade/UITradeBuyPopup.h"
#include "client/ui/trade/UITradeCalculatorPanel.h"
#include "client/ui/trade/UITradeMarkGroup_Buy.h"
#include "client/ui/trade/UITradeMarkGroup_BuyItem.h"
#include "client/ui/trade/UITradeMarkGroup_BuyMainItem.h"
#include "client/ui/trade/UITradeMarkGroup_Sell.h"
#include "client/ui/trade/UITradeMarket_NumPopup.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UICommonCalculatorPanel.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

using enum UITradeMarketPanel::eTab;

Routine marketDay() {
    co_await practice::loggedIn();
    const auto play = practice::Play::instance();
    play->serveLogin();
    // The list that comes back is not needed here; the call is made for what it does on the
    // server. proceeds asks for the same list again to change it.
    practice::marketOffers(play->server());
}

Routine enterMarket() {
    open<UITradeMarketPanel>();
    co_await seconds(0.2f);
}

// The enum's value is the index of the button, so its order has to be that of the tabs. The
// panel's Groups are indexed by the same values in buying and price.
void turnTo(UITradeMarketPanel::eTab tab) {
    raiseClick(findOne<UITradeMarketPanel>()->ToggleTab->ToggleDatas[size_t(tab)].Button);
}

Ref<UITradeMarkGroup_Buy> buying() {
    return cast<UITradeMarkGroup_Buy>(findOne<UITradeMarketPanel>()->Groups[size_t(Buy)]);
}

// MarketTab numbers the tabs inside the Buy group, not those of the whole panel, which turnTo
// handles.
Routine goodsOf(MarketTab tab) {
    co_await enterMarket();
    raiseClick(buying()->MainTabs->ToggleDatas[size_t(tab)].Button);
    co_await seconds(0.2f);
}

Routine firstPage() {
    co_await goodsOf(MarketTab::Etc);
    // Marks the first two lines under Etc, which at() requires to be there. Only after a wait does
    // the next click turn to the main tab at index 0.
    for (size_t line : {0, 1}) raiseClick(findAll<UITradeMarkGroup_BuyItem>().at(line)->MarkButton);
    co_await seconds(0.2f);
    raiseClick(buying()->MainTabs->ToggleDatas[0].Button);
}

Routine goods() {
    co_await goodsOf(MarketTab::All);
}

Routine kinds() {
    co_await goodsOf(MarketTab::Weapon);
}

Routine offersOfOre() {
    co_await goodsOf(MarketTab::Etc);
    // Finds the ore by its item id rather than by its place in the list. If no line has that id,
    // nothing is clicked and the routine still goes on.
    for (const auto& line : findAll<UITradeMarkGroup_BuyItem>())
        if (line->ItemIcon->ItemTid == 902100061) raiseClick(line->object());
    co_await seconds(0.2f);
}

Routine purchase() {
    co_await offersOfOre();
    // The lines found now are those of the ore's offers, and this is the second. A click on the
    // line itself leads to the purchase, while numberOfAnOffer presses the button within the same
    // line.
    raiseClick(findAll<UITradeMarkGroup_BuyItem>().at(1)->object());
    co_await seconds(0.2f);
}

Routine numberOfAnOffer() {
    co_await offersOfOre();
    raiseClick(findAll<UITradeMarkGroup_BuyItem>().at(1)->NumButton);
}

// The Sell tab must be open already, as the slots of its inventory are searched for the item. The
// click is what brings up the calculator that is awaited here, so the item has to be in the bag.
Routine price(uint32_t tid) {
    const auto selling = cast<UITradeMarkGroup_Sell>(findOne<UITradeMarketPanel>()->Groups[size_t(Sell)]);
    for (const auto& slot : selling->Inventory->slots())
        if (slot->lowMainObject.TID() == tid) raiseClick(slot->object());
    co_await appears<UITradeCalculatorPanel>();
}

Routine pricing() {
    co_await enterMarket();
    turnTo(Sell);
    co_await seconds(0.2f);
    co_await price(901000001);
}

Routine ownOffers() {
    co_await pricing();
    // Confirms the price the calculator starts with; none is typed in. The wait after it lets the
    // first offer go through before the next item is picked.
    raiseClick(findOne<UITradeCalculatorPanel>()->Calculator->ConfirmButton);
    co_await seconds(0.2f);
    co_await price(901000002);
    raiseClick(findOne<UITradeCalculatorPanel>()->Calculator->ConfirmButton);
    co_await seconds(0.2f);
}

Routine proceeds() {
    co_await ownOffers();
    const auto play = practice::Play::instance();
    // No buyer takes part: the player's own offers are marked as sold in the server's list itself,
    // with the server's present date. The loop variable has to be a reference for that, or only
    // copies would change.
    for (practice::Offer& offer : practice::marketOffers(play->server()))
        if (offer.seller == play->me().cuid()) {
            offer.isSold = true;
            offer.completed = practice::Server::date();
        }
    co_await seconds(10);
    // Sell is the tab already open, so the way leads through Buy to enter it anew after the offers
    // have changed on the server. Only then does Calculate follow.
    turnTo(Buy);
    turnTo(Sell);
    co_await seconds(0.2f);
    turnTo(Calculate);
}

Routine results() {
    co_await purchase();
    // purchase ends after a fixed wait, so the popup itself is awaited before its button is
    // pressed.
    co_await appears<UITradeBuyPopup>();
    raiseClick(findOne<UITradeBuyPopup>()->BuyButton);
    co_await seconds(0.2f);
    turnTo(Result);
}

}  // namespace

GALLERY(Trade, state<UITradeMarketPanel>("first page", firstPage).in(marketDay),
        state<UITradeMarketPanel>("goods", goods).in(marketDay),
        state<UITradeMarketPanel>("kinds", kinds).in(marketDay),
        state<UITradeMarketPanel>("offers", offersOfOre).in(marketDay),
        state<UITradeBuyPopup>("", purchase).in(marketDay),
        state<UITradeMarket_NumPopup>("", numberOfAnOffer).in(marketDay),
        state<UITradeCalculatorPanel>("", pricing).in(marketDay),
        state<UITradeMarketPanel>("own offers", ownOffers).in(marketDay),
        state<UITradeMarketPanel>("proceeds", proceeds).in(marketDay),
        state<UITradeMarketPanel>("results", results).in(marketDay))

}  // namespace halvard::gallery
