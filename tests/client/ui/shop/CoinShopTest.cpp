/*
 * Tests purchases in the coin shop, where the price comes from a web service and dollar purchases
 * are signed with a wallet password. A test usually runs ask(), pay() and sign() in that order,
 * then waits until the client or the wallet shows the outcome. MClient::isBuyingWithCoins() tells
 * whether a purchase is still waiting, and it can outlast the popup, the shop and the connection.
 * Many tests therefore delay or drop ReqShopBuy and check that the wait is shown while it lasts
 * and ends for the right reason.
 */
#include "client/data/ShopLookups.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/requests/ShopRequests.h"
#include "client/game/store/NetData.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/server.h"
#include "client/net/protocol/shop.h"
#include "client/net/protocol/wallet.h"
#include "client/services/Leaving.h"
#include "client/services/Waiting.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/shop/ShopBuy.h"
#include "client/ui/shop/ShopBuyPopup.h"
#include "client/ui/shop/UIShopBuyInfoPanel.h"
#include "client/ui/shop/UIShopCoinPanel.h"
#include "client/ui/shop/UIShopCoin_TESSVIK_Popup.h"
#include "client/widgets/items/ShopPrices.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/popups/UIShopModePanel.h"
#include "engine/services/Preferences.h"
#include "engine/services/WebRequest.h"
#include "engine/ui/Controls.h"
#include "practice/server/features/Wallet.h"
#include "tests/client/PlayTest.h"

namespace halvard {
namespace {

// These are item ids, as give() and me.count() take them; ask() wants the product ids of the next
// line.
constexpr uint32_t ironOre = 902100061, bought = 903400010, chest = 901000005;
constexpr uint32_t forDollars = 34051, forStaking = 34052, forOre = 34054;  // products

struct CoinShop : PlayTest {
    // A reference into the account, so assigning to it changes the balance the practice server
    // works with. ShopStore holds the client's own copy, which is why some tests check both.
    practice::Wallet& wallet = me.account.extra<practice::Wallet>();

    CoinShop() {
        play->serveLogin();
        // The wallet is filled before the login that brings it to the client, and the wait below
        // makes sure that the 5 has arrived before a test starts.
        wallet = {.isLinked = true, .usdc = 5, .game_credit = 60};
        logIn();
        until([] { return ShopStore::instance()->usdc == 5; });
    }
    ~CoinShop() override { preferences().clear(); }

    Ref<UIShopCoinItemBuyPanel> ask(uint32_t product) {
        const auto popup = open<UIShopCoinItemBuyPanel>({LowDataMgr::GetShopInfoInfo(product)});
        pass(0.3f);  // the web service tells the price
        return popup;
    }
    void pay(const Ref<UIShopCoinItemBuyPanel>& popup) {
        tap(popup->ButtonList->GetItemList<UIShopCoinMoneyItem>().at(0)->object());
    }
    void sign(std::string_view password) {
        const auto popup = findOne<UIShopCoin_TESSVIK_Popup>();
        // A failed ASSERT leaves only sign(); the calling test goes on.
        ASSERT_TRUE(popup);
        popup->passwordInput->setValue(password);
        tap(popup->submitBtn);
    }
    // The wallet is slow.
    Ref<UIShopCoinItemBuyPanel> payUnanswered() {
        preferences().setInt("CurrentPlatformTypeInfo", int32_t(NetData::instance()->ePlatformType));
        loadScene();
        // The request has to be marked for dropping before it is sent. No answer then comes, and
        // the purchase stays open until the test ends it in some other way.
        drop<ReqShopBuy>();
        const auto popup = ask(forDollars);
        pay(popup);
        sign(practice::kWalletPassword);
        return popup;
    }
    static Rec<ShopBuyInfo> purchase() {
        // Matches what payUnanswered() buys, one unit of forDollars, so the client can take it for
        // the purchase it waits for.
        const auto info = makeRec<ShopBuyInfo>();
        info->product_id = forDollars;
        info->total_buy_cnt = 1;
        return info;
    }
};

TEST_F(CoinShop, TakesCoinsForDollarsWithThePassword) {
    auto popup = ask(forDollars);
    pay(popup);
    sign("Moonstone#2");
    until([&] { return !popup; });
    // A wrong password closes the popup but costs nothing and leaves no indicator behind.
    EXPECT_EQ(wallet.usdc, 5);
    EXPECT_FALSE(UIMgr::IsShowIndicator());

    popup = ask(forDollars);
    tap(popup->AddButton);
    // The price for two units has to come from the web service again.
    pass(0.3f);
    pay(popup);
    sign("Moon stone #1");  // blanks do not count
    until([] { return bool(findOne<UIShopBuyInfoPanel>()); });
    // Two units of 100 each. They cost 5 - 3.5 = 1.5, which is 0.75 a unit.
    EXPECT_EQ(me.count(bought), 200u);
    EXPECT_EQ(wallet.usdc, 3.5);
    EXPECT_EQ(ShopStore::instance()->usdc, 3.5);
}

TEST_F(CoinShop, UnknownPriceIsNotFree) {
    play->onWebCall = [](const WebQuery&, WebAnswer& answer) { answer = {.networkError = true}; };
    expectLog("/coin-pay-info has failed");
    pay(ask(forDollars));
    // If a missing price were read as 0, the wallet would cover it and the password popup would
    // open.
    EXPECT_EQ(question(), "Your wallet needs your attention. Open it now?");
    EXPECT_FALSE(findOne<UIShopCoin_TESSVIK_Popup>());
}

TEST_F(CoinShop, OnlyPossiblePasswordsAreSent) {
    const auto popup = open<UIShopCoin_TESSVIK_Popup>(
        {.submitted = [this](const std::string& password) { called += password; }});
    // All but the last break one rule: empty, 7 characters, no capital, no small letter, no digit,
    // no sign, an underscore or a foreign letter in place of a sign, 21 characters. The last one
    // passes because a currency symbol counts as a sign.
    for (std::string_view password :
         {"", "Short#1", "alllower#1", "ALLUPPER#1", "NoDigits#", "NoSign123", "Under_score1", "OnlyLetterß1",
          "MuchTooLongPassword#1", "Fine₩word1"}) {
        popup->passwordInput->setValue(password);
        tap(popup->submitBtn);
    }
    // The callback appends, so a password let through too early would show up in front of this
    // one.
    EXPECT_EQ(called, "Fine₩word1");
    EXPECT_FALSE(popup);
}

TEST_F(CoinShop, StakedCoinsAreOnlyHeld) {
    pay(ask(forStaking));
    sign(practice::kWalletPassword);
    until([&] { return me.count(chest) == 1; });
    EXPECT_EQ(wallet.game_credit, 60);
}

TEST_F(CoinShop, LostRewardIsClaimed) {
    give(ironOre, 20);
    auto popup = ask(forOre);
    pay(popup);
    // The ore is paid but the reward fails, so the client notes a claim and the balance stays at
    // 5.
    until([] { return ShopStore::instance()->HasCoinRewardFailInfo(forOre); });
    until([&] { return !popup; });
    EXPECT_EQ(wallet.usdc, 5);

    popup = ask(forOre);
    // With a claim open there is nothing to pay with, only the button that asks for the reward
    // again: 5 + 2 = 7.
    EXPECT_TRUE(popup->ButtonList->GetItemList<UIShopCoinMoneyItem>().empty());
    tap(popup->ReDemandButton);
    until([&] { return !popup; });
    EXPECT_EQ(wallet.usdc, 7);
    EXPECT_FALSE(ShopStore::instance()->HasCoinRewardFailInfo(forOre));
}

TEST_F(CoinShop, ALateRewardDoesNotUncoverTheNextPurchase) {
    give(ironOre, 20);
    pay(ask(forOre));
    until([] { return ShopStore::instance()->HasCoinRewardFailInfo(forOre); });
    open<UIShopCoinPanel>();
    delay<ReqCoinRewardReTry>(2);
    tap(ask(forOre)->ReDemandButton);
    tap(findOne<UIShopModePanel>()->CloseButton);

    open<UIShopCoinPanel>();
    // The reward is due 2 seconds after its request and this purchase 4 seconds after its own, so
    // the reward arrives while the purchase still waits. It must not take away the indicator that
    // now belongs to the purchase.
    delay<ReqShopBuy>(4);
    pay(ask(forDollars));
    sign("Moonstone#2");
    until([] { return !ShopStore::instance()->HasCoinRewardFailInfo(forOre); });
    EXPECT_TRUE(MClient::isBuyingWithCoins() && UIMgr::IsShowIndicator()) << "he would pay again";
    until([] { return !MClient::isBuyingWithCoins(); });
    EXPECT_FALSE(UIMgr::IsShowIndicator());
}

TEST_F(CoinShop, SlowPurchaseShowsAgainWhenTheShopDoes) {
    give(ironOre, 20);
    delay<ReqShopBuy>(5);
    auto shop = open<UIShopCoinPanel>();
    const auto popup = ask(forOre);
    pay(popup);
    tap(findOne<UIShopModePanel>()->CloseButton);
    // Closing the shop takes the popup along, but the purchase goes on.
    EXPECT_TRUE(!shop && !popup && MClient::isBuyingWithCoins());
    shop = open<UIShopCoinPanel>();
    EXPECT_TRUE(UIMgr::IsShowIndicator());
    until([] { return !MClient::isBuyingWithCoins(); });
    EXPECT_FALSE(UIMgr::IsShowIndicator());
    EXPECT_TRUE(shop);
}

TEST_F(CoinShop, ARefusalLeavesOtherPurchasesAlone) {
    constexpr uint32_t potions = 34021, gold = 101010001;
    give(gold, 500);
    delay<ReqShopBuy>(1);
    pay(ask(forDollars));
    sign("Moonstone#2");
    // Set only after sign(), so the first request keeps its delay of 1 and its refusal comes
    // before this answer. The refusal must not reach the callback of the second purchase.
    delay<ReqShopBuy>(2);
    UIMgr::ShopBuy(potions, 1, potions,
                   [this](const Rec<ResShopBuy>& reply, bool) { called += reply ? "bought" : "refused"; });
    until([] { return !MClient::isBuyingWithCoins(); });
    EXPECT_EQ(called, "") << "he would pay again";
    until([this] { return called == "bought"; });
}

TEST_F(CoinShop, APurchaseThatIsNeverAnsweredEndsWithALogin) {
    const auto popup = payUnanswered();
    // Forgets the first login, so that the one found below is new.
    sent.clear();
    frames(600, 0.33f);
    EXPECT_TRUE(MClient::isBuyingWithCoins()) << "it may take minutes";
    // 600 frames of 0.33 s make 198 s, still within the wait; 320 more make about 304 s, which is
    // past it.
    frames(320, 0.33f);
    until([] { return !UILogic::IsReconnectTrying(); });
    EXPECT_TRUE(lastSent<ReqCharacterLogin>());
    EXPECT_FALSE(MClient::isBuyingWithCoins() || popup || findOne<UIShopModePanel>());
}

TEST_F(CoinShop, WhoWantsToBuyAgainAfterMinutesSignsInAtOnce) {
    payUnanswered();
    tap(findOne<UIShopModePanel>()->CloseButton);
    open<InventoryPanel>();  // else the client would sign in by itself
    // The same 304 s as in the test above, but with the bag open the client holds back until the
    // shop is opened.
    frames(920, 0.33f);
    EXPECT_FALSE(UILogic::IsReconnectTrying());
    open<UIShopCoinPanel>();
    frames(2);
    EXPECT_TRUE(UILogic::IsReconnectTrying());
    until([] { return !UILogic::IsReconnectTrying(); });
    EXPECT_FALSE(MClient::isBuyingWithCoins());
}

TEST_F(CoinShop, APurchaseOutlastsTheConnection) {
    payUnanswered();
    cutConnection();
    until([] { return !UILogic::IsReconnectTrying(); });
    me.send(ResServerMove{.ushChannelID = practice::Server::kChannel,
                          .strExternalHostname = server.host,
                          .ushExternalPort = server.port,
                          .ullCuid = me.cuid()});
    // The loading waited for is the one after the move, not that of the login before it.
    sent.clear();
    until([&] { return lastSent<ReqLoadingComplete>() && !UIMgr::IsShowLoading(); });

    open<UIShopCoinPanel>();
    EXPECT_TRUE(shows(findOne<UIShopModePanel>(), "Please wait while your purchase completes."));
    ResShopBuy answer;
    answer.ShopBuyinfo = purchase();
    // The answer is sent without a new request and still has to be matched to the purchase from
    // before the cut.
    answer.recv_usdc = "2";
    me.send(answer);
    until([] { return bool(findOne<UIShopBuyInfoPanel>()); });
    EXPECT_FALSE(findOne<UIShopModePanel>());
}

TEST_F(CoinShop, AShortCutClosesNoPageWhileAPurchaseWaits) {
    payUnanswered();
    tap(findOne<UIShopModePanel>()->CloseButton);
    const auto bag = open<InventoryPanel>();
    // The line is back well before the check, so the client needs no new login and keeps the page
    // open.
    interruptLine(1);
    pass(3);
    EXPECT_TRUE(bag && !UILogic::IsReconnectTrying() && MClient::isBuyingWithCoins());
}

TEST_F(CoinShop, ALoginTellsOfAPurchase) {
    payUnanswered();
    // The purchase went through, and the next login carries the news. Until then the client still
    // has to count it as waiting.
    me.saved.listShopBuyInfo.push_back(purchase());
    cutConnection();
    EXPECT_TRUE(MClient::isBuyingWithCoins());
    until([] { return !UILogic::IsReconnectTrying(); });
    EXPECT_FALSE(MClient::isBuyingWithCoins());
}

}  // namespace
}  // namespace halvard
