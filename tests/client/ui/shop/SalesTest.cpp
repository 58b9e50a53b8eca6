/*
 * Sells things from the bag to a merchant, chosen by hand or picked by the stored automatic
 * setting. Tapped things gather in the panel's slots, and the sell button asks a question before
 * the request goes out. After a refusal the choice stays, after a sale it is emptied. Things worn,
 * in a preset or set with jewels are kept out, and the bag may still change while the question is
 * open.
 */
#include "client/game/rules/shop/Sales.h"

#include "client/game/rules/items/ItemCalls.h"
#include "client/game/store/ClientDataStore.h"
#include "client/net/protocol/inventory.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/ui/shop/npc/NPCPurchaseShopPanel.h"
#include "client/ui/shop/npc/NPCPurchaseShopSettingPanel.h"
#include "client/widgets/items/ChosenThings.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "engine/ui/Controls.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {

struct Sales : BagTest {
    Ref<NPCPurchaseShopPanel> visit() {
        logIn();
        me.tellWeight();
        return slideIn<NPCPurchaseShopPanel>();
    }
    // Empty slots stay in the list, so only those with a key count.
    static size_t chosenCount(const Ref<NPCPurchaseShopPanel>& shop) {
        return size_t(
            std::ranges::count_if(shop->Chosen->Slots, [](auto& slot) { return bool(slot->key()); }));
    }
};

TEST_F(Sales, ByHandAfterAWarning) {
    const ItemKey claymore = piece(knightSword, 2), ores = stack(ore, 25), fury = rune(furyRune),
                  other = piece(rustySword);
    stack(gold, 100);
    const auto shop = visit();
    tap(shop->SellButton);
    EXPECT_EQ(refusal(), "Choose what to sell.");
    tapSlot(bag(), ores);
    for (size_t button : {0, 2}) tap(shop->Chosen->AddButtons[button]);
    // The third tap has nothing to add, as a sword is a single piece.
    tapSlot(bag(), claymore, 3);
    findOne<InventoryPanel>()->ChangeMainTabGroup(InventoryTab::Rune);
    tapSlot(bag(), fury, 2);
    EXPECT_EQ(chosenCount(shop), 3u);
    // 375 for the ores, 1800 for the claymore and 300 for the rune. Tapping the third slot then
    // takes the rune out again.
    EXPECT_EQ(shop->CostInfo[0]->GetItemCount(), 25u * 15 + 1800 + 300);
    tap(shop->Chosen->Slots[2]->object());

    refuse<ReqSellItem>();
    tap(shop->SellButton);
    EXPECT_EQ(question(), "Some of this is enchanted. Sell it all?");
    confirm();
    EXPECT_EQ(chosenCount(shop), 2u);
    tap(shop->SellButton);
    confirm();
    EXPECT_EQ(me.count(gold), 100u + 25 * 15 + 1800);
    EXPECT_EQ(chosenCount(shop), 0u);
    // The bag lists only its open tab, still the runes here; the unsold rusty sword is not seen
    // until the tab changes.
    EXPECT_EQ(keysIn(bag()), Keys{fury});
    findOne<InventoryPanel>()->ChangeMainTabGroup(InventoryTab::Normal);
    tapSlot(bag(), other, 2);
    tap(shop->SellButton);
    confirm();
    EXPECT_EQ(keysIn(bag()), Keys());  // at once
}

TEST_F(Sales, AutomaticallyByGradeButNothingInUse) {
    const ItemKey plain = piece(rustySword), set = piece(rustySword), worn = piece(rustySword);
    piece(knightSword), stack(potion, 3), stack(scroll, 2), rune(furyRune);
    const auto socket = makeRec<EquipmentJewelInfo>();
    socket->EquipJewelGsn = 7u;
    // The jewel goes into the server's record before visit() logs in, so the client learns of it
    // with the rest of the bag.
    findBy(me.saved.listEquipmentInfo, &EquipmentInfo::Gsn, set.number)->listEquipmentJewelInfo = {socket};
    const auto shop = visit();
    UILogic::ServerEquipment(worn.number);
    frames(3);
    tapSlot(bag(), worn, 2);
    EXPECT_TRUE(tells("It's equipped or part of a preset."));
    tapSlot(bag(), set);
    tap(shop->Chosen->AddButtons[0]);
    EXPECT_TRUE(tells("Remove the jewels first."));

    tap(shop->AutoSellSettingButton);
    const auto settings = findOne<NPCPurchaseShopSettingPanel>();
    for (const auto& box :
         {settings->CheckBoxEquipments[0], settings->CheckBoxSouls[1], settings->CheckBoxETC[0]})
        tap(box->object());
    tap(settings->ConfirmButton);
    // Every box is one bit of a single number: equipment from bit 0, the second soul box at bit 8,
    // the first of the others at bit 14. Together that is 1 + 256 + 16384 = 16641.
    EXPECT_EQ(*me.saved.strClientDataSellShop, std::to_string((1 << 0) + (1 << 8) + (1 << 14)));
    tap(shop->AutoSellButton);
    EXPECT_EQ(chosenCount(shop), 3u);
    EXPECT_EQ(shop->Chosen->Slots[0]->key(), plain);
}

TEST_F(Sales, SpareWhatIsUsedOrWornMeanwhile) {
    const ItemKey sword = piece(rustySword), potions = stack(potion, 5);
    stack(gold, 100);
    enter();
    me.tellWeight();
    const auto shop = slideIn<NPCPurchaseShopPanel>();
    tapSlot(bag(), potions);
    tap(shop->Chosen->AddButtons[2]);
    tapSlot(bag(), sword, 2);
    tap(shop->SellButton);
    // The question is already open when the potion is drunk and the sword put on. Confirming must
    // sell what is there now, the 4 potions left of 5, and spare the sword.
    UILogic::UseItem(eActionType::Use, potions.find());  // both from quick slots
    UILogic::ServerEquipment(sword.number);
    frames(5);
    confirm();
    EXPECT_EQ(keysIn(bag()), Keys{sword});
    EXPECT_EQ(me.count(potion), 0u);
}

TEST_F(Sales, TakeThirtyThingsAtOnce) {
    for (int i = 0; i < 32; ++i) piece(bow);
    // Only bit 1 is set. All 32 bows are alike, so the limit alone decides how many are taken.
    ClientDataStore::instance()->strClientDataSellShop = "2";
    const auto shop = visit();
    ClientDataStore::instance()->strClientDataSellShop = "2";
    tap(shop->AutoSellButton);
    EXPECT_EQ(chosenCount(shop), kMostSold);
}

}  // namespace halvard
