/*
 * Follows things in the bag from a tap to the server's answer and back to the slots: what the tabs
 * list, how an order is sorted and saved, wearing, using and selling, buying slots, appraising
 * runes, and the badges. A test usually gives things to the character on the practice server, logs
 * in, slides the panel in and then compares the keys in the slots, the requests sent or the saved
 * order. Things are told apart by key and not by slot, since a slot may hold something else after
 * a change. Some frames pass after such a change before the slots are read.
 */
#include "client/game/requests/PresetRequests.h"
#include "client/game/rules/items/ItemCalls.h"
#include "client/game/rules/items/ItemUids.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/runes/RuneCalls.h"
#include "client/game/store/Gain.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/runes.h"
#include "client/net/protocol/trade.h"
#include "client/services/RedDotManager.h"
#include "client/ui/inventory/RuneTools.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/widgets/items/AddSlotPanel.h"
#include "client/widgets/lists/UISimpleList.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {

struct Inventory : BagTest {
    // The cuid is part of the name, so each character has a saved order of its own.
    std::string orderKey() const { return "InvenSortData_" + std::to_string(me.cuid()); }
    // Finds the record by its key on each call, so the answer is the client's present state.
    static bool isWorn(const ItemKey& key) { return LowMainObject(key.find()).EquipCheck(); }
};

TEST_F(Inventory, TabsListTheirOwnThings) {
    const ItemKey sword = piece(knightSword), potions = stack(potion, 3), limited = timeLimited(elixir),
                  ores = stack(ore, 2), gem = jewel(ruby), first = rune(furyRune), second = rune(secondRune),
                  ward = rune(wardRune);
    // None of these four may be listed: gold, a bow being worn, a ruby fitted into the sword and
    // an elixir that has run out. The ruby and the elixir have twins in the lists below, so only
    // their state keeps them out.
    stack(gold, 5);
    practice::gainPiece(me, bow)->Position = 1;
    practice::gainJewel(me, ruby)->EquipmentGsn = uint32_t(sword.number);
    practice::gainTimeLimited(me, elixir)->item_expire_dt = practice::Server::date(-5);
    logIn();
    using enum InventoryTab;
    // A filter names the tab, a group in it with 0 for all, a finer group and a condition. So
    // {Rune, 1} gives fury and ward, and a further 2 leaves just ward.
    const std::pair<InventoryFilter, Keys> cases[] = {{{Normal, 0}, {sword, potions, limited, ores, gem}},
                                                      {{Normal, 1}, {sword}},
                                                      {{Normal, 2}, {potions, limited}},
                                                      {{Normal, 3}, {ores}},
                                                      {{Normal, 4}, {gem}},
                                                      {{Normal, 2, 0, isSellable}, {potions}},
                                                      {{Rune, 0}, {first, second, ward}},
                                                      {{Rune, 1}, {first, ward}},
                                                      {{Rune, 1, 2}, {ward}},
                                                      {{None}, {}}};
    for (const auto& [filter, keys] : cases) EXPECT_EQ(keysOf(GetInvenItemList(filter)), keys);
    // Counts the five normal things; the three runes aren't among them.
    EXPECT_TRUE(shows(slideIn(), "5/80"));
}

TEST_F(Inventory, SortsAndKeepsTheOrderOverALogin) {
    const ItemKey ores = stack(ore, 1), strong = piece(knightSword, 3), worn = piece(rustySword),
                  armour = piece(jerkin), weak = piece(knightSword), potions = stack(potion, 1);
    enter();
    const auto panel = slideIn();
    // Two taps wear the rusty sword, which puts it ahead of the other weapons in the order below.
    tapSlot(bag(), worn, 2);
    tap(panel->SortButton);
    // Potions lead and ore comes last. Of the two claymores the plain one comes before the +3.
    Keys sorted{potions, worn, weak, strong, armour, ores};
    EXPECT_EQ(keysIn(bag()), sorted);
    tap(panel->SortButton);
    EXPECT_TRUE(tells("Please wait a moment."));

    give(manaPotion, 1);
    frames(2);
    // A newcomer goes to the end and isn't sorted in.
    sorted.push_back(ItemKey::ofStack(manaPotion));
    EXPECT_EQ(keysIn(bag()), sorted);
    // Emptying the data before loading means that the order can come only from what was saved.
    GlobalData::instance().InventoryData = {};
    GlobalData::instance().InventoryData.LoadInventoryData();
    EXPECT_EQ(keysOf(GetInvenItemList({})), sorted);
}

TEST_F(Inventory, SavedOrdersHaveLongNumbersAndSurviveDamage) {
    // The number is too big for 32 bits, so an order that cut it short would no longer find this
    // bow.
    const ItemKey first = piece(bow), large{eItemType_Equipment, 5'000'000'000};
    practice::gainPiece(me, bow)->Gsn = large.number;
    // Only the third entry can be used. The others have no number, a number beyond 64 bits, no
    // known form, or name a thing that isn't owned; they are passed over without spoiling the
    // rest.
    preferences().setText(orderKey(),
                          R"({"NormalItemList":["Eqx","Eq99999999999999999999","Eq5000000000","?","It7"]})");
    logIn();
    // The saved bow leads, and the one that the order doesn't know follows, although it was given
    // first.
    EXPECT_EQ(keysOf(GetInvenItemList({})), (Keys{large, first}));
    GlobalData::instance().InventoryData.SaveData(InventoryTab::Normal, false);
    EXPECT_EQ(preferences().getText(orderKey()),
              R"({"NormalItemList":["Eq5000000000","",")" + uidsOf({first})[0] + R"("],"RuneItemList":[]})");
}

TEST_F(Inventory, ASecondTapWearsAndTakesOff) {
    const ItemKey sword = piece(knightSword, 2), other = piece(bow);
    enter();
    const auto panel = slideIn();
    const int32_t attack = me.attack;
    tapSlot(bag(), sword);
    EXPECT_TRUE(shows(panel, "+2 Knight's claymore"));
    // Marking a thing also hands its number to the quick slots.
    EXPECT_EQ(GlobalData::instance().QuickSlotData.QuickSlotItemData.Gsn, sword.number);
    tapSlot(bag(), other);
    // The tap on the bow broke the pair, so this one counts as a first tap again and wears
    // nothing. The next is the second.
    tapSlot(bag(), sword);
    EXPECT_FALSE(isWorn(sword));
    tapSlot(bag(), sword);
    EXPECT_TRUE(isWorn(sword) && bag()->slotOf(sword)->EquipPanel->activeSelf());
    // The attack is the server's own value, so the sword is worn there too and not just drawn as
    // worn.
    EXPECT_GT(me.attack, attack);
    // Once it is worn, a single tap only marks the sword again, and the button takes it off.
    tapSlot(bag(), sword);
    tap(panel->EquipButton);
    EXPECT_FALSE(isWorn(sword));
    UILogic::ServerEquipment(sword.number);  // as the details and the quick slots do
    frames(3);
    EXPECT_TRUE(bag()->slotOf(sword)->EquipPanel->activeSelf());

    // Forgets the requests made for the sword, so the last check is about the bow alone. Its
    // refusal comes before anything is sent.
    sent.clear();
    tapSlot(bag(), other, 2);
    EXPECT_TRUE(tells("Your class can't use this."));
    EXPECT_FALSE(lastSent<ReqEquipment>());
}

TEST_F(Inventory, UsesItems) {
    const ItemKey potions = stack(potion, 3), limited = timeLimited(elixir), boxes = stack(box, 1);
    enter();
    slideIn();
    // The pair of taps uses one potion, 3 to 2, and starts the cooldown. A second pair is refused,
    // and the count stays at 2.
    tapSlot(bag(), potions, 2);
    EXPECT_TRUE(bag()->slotOf(potions)->IsCoolTime());
    tapSlot(bag(), potions, 2);
    EXPECT_TRUE(tells("Please wait a moment."));
    EXPECT_EQ(bag()->slotOf(potions)->ItemCountLabel->text(), "2");
    tapSlot(bag(), limited, 2);
    // Using up the elixir changes what lies in the slots, so even four taps right after it don't
    // open the box.
    tapSlot(bag(), boxes, 4);
    EXPECT_TRUE(bag()->slotOf(boxes)) << "these taps were meant for what lay there";
    // Half a second later taps count again, and the box gives a mana potion and ore.
    pass(0.5f);
    tapSlot(bag(), boxes, 2);
    EXPECT_EQ(keysIn(bag()), (Keys{potions, ItemKey::ofStack(manaPotion), ItemKey::ofStack(ore)}));
}

TEST_F(Inventory, ALateAnswerClosesNoOtherDetails) {
    const ItemKey potions = stack(potion, 3), sword = piece(knightSword);
    enter();
    const auto panel = slideIn();
    // Holds the answer back for a second, and in that gap the sword's details are opened. After
    // 1.5 seconds the potion is used, but the sword's details must still be there.
    delay<ReqUseItem>(1);
    tapSlot(bag(), potions, 2);
    tapSlot(bag(), sword);
    tap(panel->TooltipButton);
    pass(1.5f);
    EXPECT_EQ(me.count(potion), 2u);
    EXPECT_TRUE(findOne<ItemInfoPopup>());
}

TEST_F(Inventory, ShowsWhatIsUsedFromElsewhere) {
    const ItemKey limited = timeLimited(elixir);
    enter();
    slideIn();
    // Goes past the panel, so the bag has to notice a change that none of its own taps caused.
    UILogic::UseItem(eActionType::Use, limited.find());
    frames(3);
    EXPECT_EQ(keysIn(bag()), Keys{});
}

TEST_F(Inventory, TheMarkFollowsItsThingAndGoesWithIt) {
    const ItemKey first = piece(rustySword), second = piece(soldierSword), third = piece(knightSword);
    enter();
    const auto panel = slideIn();
    tapSlot(bag(), second);
    // The other two move up one slot. The mark has to go along with the second sword and not stay
    // with the slot.
    UILogic::DeleteInventoryAllItem(first.find());
    frames(3);
    // Stops the test on a mismatch, since the next lines rely on finding both slots.
    ASSERT_EQ(keysIn(bag()), (Keys{second, third}));
    EXPECT_TRUE(bag()->slotOf(second)->UseItemCheckPanel->activeSelf());
    EXPECT_FALSE(bag()->slotOf(third)->UseItemCheckPanel->activeSelf());

    // Now the marked sword itself goes. The button must find nothing to wear, and the tap on the
    // third sword must count as a first one; a mark passed on to it would send a request.
    UILogic::DeleteInventoryAllItem(second.find());
    frames(3);
    tap(panel->EquipButton);
    tapSlot(bag(), third);
    EXPECT_FALSE(lastSent<ReqEquipment>());
}

TEST_F(Inventory, GrowsWithItsThingsAndSellsSlots) {
    // With the claymore that makes 111 pieces, more than the 80 slots that the tab test counts.
    for (int i = 0; i < 110; ++i) piece(rustySword);
    const ItemKey last = piece(knightSword);
    rune(furyRune);
    stack(gold, 500);
    logIn();
    const auto panel = slideIn();
    // The search brings the claymore to the first slot object.
    EXPECT_EQ(panel->GetSearchItem(knightSword), bag()->slots()[0]->object());
    panel->Hide();
    slideIn();
    // After reopening, the claymore has to be reached by dragging. The key is looked for before
    // each drag, and the loop gives up after 12.
    for (int i = 0; i < 12 && !bag()->slotOf(last); ++i) drag(bag()->slots()[17]->object(), {0, 170});
    EXPECT_TRUE(bag()->slotOf(last));

    panel->ChangeMainTabGroup(InventoryTab::Rune);
    // Twenty rune slots are open, so index 20 is the first locked one. Buying one slot makes 21
    // and unlocks that same object.
    tap(bag()->slots()[20]->object());
    tap(findOne<AddSlotPanel>()->BuyButton);
    EXPECT_TRUE(shows(panel, "1/21"));
    EXPECT_FALSE(bag()->slots()[20]->LockSprite->activeSelf());
}

TEST_F(Inventory, FiltersAndAppraisesRunes) {
    const ItemKey fury = rune(furyRune, false), ward = rune(wardRune, false),
                  hidden = rune(secondRune, false);
    enter();
    const auto panel = slideIn();
    panel->ChangeMainTabGroup(InventoryTab::Rune);
    // Two taps appraise the rune and open its details, which are closed to get back to the bag.
    tapSlot(bag(), fury, 2);
    findOne<ItemInfoPopup>()->Close();
    EXPECT_FALSE(bag()->slotOf(fury)->AppraiseGroup->activeSelf());

    const auto tools = panel->RuneTools;
    tap(tools->RuneChangeButton);
    tap(tools->RuneSetList->GetItemList<RuneSetEntry>()[2]->object());
    EXPECT_EQ(keysIn(bag()), Keys{ward});
    tap(tools->RuneAppraiseCheckBox);
    confirm();
    frames(3);
    // The set filter shows only ward, but hidden is sent along with it. Fury is left out because
    // it has been appraised already.
    EXPECT_EQ(lastSent<ReqRuneAppraise>()->Gsns,
              (std::vector{uint32_t(ward.number), uint32_t(hidden.number)}));
    EXPECT_TRUE(RuneAutoAppraiseFlag());

    // Beside another screen all three runes are shown in spite of the set filter. The order of the
    // rounds matters: the first gives the filter back, and the second needs it there to show that
    // it can be lost.
    for (bool givesBack : {true, false}) {
        InventoryPanel::Beside({.screen = panel, .givesRuneSetBack = givesBack});
        EXPECT_EQ(keysIn(bag()).size(), 3u);
        InventoryPanel::Unlink(*panel);
        EXPECT_EQ(keysIn(bag()).size(), givesBack ? 1u : 3u);
    }
}

TEST_F(Inventory, BadgesGoWithTheirThings) {
    const auto isMarked = [] { return RedDotManager::IsShowRedDot(ERedDotPoints::HUD_INVENTORY, 0); };
    const std::function<void(const ItemKey&)> ways[] = {
        [](auto& sword) { UILogic::DeleteInventoryAllItem(sword.find()); },
        [this](auto& sword) {
            // A copy, so the sale reaches the client's own record only through the answer.
            const auto sold = makeRec<EquipmentInfo>(*recordIn<EquipmentInfo>(sword.find()));
            sold->StateType = 1;
            me.send(ResTradeAdd{.RemoveEquipmentInfo = sold});
        }};
    for (const auto& leave : ways) {
        const ItemKey sword = piece(knightSword);
        enter();
        RedDotManager::Clear();
        RedDotManager::Init();
        // The badge has to be seen first, or its absence afterwards would prove nothing.
        EXPECT_TRUE(isMarked());
        leave(sword);
        frames(3);
        EXPECT_FALSE(isMarked());
        // Empties the server's list so that the next round again starts with one sword.
        me.saved.listEquipmentInfo.clear();
    }
}

TEST_F(Inventory, BadgesTellWhatCouldBeWorn) {
    using enum ERedDotPoints;
    const Keys things{piece(rustySword, 5), piece(knightSword), piece(knightSword), piece(bow)};
    enter();
    RedDotManager::Clear();
    RedDotManager::Init();
    // Returns the things that have a badge of their own, and checks on the way that the bag's
    // badge is on exactly when there is such a thing.
    auto marked = [&] {
        Keys keys = things;
        std::erase_if(keys, [](auto& key) {
            return !RedDotManager::IsShowRedDot(HUD_INVENTORY_ITEM_EQUIP, key.number);
        });
        EXPECT_EQ(RedDotManager::IsShowRedDot(HUD_INVENTORY, 0), !keys.empty());
        return keys;
    };
    // Only one of the two claymores is marked. The +5 rusty sword isn't, nor the bow, which this
    // class can't use.
    EXPECT_EQ(marked(), Keys{things[1]});
    slideIn();
    // With the +5 rusty sword worn, the claymore is no longer an improvement and loses its badge.
    tapSlot(bag(), things[0], 2);
    EXPECT_EQ(marked(), Keys{});
    // Each preset is judged by what is worn in it: 1 has no weapon, so the claymore is marked
    // again, and back in 0 the rusty sword counts.
    for (uint32_t preset : {1, 0}) {
        MClient::ChangePresetIdx(preset, {});
        frames(3);
        EXPECT_EQ(marked(), preset == 1 ? Keys{things[1]} : Keys{}) << "in preset " << preset;
    }
    tapSlot(bag(), things[0], 2);
    EXPECT_EQ(marked(), Keys{things[1]});
    // The records are removed directly, so it is the event that has the badges worked out anew.
    InventoryStore::instance()->EquipmentInfos.clear();
    RedDotManager::OnEventSellComplete();
    EXPECT_EQ(marked(), Keys{});
}

TEST_F(Inventory, BadgesOfNewThingsGoWhenTheyAreSeen) {
    using enum ERedDotPoints;
    using RedDotManager::IsShowRedDot;
    RedDotManager::Init();
    // The comma runs gain first, which gives the record to the client, and then returns the key.
    auto arrive = [](const auto& record) { return gain(record), ItemKey::of(record); };
    const ItemKey first = arrive(practice::gainPiece(me, bow)), second = arrive(practice::gainPiece(me, bow));
    const Keys runes{arrive(practice::gainRune(me, furyRune, false)),
                     arrive(practice::gainRune(me, secondRune, false))};
    const auto panel = slideIn();
    // The tap clears the badge of this bow alone, so the tab keeps its own for the other.
    tapSlot(bag(), first);
    EXPECT_FALSE(IsShowRedDot(HUD_INVENTORY_ITEM_EQUIP, first.number));
    EXPECT_TRUE(IsShowRedDot(HUD_INVENTORY_ITEM_EQUIP, second.number) &&
                IsShowRedDot(HUD_INVENTORY_GENERAL_TAB, 1));
    panel->ChangeMainTabGroup(InventoryTab::Rune);
    // Changing the tab and closing the panel count as having seen the rest.
    panel->Hide();
    EXPECT_FALSE(IsShowRedDot(HUD_INVENTORY_GENERAL, 0));

    const ItemKey third = arrive(practice::gainRune(me, wardRune, false));
    RedDotManager::OnEventInvenObjectClick(eItemType_Rune, wardRune, third.number);
    // Neither being seen nor being clicked is enough for a rune: its badge stays until it is
    // appraised.
    for (const ItemKey& unappraised : {runes[0], runes[1], third})
        EXPECT_TRUE(IsShowRedDot(HUD_INVENTORY_ITEM_RUNE, unappraised.number));
}

}  // namespace halvard
