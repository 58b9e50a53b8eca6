/*
 * Drives the two merchant panels, the ordinary shop and the one that takes an area's coins,
 * against a practice server. Tests fill the purse first, open a panel, tap wares into its basket
 * and confirm the purchase. The basket goes out line by line, one request after the other, and a
 * line leaves it once it is paid or its answer stays away too long. The server can be told to
 * refuse, delay or drop an answer, which shows what stays in the basket and how long the waiting
 * cover lasts. Limits on price, weight and number of lines are also checked on a bare basket.
 */
#include "client/data/ShopLookups.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/shop/ProductConditions.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/shop.h"
#include "client/services/Leaving.h"
#include "client/services/Waiting.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/shop/npc/BasketBox.h"
#include "client/ui/shop/npc/CountPad.h"
#include "client/ui/shop/npc/NPCShopItem.h"
#include "client/ui/shop/npc/NPCShopPanel.h"
#include "client/ui/shop/npc/UIShopDungeonItem.h"
#include "client/ui/shop/npc/UIShopDungeonPanel.h"
#include "client/widgets/items/ChosenThings.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "client/widgets/popups/UICommonCalculatorPanel.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/hero/UseItemRequests.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {

struct Merchants : BagTest {
    // Except for meadowCoin, which is an item id, these are shop rows as GetShopInfoInfo takes
    // them. They differ from the item ids: potions is the row on sale, potion the thing that lands
    // in the bag.
    static constexpr uint32_t potions = 34501, fiftyPotions = 34502, manaPotions = 34503,
                              returnScrolls = 34504, weaponScrolls = 34505, plainSword = 34506,
                              guildHelm = 34508, meadowCoin = 903450001;

    Ref<NPCShopPanel> visit() {
        logIn();
        me.tellWeight();
        const auto shop = open<NPCShopPanel>({1, 34501});
        frames(5);
        return shop;
    }
    static ShopProduct product(uint32_t tid) { return ShopProduct(LowDataMgr::GetShopInfoInfo(tid)); }
    template <class Ware>
    void tapWare(const std::string& name, int times = 1) {
        while (times-- > 0)
            for (const auto& ware : findAll<Ware>())
                if (ware->object()->activeInHierarchy() && ware->ItemNameLabel->text() == name) {
                    tap(ware->object());
                    break;
                }
    }
    // Lines come in basket order, so one comparison checks wares, units and order together.
    static std::string basketOf(const Ref<BasketBox>& box) {
        std::string text;
        for (const auto& [ware, units] : box->basket.lines())
            text += LowMainObject(ware.view()).ItemName() + " " + std::to_string(units) + ", ";
        return text;
    }
};

TEST_F(Merchants, SellABasketLineByLine) {
    stack(gold, 3000);
    const auto shop = visit();
    tapWare<NPCShopItem>("Healing potion", 2);
    tap(shop->Basket->Chosen->AddButtons[0]);
    tapWare<NPCShopItem>("Weapon scroll", 3);
    tap(shop->Basket->Chosen->AddButtons[1]);
    shop->ShopTabList->OnEventClick(2);
    frames(1);
    // Blades don't stack: the two units become two lines, whereas three scrolls share one.
    tapWare<NPCShopItem>("Notched blade", 3);
    EXPECT_EQ(basketOf(shop->Basket),
              "Healing potion 11, Weapon scroll 3, Notched blade 1, Notched blade 1, ");
    // 220 + 2100 + 700 = 3020, just 20 more than the 3000 in the purse. The basket accepts this
    // and only the purchase is refused. Removing one blade brings it down to 2670.
    EXPECT_EQ(shop->Basket->Prices[0]->GetItemCount(), 11u * 20 + 3 * 700 + 2 * 350);
    tap(shop->Basket->BuyButton);
    EXPECT_TRUE(tells("You can't afford this."));
    tap(shop->Basket->Chosen->Slots[2]->object());

    tap(shop->Basket->BuyButton);
    // The first request finds no potions yet and goes through. The second comes after they have
    // arrived and is refused, so the sale stops with the potions paid and the other two lines
    // kept.
    play->onRequest = [this](const practice::Packet& request) {
        if (request.kind == ReqShopBuy::kind && me.count(potion)) refuse<ReqShopBuy>();
    };
    confirm();
    frames(10);
    EXPECT_EQ(basketOf(shop->Basket), "Weapon scroll 3, Notched blade 1, ");
    // Without this the next try would be refused again, as the potions are still in the bag.
    play->onRequest = {};
    tap(shop->Basket->BuyButton);
    confirm();
    frames(10);
    EXPECT_EQ(basketOf(shop->Basket), "");
    EXPECT_EQ(me.count(potion), 11u);
    // A unit of this ware holds five scrolls, so three units make 15.
    EXPECT_EQ(me.count(scroll), 15u);
    EXPECT_EQ(me.count(gold), 3000u - 11 * 20 - 3 * 700 - 350);
}

TEST_F(Merchants, AWareTellsOfItselfWhileHeld) {
    visit();
    // Holding for 40 frames opens the description, and letting go afterwards must not count as a
    // tap that selects the ware.
    press(findAll<NPCShopItem>()[0]->object(), 40);
    EXPECT_TRUE(findOne<ItemInfoPopup>());
    EXPECT_FALSE(findAll<NPCShopItem>()[0]->SelectSprite->activeSelf());
    findOne<NPCShopPanel>()->Close();
    open<UIShopDungeonPanel>();
    frames(5);
    press(findAll<UIShopDungeonItem>()[0]->object(), 40);
    EXPECT_TRUE(findOne<ItemInfoPopup>());
    EXPECT_FALSE(findAll<UIShopDungeonItem>()[0]->SelectSprite->activeSelf());
}

TEST_F(Merchants, WhoDoesNotBuyLeavesTheBagOnlyToBeLookedAt) {
    const ItemKey sword = piece(rustySword);
    visit();
    pass(0.25f);
    tapSlot(bag(), sword);
    EXPECT_LT(findOne<InventoryPanel>()->EquipButton->get<Widget>()->alpha(), 1);
}

// It may have been bought, so the next try must not buy it again.
TEST_F(Merchants, ALineWithoutAnswerLeavesTheBasket) {
    stack(gold, 3000);
    const auto shop = visit();
    tapWare<NPCShopItem>("Healing potion", 2);
    tapWare<NPCShopItem>("Mana potion", 2);
    drop<ReqShopBuy>();
    tap(shop->Basket->BuyButton);
    confirm();
    // The potion line is gone although nobody knows whether it was paid. The mana potion stays
    // because its request would have followed the missing answer.
    pass(59.5f);
    EXPECT_EQ(refusal(), "");
    EXPECT_TRUE(UILogic::IsReconnectTrying()) << "the login tells";
    EXPECT_EQ(basketOf(shop->Basket), "Mana potion 1, ");
}

TEST_F(Merchants, ASlowServerSellsTheWholeBasket) {
    stack(gold, 3000);
    const auto shop = visit();
    for (const char* ware : {"Healing potion", "Mana potion", "Weapon scroll"}) tapWare<NPCShopItem>(ware, 2);
    // The delay is ordered anew for each purchase request. Three answers of 25 s take 75 s: at 70
    // s the last is still awaited, at 80 s all are in. Patience therefore has to be counted per
    // request, not for the whole basket.
    play->onRequest = [this](const practice::Packet& request) {
        if (request.kind == ReqShopBuy::kind) delay<ReqShopBuy>(25);
    };
    tap(shop->Basket->BuyButton);
    confirm();
    pass(70);
    EXPECT_TRUE(UIMgr::IsShowIndicator());
    pass(10);
    EXPECT_EQ(basketOf(shop->Basket), "");
}

TEST_F(Merchants, ARefusalOfSomethingElseDoesNotLetThePlayerPayTwice) {
    stack(gold, 3000);
    const auto shop = visit();
    tapWare<NPCShopItem>("Healing potion", 2);
    delay<ReqShopBuy>(1);
    tap(shop->Basket->BuyButton);
    confirm();
    // The refusal of this unrelated request arrives while the purchase is still under way. If it
    // lifted the cover, the player could press the buy button again; the cover may go only with
    // the purchase's own answer after 1 s.
    refuse<ReqUseItem>();
    MClient::UseItem({.ItemId = manaPotion}, {});
    pass(0.5f);
    EXPECT_NE(refusal(), "");
    EXPECT_TRUE(UIMgr::IsShowIndicator());
    pass(1);
    EXPECT_FALSE(UIMgr::IsShowIndicator());
    EXPECT_EQ(me.count(potion), 1u);
}

TEST_F(Merchants, AClosedShopNeitherBuysNorCovers) {
    stack(gold, 3000);
    const auto shop = visit();
    tapWare<NPCShopItem>("Healing potion", 2);
    tapWare<NPCShopItem>("Mana potion", 2);
    delay<ReqShopBuy>(1);
    tap(shop->Basket->BuyButton);
    confirm();
    EXPECT_TRUE(UIMgr::IsShowIndicator());
    // The first request is already out, so its potion still arrives after closing. The second line
    // must not be sent any more, which leaves one thing bought in total.
    shop->Close();
    frames(2);
    EXPECT_FALSE(UIMgr::IsShowIndicator());
    pass(2);
    EXPECT_EQ(me.count(potion) + me.count(manaPotion), 1u);
}

TEST_F(Merchants, StocksAreRefilled) {
    stack(gold, 9000), stack(potion, 23);
    // Each entry is a ware and the stock wanted, joined by a dot. The 1 and 3 match the ends of
    // rows 34501 and 34503. No ware here answers to 99, yet its entry must survive saving.
    me.saved.strClientDataNPCShop = "3.7 99.5";
    const auto shop = visit();
    tap(shop->AutoSelectSettingButton);
    for (const auto& ware : findAll<NPCShopItem>()) {
        if (ware->ItemNameLabel->text() == "Healing potion") {
            tap(ware->CountLabelButton);
            tap(shop->Pad->Calculator->AddButtonLists[3]);
            tap(shop->Pad->Calculator->AddButtonLists[0]);
            tap(shop->Pad->Calculator->ConfirmButton);
            break;
        }
    }
    // The second tap on the button ends the setting and stores it, with the new entry sorted in
    // front.
    tap(shop->AutoSelectSettingButton);
    EXPECT_EQ(*me.saved.strClientDataNPCShop, "1.30 3.7 99.5");
    tap(shop->AutoSelectButton);
    // 30 wanted less 23 owned makes 7 healing potions; of mana potions none are owned, so all 7
    // are needed.
    EXPECT_EQ(basketOf(shop->Basket), "Healing potion 7, Mana potion 7, ");
}

TEST_F(Merchants, BasketsHaveLimits) {
    using enum BasketRefusal;
    const auto owned = InventoryStore::instance();
    ProductBasket basket;
    logIn();
    // Asking for too many units is no refusal: 100 are cut to the 3 this ware allows. They cost
    // 2100, and the purse is empty.
    EXPECT_EQ(basket.add(product(weaponScrolls), 100), std::nullopt);
    EXPECT_EQ(basket.unitsOf(product(weaponScrolls)), 3u);
    EXPECT_EQ(basket.refusal(), TooExpensive);
    owned->AddItem(gold, 100000);
    owned->InvenTotalWeight = 1;
    EXPECT_EQ(basket.refusal(), TooHeavy);
    basket.clear();
    owned->InvenWeight = 100, owned->InvenTotalWeight = 1000;
    // 60% of 1000 less the 100 carried leaves room for 500. At 5% the bag is already over the
    // mark, and the answer has to be 0 rather than a negative number wrapped round.
    EXPECT_EQ(basket.unitsUpToWeight(product(fiftyPotions), 0.6), 20u);
    EXPECT_EQ(basket.unitsUpToWeight(product(potions), 0.05), 0u);
    // Ends only when the basket refuses, since each sword takes a line of its own. From then on
    // other wares are refused too.
    while (!basket.add(product(plainSword), 5)) {
    }
    EXPECT_EQ(basket.lines().size(), ProductBasket::kMostLines);
    EXPECT_EQ(basket.add(product(potions), 1), TooManyLines);
    ShopProduct priceless = product(manaPotions);
    priceless.price = {};
    basket.clear();
    EXPECT_EQ(basket.add(priceless, 1), SoldOut);
    owned->AddItem(potion, 63);
    // Three bundles of fifty are 150 potions. With 63 owned 87 are lacking, which holds one whole
    // bundle.
    EXPECT_EQ(product(fiftyPotions).missing(3), 1u);
    EXPECT_EQ(UILogic::whyNotForMe(*product(guildHelm).info), "Guild members only\nAny guild rank");
}

TEST_F(Merchants, WhoFillsHisBagTo90PercentCanStillFight) {
    const auto shop = visit();
    const auto owned = InventoryStore::instance();
    owned->InvenWeight = 100, owned->InvenTotalWeight = 1000;
    tapWare<NPCShopItem>("Healing potion");
    // This button fills the bag by weight. Whole units stop just short of the mark, so the
    // percentage reads 89 and the hero may still attack.
    tap(shop->Basket->Chosen->AddButtons[4]);
    owned->InvenWeight += shop->Basket->basket.weight();
    EXPECT_EQ(UILogic::InventoryWeightPercent(), 89);
    EXPECT_TRUE(PlayerController::instance()->IsWeightAttackAble());
}

TEST_F(Merchants, AreasSellForTheirCoins) {
    stack(meadowCoin, 9500), stack(gold, 600);
    logIn();
    me.tellWeight();
    const auto shop = open<UIShopDungeonPanel>();
    frames(5);
    // The counter shows hundreds: 9500 coins read 95. The 85 after the purchase means ten of these
    // were spent.
    EXPECT_EQ(shop->MyItemCountInfo->GetItemCount(), 95u);
    tapWare<UIShopDungeonItem>("Healing potion", 2);
    tap(shop->Basket->Chosen->AddButtons[2]);
    EXPECT_EQ(basketOf(shop->Basket), "Healing potion 19, ");
    const auto countButton = shop->Basket->Chosen->AddButtons[3]->get<Widget>();
    EXPECT_EQ(countButton->alpha(), 1);
    tap(shop->Basket->Chosen->AddButtons[3]);
    // Clears the 19 units first, so that the pad's next button doesn't add to them.
    tap(shop->Pad->Calculator->ClearButton);
    tap(shop->Pad->Calculator->AddButtonLists[2]);
    tap(shop->Pad->Calculator->ConfirmButton);
    tap(shop->Basket->BuyButton);
    confirm();
    frames(10);
    EXPECT_EQ(me.count(potion), 20u);
    EXPECT_EQ(shop->MyItemCountInfo->GetItemCount(), 85u);

    shop->SubTabList->OnEventClick(2);
    frames(1);
    tapWare<UIShopDungeonItem>("Wayfarer's boots", 4);
    EXPECT_TRUE(tells("That's the maximum."));
    EXPECT_LT(countButton->alpha(), 1) << "boots are no stack";
    // Costs are summed per currency. Both sums exceed what is left in the purse, so it is not the
    // money that stopped the taps.
    EXPECT_EQ(shop->Basket->basket.prices(),
              (std::map<uint32_t, uint64_t>{{gold, 1000}, {meadowCoin, 16000}}));
}

}  // namespace halvard
