/*
 * Follows items between the bag and the storage: choosing them, checking whether a transfer is
 * allowed, sending it and paying the fee for taking things out. Some tests work the panels as a
 * player would, others fill StorageStore directly and call the rules, which reaches states such as
 * a nearly full storage with little effort. A transfer starts from an ItemChoice, is checked
 * against weight, slots and money, and changes both grids only once it is accepted.
 */
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/items/ItemCalls.h"
#include "client/game/rules/storage/StorageOrder.h"
#include "client/game/store/StorageStore.h"
#include "client/net/protocol/storage.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/ui/storage/StorageAutoSettingPopup.h"
#include "client/ui/storage/StoragePanel.h"
#include "client/ui/storage/StorageRules.h"
#include "client/widgets/items/AddSlotPanel.h"
#include "client/widgets/items/ChosenThings.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/lists/UISimpleList.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {

struct Storage : BagTest {
    // The tests hand out their items before this call, so that the bag shows them as soon as the
    // panel is open. The weight is told separately after the login.
    Ref<StoragePanel> visit() {
        logIn();
        me.tellWeight();
        return slideIn<StoragePanel>();
    }
    // Only the client knows of it.
    static void store(const ItemKey& key, uint64_t count = 1) {
        auto& slots = StorageStore::instance()->StorageInfos;
        const auto slot = slots.emplace_back(makeRec<StorageInfo>());
        // The new entry is already in the list, so slots are numbered from 1.
        slot->Slot = uint32_t(slots.size());
        slot->ItemType = uint32_t(key.kind);
        slot->ItemGsn = key.number;
        slot->ullItemCount = count;
    }
    static ItemChoice choiceOf(const std::vector<ItemObject>& things) {
        ItemChoice choice;
        // Takes each thing with its whole stack.
        for (const auto& thing : things) choice.add(thing, ItemChoice::kAll);
        return choice;
    }
};

TEST_F(Storage, AllFourKindsGoInAndComeBackForAFee) {
    const ItemKey sword = piece(knightSword), ores = stack(ore, 25), gem = jewel(ruby), fury = rune(furyRune);
    stack(gold, 1000), stack(seal, 1), timeLimited(elixir);
    auto panel = visit();
    // Gold, the seal and the elixir with its time limit are owned as well but not offered for
    // storing. The rune sits on a tab of its own.
    EXPECT_EQ(keysIn(bag()), (Keys{sword, ores, gem}));
    for (const ItemKey& key : {sword, gem, ores}) tapSlot(bag(), key, 2);
    tap(panel->Chosen->AddButtons[0]);
    // The bag shows what is not chosen yet: 11 of 25 ores leave 14. The sword is chosen completely
    // and gets its empty mark.
    EXPECT_EQ(bag()->slotOf(ores)->ItemCountLabel->text(), "14");
    EXPECT_TRUE(bag()->slotOf(sword)->EmptyItemCountPanel->activeSelf());
    findOne<InventoryPanel>()->ChangeMainTabGroup(InventoryTab::Rune);
    tapSlot(bag(), fury, 2);
    tap(panel->SuccesstButton);
    EXPECT_EQ(keysIn(bag()), Keys{});
    EXPECT_TRUE(shows(panel, "4/25"));

    // Things went in as sword, gem, ores and rune. Closing and opening the panel again shows that
    // the sorted order is kept.
    tap(panel->SortButton);
    tap(panel->CloseButton);
    EXPECT_FALSE(findOne<InventoryPanel>());
    panel = visit();
    ASSERT_EQ(keysIn(panel->LeftGrid), (Keys{sword, fury, gem, ores}));
    for (const ItemKey& key : {sword, fury, gem, ores}) tapSlot(panel->LeftGrid, key, 2);
    tap(panel->Chosen->AddButtons[2]);
    // Tapping a chosen slot takes the thing out again. Slot 1 holds the rune, so the fee covers
    // only the other three and the rune stays behind.
    tap(panel->Chosen->Slots[1]->object());
    EXPECT_EQ(panel->FeeIcon->GetItemCount(), 160u);
    tap(panel->SuccesstButton_2);
    EXPECT_EQ(keysIn(panel->LeftGrid), Keys{fury});
    EXPECT_EQ(keysIn(bag()).size(), 3u);
    // All 25 ores are back, and the fee of 160 has left 840 of the 1000 gold.
    EXPECT_EQ(me.count(ore) + me.count(gold), 25u + 840);
}

TEST_F(Storage, ARefusedTransferKeepsTheChoice) {
    const ItemKey sword = piece(knightSword), worn = piece(rustySword);
    const auto panel = visit();
    UILogic::ServerEquipment(worn.number);
    frames(3);
    tapSlot(bag(), worn, 2);
    EXPECT_TRUE(tells("Gear in a preset can't be stored."));
    tapSlot(bag(), sword, 2);
    // After a refusal the sword must still be chosen and the storage no longer busy, so that the
    // player can try again at once.
    refuse<ReqAddStorage>();
    tap(panel->SuccesstButton);
    EXPECT_EQ(panel->Chosen->Slots[0]->key(), sword);
    EXPECT_FALSE(panel->Chosen->Slots[1]->key() || isStorageBusy());

    // The panel does not outlive the bag next to it.
    findOne<InventoryPanel>()->Hide();
    EXPECT_FALSE(panel);
}

TEST_F(Storage, WhatIsUsedOrWornMeanwhileIsNotDeposited) {
    const ItemKey potions = stack(potion, 5), sword = piece(rustySword);
    enter();
    me.tellWeight();
    const auto panel = slideIn<StoragePanel>();
    tapSlot(bag(), potions);
    tap(panel->Chosen->AddButtons[2]);
    tapSlot(bag(), sword, 2);
    // Both things change after they were chosen. The deposit has to go by what is true when the
    // button is tapped: the potions that remain are stored, and the sword now worn is left out.
    UILogic::UseItem(eActionType::Use, potions.find());  // both from quick slots
    UILogic::ServerEquipment(sword.number);
    frames(5);
    tap(panel->SuccesstButton);
    EXPECT_EQ(keysIn(panel->LeftGrid), Keys{potions});
    EXPECT_EQ(me.count(potion), 0u);
}

TEST_F(Storage, DepositsThatCannotBeSent) {
    using enum StorageRefusal;
    // The heap holds 2^32 pieces, one more than 32 bits can express.
    const ItemKey potions = stack(potion, 5), heap = stack(ore, 1ull << 32), limited = timeLimited(elixir),
                  first = piece(bow), second = piece(bow);
    const auto large = practice::gainPiece(me, bow);
    // The lower 32 bits of this number equal that of the first bow, so cutting it short would
    // deposit the wrong piece.
    large->Gsn = (1ull << 32) + first.number;
    logIn();
    store(potions, 3);
    while (StorageStore::instance()->StorageInfos.size() < 24) store({eItemType_Rune, first.number});
    // 24 of 25 slots are taken. The potions join the stack already stored, so together with one
    // bow they need a single slot and fit; two bows need two. The runes filling the storage share
    // the number of the first bow, so things must be told apart by kind as well.
    const std::pair<std::vector<ItemObject>, std::optional<StorageRefusal>> cases[] = {
        {{}, NothingToDeposit},
        {{heap.find()}, BadDeposit},
        {{large}, BadDeposit},
        {{limited.find()}, BadDeposit},
        {{first.find(), potions.find()}, std::nullopt},
        {{first.find(), second.find()}, StorageFull}};
    for (const auto& [things, refusal] : cases)
        EXPECT_EQ(refusalOfDeposit(choiceOf(things)), refusal) << things.size();
}

TEST_F(Storage, EachCurrencyOfAFeeMustSuffice) {
    using enum StorageRefusal;
    TestRows items(ItemLowData::ItemInfoInfoList, R"([
        {"TID_ui": 1, "StorageCommissionItemID_ui": 8, "StorageCommissionItemCount_ui": 100, "ItemWeight_f": 2},
        {"TID_ui": 2, "StorageCommissionItemID_ui": 9, "StorageCommissionItemCount_ui": 5}])");
    store(ItemKey::ofStack(1), 10);
    store(ItemKey::ofStack(2));
    const ItemChoice choice = choiceOf(storedThings());
    const auto owned = InventoryStore::instance();
    // Ten pieces of weight 2 make 20: a limit of 19 is too low, and exactly 20 is enough.
    owned->InvenTotalWeight = 19;
    EXPECT_EQ(refusalOfWithdrawal(choice), TooHeavy);
    owned->InvenTotalWeight = 20;
    // This covers the fee of the second item only. The 100 of the other currency are still
    // missing, so one sufficient currency must not let the withdrawal pass.
    owned->AddItem(9, 5);
    EXPECT_EQ(refusalOfWithdrawal(choice), FeeTooHigh);
    owned->AddItem(8, 100);
    EXPECT_EQ(refusalOfWithdrawal(choice), std::nullopt);
    // The fee counts once per stack, not per piece, and the total adds both currencies: 100 + 5.
    EXPECT_EQ(CalcurateStorageCommissionCostInfo(choice).CostCount, 105u);
}

TEST_F(Storage, AWithdrawalMayNeedSeveralSlots) {
    for (uint64_t count : {2, 5}) store(ItemKey::ofStack(ore), count);
    // A stack of five is wanted, but the slots are emptied in order: two come from the first slot,
    // and the second entry asks for the remaining three.
    withdraw(choiceOf({storedThings().back()}), [] {});
    frames(1);
    EXPECT_EQ(lastSent<ReqGetStorage>()->listGetStorageInfo.at(1)->Cnt, 3u);
}

TEST_F(Storage, TheSavedOrderIsMatchedAgainstTheStorage) {
    const ItemKey sword = piece(bow), potions = ItemKey::ofStack(potion), ores = ItemKey::ofStack(ore);
    logIn();
    for (const ItemKey& key : {ores, potions, sword, potions, {eItemType_Rune, 77}}) store(key);
    // An entry stands for one stored stack, so the potions listed twice fill two places. The entry
    // without a number matches nothing, and the ores, which the list does not mention, come last.
    preferences().setText("CurStorageSaveData_" + std::to_string(me.cuid()),
                          R"({"AllStorageItemList":["It901000001","Ru","Eq)" + std::to_string(sword.number) +
                              R"(","It901000001"]})");
    EXPECT_EQ(keysOf(storedThings()), (Keys{potions, sword, potions, ores}));
}

TEST_F(Storage, WeightWithoutALimitIsNothing) {
    const auto panel = visit();
    const auto owned = InventoryStore::instance();
    // A limit of zero must not be divided by. With 1000 the share is 12.3456 percent, which is cut
    // to 12.34 rather than rounded up.
    for (auto [limit, text] : {std::pair(0.f, "0.00%"), std::pair(1000.f, "12.34%")}) {
        owned->InvenWeight = 123.456f;
        owned->InvenTotalWeight = limit;
        // The store is changed behind the panel's back; this tap makes it write the label again.
        tap(panel->Chosen->AllRemoveButton);
        EXPECT_EQ(panel->Chosen->WeightPerLabel->text(), text);
    }
}

TEST_F(Storage, DepositsAutomaticallyByTheSavedRules) {
    const ItemKey plain = piece(rustySword), worn = piece(rustySword), ores = stack(ore, 35);
    piece(knightSword), stack(gold, 1000);
    const auto panel = visit();
    UILogic::ServerEquipment(worn.number);
    frames(3);
    // Without saved rules the button only explains itself and deposits nothing.
    tap(panel->AutoSaveButton);
    EXPECT_TRUE(tells("First choose what to deposit automatically."));

    tap(panel->AutoSaveSettingButton);
    for (size_t rule : {0, 4})
        tap(panel->AutoSettingPopup->Rules->GetItemList<StorageAutoSettingItem>()[rule]->object());
    tap(panel->AutoSettingPopup->AutoSaveSettingConfirmButton);
    // Rules are saved counted from 1, so the items at 0 and 4 become "1 5".
    EXPECT_EQ(*me.saved.strClientDataStorage, "1 5");
    // The first tap has started a waiting time that would hold back the second.
    preferences().remove("OnAddAutoSettingDataListCoolTime");
    tap(panel->AutoSaveButton);
    tap(panel->SuccesstButton);
    // The worn sword stays although its twin is stored, and the knight's sword is not covered by
    // the chosen rules.
    EXPECT_EQ(keysIn(panel->LeftGrid), (Keys{plain, ores}));
    EXPECT_EQ(me.count(ore), 0u);

    // 25 slots are open, so index 25 is the first closed one. Tapping it offers to buy it, which
    // raises the limit to 26.
    tap(panel->LeftGrid->slots()[25]->object());
    tap(findOne<AddSlotPanel>()->BuyButton);
    EXPECT_TRUE(shows(panel, "2/26"));
}

}  // namespace halvard
