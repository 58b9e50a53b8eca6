/*
 * Follows timed offers from opening to end: the login and a level open them, a popup shows one
 * offer per tab, a purchase takes moonstones, and a sold-out or ended offer can no longer be
 * bought. The tests first wait for the two login offers, then act through the popup. Where a new
 * day or a passed deadline is needed, they change the client's stores directly.
 */
#include "client/base/EventListner.h"
#include "client/data/tables/PopUpProductLowData.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/rules/events/CustomEventMgr.h"
#include "client/game/rules/reddot/EventRedDotMgr.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/events.h"
#include "client/net/protocol/shop.h"
#include "client/ui/events/EventProductPopUp.h"
#include "client/ui/shop/UIShopBuyInfoPanel.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "tests/client/PlayTest.h"

namespace halvard {
namespace {

constexpr uint32_t endless = 48001, quick = 48002, forLevel = 48003, moonstones = 903400010;

struct Offers : PlayTest {
    Offers() {
        gallery::mountContent(UIMgr::UITexturesPrefabName);
        // The tests count down from 500: one purchase at 60 leaves 440, a refused one leaves all.
        give(moonstones, 500);
    }

    // The tab is switched through its handler, and one frame passes before items and labels are
    // read.
    Ref<EventProductPopUp> openAt(int32_t tab) {
        const auto popup = open<EventProductPopUp>();
        popup->EventTab->OnEventClick(tab);
        frames(1);
        return popup;
    }
    static bool isLit(uint32_t offer) { return EventRedDotMgr::instance().ProductEventLogic.isLit(offer); }
    static size_t openOffers() { return CustomEventMgr::GetOpenProducePopup().size(); }
};

TEST_F(Offers, OpenAtTheLoginAndAtALevel) {
    until([] { return openOffers() == 2; });
    EXPECT_TRUE(isLit(endless));
    EXPECT_TRUE(isLit(quick));
    // Enough experience to reach the level that opens the third offer.
    me.gainExp(5000);
    until([] { return openOffers() == 3; });
    EXPECT_TRUE(isLit(forLevel));
}

TEST_F(Offers, AreBoughtUntilTheyAreSoldOut) {
    until([] { return openOffers() == 2; });
    auto popup = openAt(1);
    // Looking at the tab puts out its red dot.
    EXPECT_FALSE(isLit(quick));
    EXPECT_FALSE(popup->EventProductItems[1]->object()->activeSelf());
    tap(popup->EventProductItems[0]->BuyButton);
    until([] { return bool(findOne<UIShopBuyInfoPanel>()); });
    EXPECT_EQ(me.count(moonstones), 440u);
    tap(findOne<UIShopBuyInfoPanel>()->CloseButton);
    // Looked up again, because the purchase may have replaced the popup; the tab is chosen again
    // for the same reason.
    popup = findOne<EventProductPopUp>();
    ASSERT_TRUE(popup);  // the player comes back to it
    popup->EventTab->OnEventClick(1);
    EXPECT_TRUE(popup->EventProductItems[0]->BuyCompleteButton->activeSelf());
    // With the counts gone, the event has to turn the open popup's button back from sold out to
    // buyable.
    ShopStore::instance()->ShopBuylimitInfos.clear();
    fire(ShopDataUpdateEvent);  // as when a day begins
    EXPECT_TRUE(popup->EventProductItems[0]->BuyButton->activeSelf());
}

TEST_F(Offers, RefusedPurchaseOpensNoResult) {
    until([] { return openOffers() == 2; });
    refuse<ReqShopBuy>();
    const auto popup = openAt(0);
    tap(popup->EventProductItems[0]->BuyButton);
    until([&] { return !popup; });
    // A result panel could still arrive late, so a second passes before its absence counts.
    pass(1);
    EXPECT_FALSE(findOne<UIShopBuyInfoPanel>());
    EXPECT_EQ(me.count(moonstones), 500u);
}

TEST_F(Offers, EndInFrontOfThePlayer) {
    until([] { return openOffers() == 2; });
    const auto popup = openAt(1);
    // Moves the start back while the popup is open, so the offer ends under the player's eyes.
    EventStore::instance()->GetOpenProducePopupInfo(quick)->StartDT = practice::Server::date(-200);
    pass(1.2f);
    EXPECT_EQ(popup->LabelTime->text(), "00:00:00");
    tap(popup->EventProductItems[0]->BuyButton);
    EXPECT_EQ(refusal(), "This offer has ended.");
    EXPECT_EQ(openOffers(), 1u);
}

}  // namespace
}  // namespace halvard
