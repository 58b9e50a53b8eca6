/*
 * Checks the small item widgets one at a time: icons, bag and storage slots, price tags, coin
 * amounts and lent cards, along with the item choice and the fixed sort orders. Most tests create
 * a widget with alone, fill it and compare its labels or its whole dump with what is expected.
 * Those that need real belongings give them on the practice server and log in first, since a key
 * finds its thing in the client's store only after that. Many reuse one widget for several cases,
 * so that leftovers of the case before show up as well.
 */
#include "client/data/ShopLookups.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/items/ItemChoice.h"
#include "client/game/rules/items/ItemOrders.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/NetData.h"
#include "client/spare/widgets/UIGoldIMoneyItem.h"
#include "client/ui/cards/CardItem.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/widgets/items/ShopPrices.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Theme.h"
#include "engine/ui/Sprite.h"
#include "practice/gallery/Gallery.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {

using gallery::alone;

// Fills a slot the same way each time, so that two slots can differ only through the thing they
// hold.
struct ItemWidgets : BagTest {
    static void show(const Ref<InvenObject>& slot, const ItemObject& thing) {
        slot->Init(0, 1, thing, InvenObject::eInitState::Inventory);
    }
};

TEST_F(ItemWidgets, IconCounts) {
    // With Tabletype 1 the sword shows its enchantment and no count; without it a count of 1
    // appears. An empty potion stack shows "0" only with ZeroCnt, usdcCnt replaces the count with
    // six decimals, and an unknown id still shows its count.
    const struct {
        UIItemIcon::Data data;
        std::string count, enchant;
    } cases[] = {{{.Tid = knightSword, .Count = 1, .Enchant = 7, .Tabletype = 1}, "", "+7"},
                 {{.Tid = knightSword, .Count = 1}, "1", ""},
                 {{.Tid = potion, .Tabletype = 2}, "", ""},
                 {{.Tid = potion, .Tabletype = 2, .ZeroCnt = true}, "0", ""},
                 {{.Tid = potion, .Count = 5, .Tabletype = 2, .IsShowCount = false}, "", ""},
                 {{.Tid = potion, .Count = 5, .usdcCnt = 0.5}, "0.500000", ""},
                 {{.Tid = 404, .Count = 3, .Tabletype = 2}, "3", ""}};
    const auto icon = alone<UIItemIcon>();
    for (const auto& [data, count, enchant] : cases) {
        icon->Init(data);
        EXPECT_EQ(icon->ItemCountLabel->text() + "|" + icon->EnchantLabel->text(), count + "|" + enchant)
            << data.Tid;
    }
    // The last case had an unknown id, and the icon keeps none.
    EXPECT_EQ(icon->ItemTid, 0u);
    // The name comes with colour markup and the enchantment in front.
    icon->Init(knightSword, 1, 7);
    EXPECT_EQ(icon->GetItemName(), "[3095e2]+7 Knight's claymore[-]");
    icon->InitItemType(38000, 2, 1, 0);  // a product of 100 potions
    EXPECT_EQ(icon->ItemName + icon->GetItemCount(), "Healing potion100");
}

TEST_F(ItemWidgets, AnAnswerCanFillAnIconOfAClosedScreen) {
    const auto icon = alone<UIItemIcon>();
    // The Ref still points to the icon after its object is destroyed, as in a callback that
    // arrives late. Init has to return quietly.
    destroyNow(icon->object());
    EXPECT_NO_THROW(icon->Init(potion, 1));
}

TEST_F(ItemWidgets, ARedrawLeavesNothingOfTheThingBefore) {
    constexpr uint32_t relic = 902100006, blessed = 303350011, cursed = 303410011;
    // One thing for each look a slot can take: enchanted, plain, not appraised, jewel, stacks and
    // time limited.
    const Keys things{piece(relic, 3),   piece(ring),      rune(furyRune, false), jewel(ruby),
                      stack(blessed, 2), stack(cursed, 1), timeLimited(elixir),   stack(ore, 4)};
    logIn();
    const auto used = alone<InvenObject>();
    const auto icon = alone<UIItemIcon>();
    // Eight things before and four after make 32 rounds. The reused slot must end up with the same
    // dump as one that never held anything else.
    for (const ItemKey& before : things)
        for (const ItemObject& next : {things[0].find(), things[2].find(), things[7].find(), ItemObject()}) {
            const auto fresh = alone<InvenObject>();
            show(used, before.find());
            // The selection mark belongs to the old thing and must go with it.
            used->SetSelect(true);
            show(used, next);
            show(fresh, next);
            EXPECT_EQ(dump(*used->object()), dump(*fresh->object()));
            destroyNow(fresh->object());
        }
    // The dump of an untouched icon; an unknown id has to bring a used icon back to exactly this.
    const std::string empty = dump(*icon->object());
    icon->Init(relic, 2, 3);
    icon->Init({.Tid = 404, .Tabletype = 1});
    EXPECT_EQ(dump(*icon->object()), empty);
}

TEST_F(ItemWidgets, ASlotFollowsOnlyItsOwnRecord) {
    // Both share one table id, so a slot that followed the id instead of its record would take the
    // other's count.
    const ItemKey limited = timeLimited(elixir), elixirs = stack(elixir, 5);
    logIn();
    const auto ofStack = alone<InvenObject>(), ofLimited = alone<InvenObject>(),
               ofView = alone<InvenObject>();
    show(ofStack, elixirs.find());
    show(ofLimited, limited.find());
    // A view of the same data that is no belonging of the player, so it must not follow the store.
    show(ofView, makeRec<ViewLowDataInfo>(ofStack->lowMainObject.CurrentData));
    give(elixir, 2);
    frames(2);
    // Two more elixirs raise the stack from 5 to 7, while the time limited one stays at 1 and the
    // view at 5.
    EXPECT_EQ(
        ofStack->ItemCountLabel->text() + ofLimited->ItemCountLabel->text() + ofView->ItemCountLabel->text(),
        "715");
    EXPECT_EQ(ofLimited->key(), limited);
    EXPECT_EQ(ofLimited->UniqueItemLabel->text(), "2d");
}

TEST_F(ItemWidgets, EmptyStorageSlotsAreFreeLockedOrFillers) {
    const struct {
        int index, things;
        bool isLocked, isFiller;
    } cases[] = {{12, 10, false, false},
                 {45, 10, true, false},
                 {70, 10, false, true},
                 {62, 43, true, false},
                 {63, 43, false, true}};
    const auto slot = alone<InvenObject>();
    for (auto [index, things, isLocked, isFiller] : cases) {
        // 60 slots in all, 40 of them open. With 10 things, slot 12 is free, 45 is locked and 70
        // is a filler. With 43 things, three more than are open, 62 is still locked and 63 is the
        // first filler tested, which fits a limit moved from 60 to 63.
        slot->InitStorage(index, things, 60, 40, {});
        EXPECT_EQ(slot->LockSprite->activeSelf(), isLocked) << index;
        EXPECT_EQ(slot->BlockObject->activeSelf(), isFiller) << index;
    }
}

TEST_F(ItemWidgets, HoldingOpensTheDetailsAndIsNoTap) {
    const ItemKey sword = piece(knightSword), potions = stack(potion, 3);
    logIn();
    const auto slot = alone<InvenObject>();
    onClick(slot->object(), says("tap"));
    show(slot, sword.find());
    const Vec2 middle(engine.screenWidth / 2, engine.screenHeight / 2);
    // Presses, redraws the slot with the given thing halfway, moves the finger and waits on. The
    // result is read before the release, and the popup is closed so that the next hold cannot find
    // it.
    auto hold = [&](const ItemKey& meanwhile, Vec2 moved) {
        touchDown(0, middle);
        frames(10);
        show(slot, meanwhile.find());
        touchMove(0, middle + moved);
        frames(20);
        const bool hasOpened = bool(findOne<ItemInfoPopup>());
        if (hasOpened) findOne<ItemInfoPopup>()->Close();
        touchUp(0, middle + moved);
        frames(6);
        return hasOpened;
    };
    // Redrawing the same sword does not interrupt the hold.
    EXPECT_TRUE(hold(sword, {0, 0}));
    // Moving 20 pixels away cancels it.
    EXPECT_FALSE(hold(sword, {20, 0}));
    // Neither a hold that opened the details nor one that moved away may count as a tap.
    EXPECT_EQ(called, "");
    // The slot now holds something else, so the details of the old thing must not open.
    EXPECT_FALSE(hold(potions, {0, 0}));
}

TEST_F(ItemWidgets, AChoiceKeepsKindsApartAndLeavesTheStoreAlone) {
    const ItemKey potions = stack(potion, 25), sword = piece(knightSword);
    // The rune gets the sword's number, so only the kind tells their keys apart.
    practice::gainRune(me, furyRune)->Gsn = uint32_t(sword.number);
    logIn();
    ItemChoice choice;
    for (const ItemKey& key : {potions, sword, potions, {eItemType_Rune, sword.number}, sword, potions})
        choice.add(key.find(), 10);
    ASSERT_EQ(choice.entries().size(), 3u);
    // Three additions of 10 stop at the 25 owned, and the sword, added twice, stays at 1.
    EXPECT_EQ(choice.find(potions)->ItemCnt(), 25u);
    EXPECT_EQ(choice.find(sword)->ItemCnt(), 1u);

    choice.clear();
    choice.add(potions.find(), 4);
    // Choosing 4 sets a count in the choice alone; the store keeps its 25.
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(potion), 25u);
    // Starts at 1 because the potions already take up an entry.
    for (size_t i = 1; i < ItemChoice::kMostEntries; ++i)
        EXPECT_TRUE(choice.add(practice::gainPiece(me, bow)));
    EXPECT_FALSE(choice.add(sword.find()));
    // A full choice refuses a new thing but accepts more of one it already holds.
    EXPECT_TRUE(choice.add(potions.find()));
}

TEST_F(ItemWidgets, FixedOrders) {
    // Listed in the expected order: a higher enchantment comes before a lower one of the same
    // sword, then other gear, runes, jewels and stacks.
    const Keys best{piece(knightSword, 5), piece(knightSword, 2), piece(rustySword),
                    piece(jerkin),         piece(ring),           rune(furyRune),
                    jewel(ruby),           stack(manaPotion, 1),  stack(potion, 1)};
    logIn();
    std::vector<ItemObject> things(2);  // and two that are nothing
    // Added in reverse, so an order that compares nothing would fail.
    for (auto key = best.rbegin(); key != best.rend(); ++key) things.push_back(key->find());
    Keys expected = best;
    // Fills up with empty keys, which places the two empty things at the very end.
    expected.resize(things.size());
    auto sorted = [&](auto order) {
        auto copy = things;
        std::ranges::sort(copy, order);
        // Sorting requires that nothing comes before itself, and this holds for the empty things
        // too.
        for (const auto& thing : copy) EXPECT_FALSE(order(thing, thing));
        return keysOf(copy);
    };
    EXPECT_EQ(sorted(StorageSort()), expected);
    EXPECT_EQ(sorted(DefaultInvenSort()), expected);
}

TEST_F(ItemWidgets, APriceIsRedWhileItCannotBePaid) {
    give(gold, 499);
    frames(2);
    const auto price = alone<UIMoneyIcon>();
    price->SetPrice(gold, 500);
    EXPECT_FALSE(price->GetHasMoney());
    EXPECT_EQ(price->SoloCntLabel->color, theme::bad);
    // The missing coin arrives without another SetPrice, so the widget must follow the purse by
    // itself.
    give(gold, 1);
    frames(2);
    EXPECT_TRUE(price->GetHasMoney());
    EXPECT_EQ(price->SoloCntLabel->color, theme::plain);
    // The last argument stands in for the purse: 2,000,000 covers the price although the player
    // owns only 500.
    price->Init(gold, 1234567, UIMoneyIcon::PivotType::Left, UIMoneyIcon::MoneyMark::None, true, 2'000'000);
    EXPECT_TRUE(price->GetHasMoney() && shows(price, "1234567"));
    // Nothing to pay counts as payable, and the widget hides.
    price->SetPrice(0, 0);
    EXPECT_TRUE(price->GetHasMoney() && !price->object()->activeSelf());
}

TEST_F(ItemWidgets, CoinsOfAnAmount) {
    auto texts = [](const Ref<Component>& widget) {
        std::string all;
        for (const auto& label : widget->object()->allInChildren<Label>()) all += label->text() + " ";
        return all;
    };
    // Amounts split by hundreds: 10001 is 1 * 10000 + 0 * 100 + 1. The plain widget drops the zero
    // part and shows nothing for 0, while the centred one writes "1 0 1" and "0".
    const struct {
        int64_t amount;
        std::string centred, plain;
    } cases[] = {{300, "3 0 ", "3 "}, {20000, "2 ", "2 "}, {10001, "1 0 1 ", "1 1 "}, {0, "0 ", ""}};
    const auto centred = alone<UIGoldIMoneyItem_Center>();
    const auto plain = alone<UIGoldIcon_new>();
    for (const auto& test : cases) {
        centred->SetData(test.amount);
        plain->SetData(uint64_t(test.amount));
        EXPECT_EQ(texts(centred) + "|" + texts(plain), test.centred + "|" + test.plain);
    }
}

TEST_F(ItemWidgets, ShopPrices) {
    // Cost 5 belongs to this product, whose shop type gets no discount.
    TestRows products(ShopLowData::ShopInfoInfoList, R"([{"TID_ui": 9, "ShopType_b": 6}])");
    TestRows costs(ShopLowData::ShopCostInfoList, R"([
        {"TID_ui": 1, "BuyType_b": 1, "BuyCostItem_ui": 101010001, "CostItemCount_ul": 1000, "ShopCostDiscount_b": 1},
        {"TID_ui": 2, "BuyType_b": 1, "BuyCostItem_ui": 101010001},
        {"TID_ui": 3, "BuyType_b": 3, "CostItemCount_ul": 7, "StakingNeeditemCountL_ul": 2500000},
        {"TID_ui": 4, "BuyType_b": 4},
        {"TID_ui": 5, "ShopInfoTID_ui": 9, "BuyType_b": 1, "BuyCostItem_ui": 101010001, "CostItemCount_ul": 1000, "ShopCostDiscount_b": 1}])");
    // Takes 15 percent off where a discount applies: three at 1000 make 3000, less 450 is 2,550.
    NetData::instance()->PlayerStatusDic[175] = 1500;
    // Without a count the price is "Free". Cost 3 is 3 * 7 = 21 on the ordinary tag, while the
    // coin tag shows 2500000 as millionths and does not multiply it by three.
    const std::tuple<uint32_t, std::string, std::string> cases[] = {{1, "2,550", "2,550"},
                                                                    {2, "Free", "Free"},
                                                                    {3, "21", "2.500000"},
                                                                    {4, "Not for sale", "Not for sale"},
                                                                    {5, "3,000", "3,000"}};
    const auto tag = alone<UIShopMoneyItem>();
    const auto coinTag = alone<UIShopCoinMoneyItem>();
    for (const auto& [cost, text, coinText] : cases) {
        tag->SetData(LowDataMgr::GetShopCostInfo(cost), 3);
        coinTag->SetData(LowDataMgr::GetShopCostInfo(cost), 3);
        EXPECT_TRUE(shows(tag, text) && shows(coinTag, coinText)) << cost;
    }
}

TEST_F(ItemWidgets, ALentCardFadesAtItsEndAndOpensItsTooltipOnlyIfAsked) {
    constexpr uint32_t guestOwl = 39013;
    const auto card = alone<CardItem>();
    card->Init(guestOwl, UILogic::serverTime() + TimeSpan::fromSeconds(4), UILogic::eCardType::Puppet);
    frames(1);
    EXPECT_FALSE(card->isSpawnPossibleCheck() || card->NoGetEffectSprite->activeSelf());
    // Moves the clock past the card's end, four seconds away, without filling the card again; it
    // has to notice by itself.
    NetData::instance()->SetServerTime(UILogic::serverTime() + TimeSpan::fromSeconds(5));
    press(card->object(), 30);
    EXPECT_TRUE(card->NoGetEffectSprite->activeSelf());
    // The same press of 30 frames opens the tooltip further down, so here only the missing request
    // keeps it closed.
    EXPECT_FALSE(findOne<CardTooltip>());
    card->SetIsToolTip(true);
    // 20 frames are too short for a hold.
    press(card->object(), 20);
    EXPECT_FALSE(findOne<CardTooltip>());
    press(card->object(), 30);
    EXPECT_TRUE(shows(findOne<CardTooltip>(), "Guest owl"));
}

}  // namespace halvard
