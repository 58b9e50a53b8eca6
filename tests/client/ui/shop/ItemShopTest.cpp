/*
 * Tests the item shop from the tile to the result: which products are offered or locked, what they
 * cost, how bought goods arrive, and which marks and banners the shop shows. Tests go through the
 * shop with openAt() and tileOf(), or straight to the buying popup with ask(), and pay() starts
 * the purchase. Rules about who may buy are read through offer(), without a popup. The practice
 * server's side is seen through me, the client's through its stores, and several tests change one
 * side and log in to bring the other up to date.
 */
#include "client/data/ShopLookups.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/mail/MailLists.h"
#include "client/game/rules/shop/EventBanners.h"
#include "client/game/rules/shop/ProductOffer.h"
#include "client/game/rules/shop/PurchaseRules.h"
#include "client/game/store/GachaStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/mail.h"
#include "client/net/protocol/shop.h"
#include "client/net/protocol/wallet.h"
#include "client/services/RedDotManager.h"
#include "client/services/Waiting.h"
#include "client/ui/gacha/UIShopGachaStorage.h"
#include "client/ui/shop/AdMgr.h"
#include "client/ui/shop/CashEventPopupPanel.h"
#include "client/ui/shop/ShopBuy.h"
#include "client/ui/shop/ShopBuyPopup.h"
#include "client/ui/shop/ShopTile.h"
#include "client/ui/shop/UIShopBuyInfoPanel.h"
#include "client/ui/shop/UIShopDetailInfoPanel.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/widgets/items/ShopPrices.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UICommonGetItemListPanel.h"
#include "engine/text/DateTime.h"
#include "practice/server/features/Things.h"
#include "tests/client/PlayTest.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

constexpr uint32_t gold = 101010001, moonstone = 903400010, potion = 901000001, sword = 902100003;
// Products
constexpr uint32_t watched = 34001, bundle = 34011, elixirs = 34012, onlySword = 34013, winter = 34014,
                   potions = 34021, herbChest = 34031, swordByMail = 34032, boxOfFortunes = 34035,
                   monsters = 35011, puppets = 35021;

struct ItemShop : PlayTest {
    ItemShop() {
        // Banners would otherwise open over the shop. They are hidden for the current day only, so
        // a test that wants them sets another date.
        for (auto banner : EventBanners::ofToday()) EventBanners::setShown(banner->TID, false);
    }

    Ref<UIShopPanel> openAt(uint32_t category, uint32_t subCategory) {
        const auto shop = open<UIShopPanel>();
        shop->ShotCut(category, subCategory);
        // The lists need some frames to fill before tileOf() can find anything in them.
        frames(5);
        return shop;
    }
    // Looks for the title as it is shown. A null result is a valid answer, used to check that a
    // product is not offered.
    static Ref<UIShopItem> tileOf(const Ref<UIShopPanel>& shop, std::string_view name) {
        for (const auto& tile : shop->object()->allInChildren<UIShopItem>())
            if (tile->TitleLabel->text() == name) return tile;
        return nullptr;
    }
    Ref<UIShopItemBuyPanel> ask(uint32_t product) {
        return open<UIShopItemBuyPanel>({LowDataMgr::GetShopInfoInfo(product)});
    }
    void pay(const Ref<UIShopItemBuyPanel>& popup, size_t tag = 0) {
        tap(popup->ButtonList->GetItemList<UIShopMoneyItem>().at(tag)->object());
    }
    static ProductOffer offer(uint32_t product) {
        // Built anew on each call, so the lock reflects the stores as they are at that moment.
        return ProductOffer(*LowDataMgr::GetShopInfoInfo(product));
    }
};

TEST_F(ItemShop, SellsThreeAtThePriceThatIsShown) {
    // The price rate is set for the client and the server alike; with only one of them, the price
    // shown and the price taken would differ.
    NetData::instance()->PlayerStatusDic[uint32_t(eUnitStat::UnitStat_ItemSellPriceRate)] = 1000;
    me.stats[eUnitStat::UnitStat_ItemSellPriceRate] = 1000;
    give(gold, 1350);
    const auto shop = openAt(1, 2);
    shop->ShotCut(2, 1);  // a shorter list, but a new one: it takes the next tap
    frames(2);
    tap(tileOf(shop, "Healing potions")->object());
    const auto popup = findOne<UIShopItemBuyPanel>();
    ASSERT_TRUE(popup);
    // The popup starts at one unit, so two taps make three: 3 x 450 = 1,350 gold for 3 x 10
    // potions.
    tap(popup->AddButton);
    tap(popup->AddButton);
    tap(popup->ShopItem->object());  // only a picture here
    frames(2);
    EXPECT_TRUE(shows(popup->ButtonList, "1,350"));
    pay(popup);
    until([] { return bool(findOne<UIShopBuyInfoPanel>()); });
    EXPECT_FALSE(popup);
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(potion), 30u);
    EXPECT_EQ(me.count(gold), 0u);

    pay(ask(potions));
    EXPECT_EQ(question(), "Not enough Gold.");
}

TEST_F(ItemShop, TellsWhoMayBuyHowMuch) {
    using enum ProductOffer::Lock;
    EXPECT_EQ(offer(elixirs).lock, Level);
    setLevel(40);
    EXPECT_EQ(offer(elixirs).lock, None);
    EXPECT_EQ(offer(winter).lockText, "No longer available");
    // A copy, so the dates tried below do not change the table for other tests.
    auto lasting = *LowDataMgr::GetShopInfoInfo(winter);
    // An empty end date and "0" both mean that the offer does not end. The single note left is the
    // one about the limit, with none about a date.
    for (const char* noDate : {"", "0"}) {
        lasting.EndDate = noDate;
        EXPECT_EQ(ProductOffer(lasting).lock, None) << noDate;
        EXPECT_EQ(ProductOffer(lasting).notes.size(), 1u) << noDate;  // its limit
    }

    give(moonstone, 1000);
    const auto shop = openAt(1, 2);
    EXPECT_FALSE(tileOf(shop, "Second bundle"));
    auto popup = ask(bundle);
    tap(popup->AddButtonMax);
    EXPECT_EQ(popup->CntLabel->text(), "5");
    // One below the limit of 5, so 4 are bought, 1 is left, and the second bundle, hidden until
    // now, appears.
    tap(popup->MinusButton);
    pay(popup);
    until([&] { return !popup; });
    EXPECT_TRUE(tileOf(shop, "Second bundle"));
    EXPECT_EQ(mostUnits(*LowDataMgr::GetShopInfoInfo(bundle)), 1);

    popup = ask(onlySword);
    pay(popup);
    until([&] { return !popup; });
    for (int more : {0, 1}) {
        // The last entry belongs to the sword just bought. It is tried at the limit and then one
        // above it: the number left has to stay 0 and not wrap around below it.
        ShopStore::instance()->ShopBuylimitInfos.back()->buy_cnt += uint32_t(more);
        EXPECT_EQ(offer(onlySword).lock, SoldOut);
        EXPECT_EQ(mostUnits(*LowDataMgr::GetShopInfoInfo(onlySword)), 0);
    }
    // The popup still opens for a product that is sold out; paying is what gets refused.
    popup = ask(onlySword);
    pay(popup);
    EXPECT_EQ(refusal(), "You can't buy any more of this.");

    ShopStore::instance()->AddCoinRewardFailInfo(
        makeRec<CoinRewardFailInfo>(CoinRewardFailInfo{.shop_tid = onlySword}));
    EXPECT_EQ(offer(onlySword).lock, None);  // what was paid for can still be claimed
}

TEST_F(ItemShop, WhoComesBackTheNextDayFindsTheRationAgain) {
    constexpr uint32_t ration = 34002;
    // The date is set before the login, so that the purchase and its limit count for this day.
    setUtcNow(DateTime(2030, 3, 5, 12));
    logIn();
    auto popup = ask(ration);
    pay(popup);
    until([&] { return !popup; });
    // A login on the same day must not lift the limit; only the one on the next day does.
    logIn();
    EXPECT_EQ(offer(ration).lock, ProductOffer::Lock::SoldOut);
    setUtcNow(DateTime(2030, 3, 6, 13));
    logIn();
    EXPECT_EQ(offer(ration).lock, ProductOffer::Lock::None);
    // Ends the set date, which other tests would otherwise inherit.
    setUtcNow({});
}

TEST_F(ItemShop, WhatDoesNotFitWaitsOnItsTab) {
    constexpr int slots = 80;
    constexpr uint32_t ring = 902100021;  // light enough
    // The rings are added on the server's side, and the login below tells the client that its bag
    // is full.
    for (int i = 0; i < slots; ++i) practice::gainPiece(me, ring);
    give(gold, 20000);
    logIn();
    auto popup = ask(swordByMail);
    pay(popup);
    until([&] { return !popup; });
    EXPECT_EQ(refusal(), "Done. Check your mail.");
    EXPECT_EQ(serialsIn(MailTab::Cash).size(), 1u);

    // One ring less frees the one slot that the sword needs.
    me.saved.listEquipmentInfo.erase(me.saved.listEquipmentInfo.begin());
    logIn();
    const auto shop = openAt(UIShopPanel::StorageTabIdx, 0);
    tap(shop->AllGetButton);
    until([] { return serialsIn(MailTab::Cash).empty(); });
    EXPECT_TRUE(shop->MailEmptyLabel->object()->activeInHierarchy());
}

TEST_F(ItemShop, AsksForWhatIsOnSaleIfItDoesNotKnowYet) {
    // An emptied list makes the shop ask the server, and the delay leaves time to look at it
    // before the answer.
    ShopStore::instance()->m_ShopInfoProductFlagList = {};
    delay<ReqGetShopInfoProductFlagList>(1);
    const auto shop = open<UIShopPanel>();
    shop->ShotCut(2, 2);
    EXPECT_FALSE(shows(shop, "Supplies"));
    until([&] { return shows(shop, "Supplies"); });
    // The tab was asked for before its goods were known, so the shop has to remember the request
    // and carry it out when the answer comes.
    EXPECT_EQ(shop->SubTab->SelectIndex(), 2);
    EXPECT_FALSE(UIMgr::IsShowIndicator());
}

TEST_F(ItemShop, AnAnswerThatComesAsTheShopClosesShowsNothing) {
    ShopStore::instance()->m_ShopInfoProductFlagList = {};
    delay<ReqGetShopInfoProductFlagList>(1);
    // The shop is gone before the answer is due, and the cut comes while the request is still
    // open. There is no EXPECT: the test only has to run to its end.
    open<UIShopPanel>()->Close();
    cutConnection();
}

TEST_F(ItemShop, RefusedOrLateAnswersLeaveNothingBehind) {
    give(gold, 1000);
    refuse<ReqShopBuy>(NetError::NotItemCnt);
    auto popup = ask(potions);
    pay(popup);
    until([&] { return !popup; });
    EXPECT_FALSE(UIMgr::IsShowIndicator());
    EXPECT_EQ(me.count(gold), 1000u);

    delay<ReqShopBuy>(1);
    popup = ask(potions);
    pay(popup);
    // Closing the popup does not call the purchase back. The result still appears, and the
    // indicator has to go although its popup no longer exists.
    popup->Close();
    until([] { return bool(findOne<UIShopBuyInfoPanel>()); });
    EXPECT_FALSE(UIMgr::IsShowIndicator());
}

TEST_F(ItemShop, AdvertisementPaysForItsProduct) {
    auto popup = ask(watched);
    pay(popup);
    // No advertisement can be shown yet, so the popup stays open for another try.
    EXPECT_EQ(refusal(), "Not right now. Please try again in a moment.");
    EXPECT_TRUE(popup);

    bool isLoaded = false;
    auto outcome = AdOutcome::Closed;
    // The functions hold references to the two locals above, so the network has to be taken away
    // again before the test ends. Since outcome is read when the advertisement is shown, changing
    // it later changes the next showing.
    AdMgr::useNetwork(AdNetwork{.load = [&](const std::string&) { isLoaded = true; },
                                .isLoaded = [&](const std::string&) { return isLoaded; },
                                .show = [&](const std::string&, Action<AdOutcome> done) { done(outcome); }});
    const auto shop = openAt(1, 1);
    tap(tileOf(shop, "A minute's rest")->object());
    popup = findOne<UIShopItemBuyPanel>();
    pay(popup);
    pass(3);
    EXPECT_EQ(me.count(potion), 0u);  // it was left too early

    outcome = AdOutcome::Rewarded;
    refuse<ReqShopBuy>();  // what was watched is not lost by that
    pay(popup);
    // The first request is refused, so the potions can only come from the client asking again
    // without a second advertisement.
    until([&] { return me.count(potion) == 10; });
    EXPECT_FALSE(popup);
    pass(2);
    EXPECT_TRUE(shop->objAdDelay->activeInHierarchy());
    AdMgr::useNetwork({});
}

TEST_F(ItemShop, ResultCountsThingsOfOneKind) {
    const auto stack = [](uint32_t tid, uint64_t count) {
        return makeRec<ItemInfo>(ItemInfo{.Tid = tid, .Cnt = count});
    };
    const auto piece = [](uint32_t enchant) {
        return makeRec<EquipmentInfo>(EquipmentInfo{.Tid = sword, .Enchant = enchant});
    };
    const auto reply = makeRec<ResShopBuy>();
    // Stacks of one kind are added up at the place of the first: 2 + 1 = 3 potions, then the gold.
    // The two swords count as one kind although their enchant values differ.
    reply->RewardItem = {stack(potion, 2), stack(gold, 7), stack(potion, 1)};
    reply->RewardEquipment = {piece(5), piece(0)};
    reply->recv_usdc = "12.5";
    const auto product = LowDataMgr::GetShopInfoInfo(bundle);
    UILogic::showPurchase(product, 1, reply, false, says("seen"));
    // Handed over while the first result is still due, so it has to wait its turn and appears once
    // that one is closed.
    UILogic::showPurchase(product, 1, reply, false);
    until([] { return bool(findOne<UIShopBuyInfoPanel>()); });
    const auto popup = findOne<UIShopBuyInfoPanel>();
    frames(2);
    std::string names;
    for (const auto& row : popup->object()->allInChildren<UICommonGetItemListItem>())
        names += row->ItemIcon->GetItemCount() + " " + row->ItemIcon->ItemName + ", ";
    EXPECT_EQ(names, "3 Healing potion, 7 Gold, 2 Knight's claymore, 12.500000 Wallet dollar, ");
    tap(popup->CloseButton);
    // The callback runs when the result is closed, and just once.
    EXPECT_EQ(called, "seen ");
    until([] { return bool(findOne<UIShopBuyInfoPanel>()); });  // the second purchase
}

TEST_F(ItemShop, GoodsByMailNeedNoLook) {
    const auto reply = makeRec<ResShopBuy>();
    reply->listUnitMailInfo.push_back(makeRec<MailInfo>());
    UILogic::showPurchase(LowDataMgr::GetShopInfoInfo(bundle), 1, reply, false, says("seen"));
    // No panel has to be closed first: with the goods in the mail the callback runs at once.
    EXPECT_EQ(called, "seen ");
}

TEST_F(ItemShop, DetailsTellWhatAChestHolds) {
    const auto popup = open<UIShopDetailInfoPanel>({LowDataMgr::GetShopInfoInfo(herbChest)});
    EXPECT_EQ(popup->object()->allInChildren<UIShopDetailInfoItem>().size(), 5u);
    EXPECT_TRUE(shows(popup, "Contents"));
    EXPECT_FALSE(popup->ToggleTab->ToggleDatas[1].Button->activeSelf()) << "it has no description";
}

TEST_F(ItemShop, DetailsOfAChestNameItsCards) {
    // The first pair spells out the type that the bare braces of the second take on.
    for (const auto& [chest, card] :
         {std::pair(monsters, "[19aa5a]Frost wolf[-]"), {puppets, "[19aa5a]Little ghost[-]"}})
        EXPECT_TRUE(shows(open<UIShopDetailInfoPanel>({LowDataMgr::GetShopInfoInfo(chest)}), card)) << card;
}

TEST_F(ItemShop, DetailsOfABundleDescribeIt) {
    const auto popup = open<UIShopDetailInfoPanel>({LowDataMgr::GetShopInfoInfo(bundle)});
    tap(popup->ToggleTab->ToggleDatas[1].Button);
    EXPECT_TRUE(shows(popup, "Potions and scrolls in one bundle. It comes back every week."));
    // The description takes the place of the contents, so no item rows may be left.
    EXPECT_TRUE(popup->object()->allInChildren<UIShopDetailInfoItem>().empty());
}

TEST_F(ScreenTest, DetailsOfAPackageTellItsExperience) {
    // Two small tables stand in for the real ones: offer 1 points through ProductList_j to content
    // row 1. What that row gives has no item of its own and still needs a name.
    TestRows contents(ShopLowData::ProductListInfoList,
                      R"([{"TID_ui": 1, "TableType_b": 99, "ItemCount_ul": 500}])");
    TestRows offers(ShopLowData::ShopInfoInfoList, R"([{"TID_ui": 1, "ProductList_j": [1]}])");
    EXPECT_TRUE(shows(open<UIShopDetailInfoPanel>({LowDataMgr::GetShopInfoInfo(1)}), "Experience"));
}

TEST_F(ItemShop, SuppliesAreMarkedUntilTheirTabIsLeft) {
    using enum ERedDotPoints;
    RedDotManager::Init();
    // 600 gold is enough for the potions but not for the neighbouring product at 800. Only what
    // the player can pay for is marked.
    give(gold, 600);
    give(moonstone, 5);
    const auto shop = openAt(1, 1);
    EXPECT_TRUE(RedDotManager::IsShowRedDot(HUD_SHOP, 0));
    EXPECT_TRUE(RedDotManager::IsShowRedDot(HUD_SHOP_MAINTAB_SUBTAB_SLOT, potions));
    EXPECT_FALSE(RedDotManager::IsShowRedDot(HUD_SHOP_MAINTAB_SUBTAB_SLOT, potions + 1));  // for 800
    shop->ShotCut(2, 1);
    // The mark stays while the tab is open; turning to another tab is what clears it.
    EXPECT_TRUE(RedDotManager::IsShowRedDot(HUD_SHOP_MAINTAB_SUBTAB, 1));
    shop->ShotCut(1, 1);
    // Init() works the marks out again and must not bring back those already seen.
    RedDotManager::Init();  // another stage
    EXPECT_FALSE(RedDotManager::IsShowRedDot(HUD_SHOP, 0));
    // The marks are static and would carry over into other tests.
    RedDotManager::Clear();
}

TEST_F(ItemShop, BoughtBoxesOpenIntoTheStorageOfPrizes) {
    give(moonstone, 60);
    openAt(UIShopPanel::GachaStorageTabIdx, 0);
    const auto popup = ask(boxOfFortunes);
    tap(popup->ShopItem->InfoButton);
    EXPECT_TRUE(shows(findOne<UIShopDetailInfoPanel>(), "May contain"));
    // Closed so that the popup beneath it can be tapped again.
    findOne<UIShopDetailInfoPanel>()->Close();
    pay(popup);
    until([&] { return !me.saved.listGachaStorageInfo.empty(); });
    EXPECT_FALSE(popup);
    // Gives an unwanted result panel the time to appear; without the wait its absence would prove
    // little.
    pass(3);
    EXPECT_FALSE(findOne<UIShopBuyInfoPanel>());
    const auto& prizes = GachaStore::instance()->GachaStorageInfoList;
    EXPECT_FALSE(prizes.empty());
    EXPECT_EQ(findOne<UIShopGachaStorage>()->GachaItemCountLabel->text(), formatText("({0})", prizes.size()));
}

TEST_F(ItemShop, BannersDoNotCoverThePrizesThatAPlayerLooksFor) {
    setUtcNow(DateTime(2026, 3, 4, 12));
    // Without banners on this date the test would pass without checking anything.
    ASSERT_FALSE(EventBanners::ofToday().empty());
    // The shop opens before it knows its goods, so the wish for the storage tab has to survive the
    // wait, and the banners must stay away after it as well.
    ShopStore::instance()->m_ShopInfoProductFlagList = {};
    delay<ReqGetShopInfoProductFlagList>(1);
    UIShopPanel::OnGachaStorageShotCut();
    pass(2);
    EXPECT_EQ(findOne<UIShopPanel>()->MainTab->SelectIndex(), UIShopPanel::GachaStorageTabIdx);
    EXPECT_FALSE(findOne<CashEventPopupPanel>());
    setUtcNow({});
}

TEST_F(ItemShop, BannersHideUntilTheNextDay) {
    gallery::mountContent(UIMgr::UITexturesPrefabName);
    const auto banners = LowDataMgr::GetEventPopupInfoList();
    const DateTime noon = DateTime(2026, 3, 5, 12);
    setUtcNow(noon);
    EXPECT_EQ(EventBanners::ofToday().size(), banners.size());  // a new day
    open<UIShopPanel>();
    pass(0.3f);
    const auto popup = findOne<CashEventPopupPanel>();
    ASSERT_TRUE(popup);
    tap(popup->TodayButton);
    // Closing one banner moves on to the next in the same popup, and the tick must not be carried
    // over to it. The second tap closes the popup.
    tap(popup->CloseButton);
    EXPECT_FALSE(popup->CheckMark->activeSelf());
    tap(popup->CloseButton);
    EXPECT_FALSE(popup);
    // Only the banner that was ticked stays hidden; the one that was merely closed still counts
    // for today.
    EXPECT_EQ(EventBanners::ofToday().size(), banners.size() - 1);
    setUtcNow(noon + TimeSpan::fromDays(1));
    EXPECT_EQ(EventBanners::ofToday().size(), banners.size());
    setUtcNow({});
}

}  // namespace
}  // namespace halvard
