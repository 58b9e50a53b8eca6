/*
 * Plays the pages that turn things into others: attributes, awakening, and the mixing of items and
 * skill books. A test writes its things, opens a page with openAt, picks from the bag and taps
 * UpgradeButton; where a result is shown, it is tapped away. EventActive stays set while a page is
 * busy, so tests wait for it to fall before they go on. What came of it is read mainly from the
 * server's records through record, isThere and me.count.
 */
#include "client/game/rules/enchant/SkillBookGroups.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/inventory.h"
#include "client/ui/enchant/AwakenDropListPanel.h"
#include "client/ui/enchant/EnchantPair.h"
#include "client/ui/enchant/EquipmentEnchantResult_Item.h"
#include "client/ui/enchant/EquipmentEnchantResult_SkillBook.h"
#include "client/ui/enchant/EquipmentEnchant_Attr.h"
#include "client/ui/enchant/EquipmentEnchant_Awaken.h"
#include "client/ui/enchant/EquipmentEnchant_ItemMix.h"
#include "client/ui/enchant/EquipmentEnchant_SkillBook.h"
#include "client/widgets/lists/UISimpleList.h"
#include "tests/client/ui/enchant/EnchantTest.h"

namespace halvard {
namespace {

struct Transformation : EnchantTest {
    static constexpr uint32_t fireStone = 903600031, stoneOfChange = 903600034, wakingDust = 202019041,
                              shiftingDust = 202019051, awakenedSword = 903600001;

    Rec<EquipmentInfo> record(const ItemKey& key) { return recordIn<EquipmentInfo>(key.find()); }
    // Call it after UpgradeButton was tapped. The first tap uncovers the item and the second
    // closes the screen, with waits between them for the animations; `result` turns false when the
    // screen is destroyed.
    void seeItem() {
        until([] { return bool(findOne<EquipmentEnchantResult_Item>()); });
        const auto result = findOne<EquipmentEnchantResult_Item>();
        pass(0.3f);
        tap(result->ClickButton);
        pass(1.6f);
        tap(result->ResultItemIcon->object());  // it lies over the rest
        EXPECT_FALSE(result);
    }
};

TEST_F(Transformation, GivesRaisesAndChangesAnAttribute) {
    const ItemKey sword = piece(knightSword), fire = stack(fireStone, 1), change = stack(stoneOfChange, 1);
    stack(gold, 10'000);
    const auto page = openAt<EquipmentEnchant_Attr>(Tab::Attr);
    // The stone of change needs an element to start from, so it is refused here and accepted after
    // the fire stone has done its work.
    pick({sword, change});
    EXPECT_EQ(refusal(), "It has no element yet.");
    pick({fire});
    tap(page->UpgradeButton);
    until([&] { return !page->EventActive; });
    EXPECT_EQ(record(sword)->ElementId, 1u);
    EXPECT_EQ(record(sword)->ElementGrade, 1u);
    // The stone was used up, so nothing may stay chosen; 0 means no choice.
    EXPECT_EQ(page->SelectInvenItemTid, 0u);

    pick({change});
    tap(page->UpgradeButton);
    EXPECT_EQ(refusal(), "Choose another element first.");
    tap(page->ListOpenButton);
    expectNoFaults();
    tap(page->AttrButtons[1]);  // without fire the second is earth
    tap(page->UpgradeButton);
    confirm();
    until([&] { return !page->EventActive; });
    // Fire is 1 and missing from the choices, so index 1 leads to 3 and not to 2.
    EXPECT_EQ(record(sword)->ElementId, 3u);
}

TEST_F(Transformation, ChangesNoAttributeOfTheHighestGrade) {
    constexpr uint32_t waterStone = 903600032;
    const ItemKey sword = piece(knightSword), water = stack(waterStone, 1);
    me.saved.listEquipmentInfo[0]->ElementId = 1, me.saved.listEquipmentInfo[0]->ElementGrade = 5;
    const auto page = openAt<EquipmentEnchant_Attr>(Tab::Attr);
    // Water is another element than the sword's, so this would be a change, which grade 5 rules
    // out. The refusal comes after the confirmation, and the stone must still be there.
    pick({sword, water});
    tap(page->UpgradeButton);
    confirm();
    EXPECT_FALSE(refusal().empty());
    EXPECT_EQ(me.count(waterStone), 1u);
}

TEST_F(Transformation, AwakensAtTheChosenChance) {
    const ItemKey sword = piece(knightSword, 3), weak = piece(knightSword, 2);
    stack(gold, 10'000), stack(wakingDust, 8);
    const auto page = openAt<EquipmentEnchant_Awaken>(Tab::Awaken);
    EXPECT_EQ(listed(), Keys{sword});
    pick({sword});
    // One dust gives 20%, so five reach 100% although eight are in the bag. Minus at the lowest
    // count and plus at the highest must not leave this range.
    EXPECT_TRUE(shows(page, "20%") && page->laCostCnt->text().find("1/8") != std::string::npos);
    tap(page->objBtnMinus);
    tap(page->objBtnMax);
    tap(page->objBtnPlus);
    EXPECT_TRUE(shows(page, "100%"));
    expectNoFaults();
    tap(page->UpgradeButton);
    seeItem();
    until([&] { return !page->EventActive; });
    EXPECT_FALSE(isThere(sword));
    // Awakening does not alter the sword: its record goes out of the inventory, and a new piece
    // with another Tid is added at the end.
    EXPECT_EQ(me.saved.listEquipmentInfo.back()->Tid, awakenedSword);
    EXPECT_TRUE(isThere(weak));
}

TEST_F(Transformation, ShowsWhatAChangeCanBring) {
    const ItemKey sword = piece(awakenedSword);
    stack(gold, 10'000), stack(shiftingDust, 2);
    const auto page = openAt<EquipmentEnchant_Awaken>(Tab::Awaken);
    // The button switches the page from awakening to changing, which takes a piece that is already
    // awakened.
    tap(page->ModeButton);
    EXPECT_TRUE(shows(page, "Choose an awakened item."));
    pick({sword});
    tap(page->objBtnDropList);
    EXPECT_EQ(page->pnDropList->ItemList->GetItemList<AwakenDropItem>().size(), 8u);
    tap(page->pnDropList->CloseButton);
    tap(page->UpgradeButton);
    seeItem();
    EXPECT_FALSE(isThere(sword));
}

TEST_F(Transformation, MixesWhatWasPredicted) {
    const ItemKey first = piece(rustySword), second = piece(jerkin), third = piece(bow), other = piece(ring);
    stack(gold, 10'000);
    const auto page = openAt<EquipmentEnchant_ItemMix>(Tab::Mix);
    pick({first, second, third, other});  // the last is one too many
    // The prediction is a ReqItemMix too. Its answer is held back so that the click on the icon
    // falls while the page is still waiting.
    delay<ReqItemMix>(1);
    tap(page->ResultPredictionButton);
    const auto icons = page->MixItems->GetItemList<UIItemIcon>();
    raiseClick(icons[0]->object());
    until([&] { return !page->EventActive; });
    EXPECT_EQ(icons[0]->ItemTid, rustySword);  // it could not be taken out
    expectNoFaults();
    // Listening starts after the prediction, so `told` holds just what the mix itself reports.
    listen();
    tap(page->UpgradeButton);
    seeItem();
    until([&] { return !page->EventActive; });
    EXPECT_EQ(told, (Keys{first, second, third}));
    EXPECT_FALSE(isThere(first) || isThere(second) || isThere(third));
    EXPECT_TRUE(isThere(other));
    EXPECT_FALSE(page->UpgradeButton->activeSelf());
}

TEST_F(Transformation, WhoTapsTwicePaysForOnePrediction) {
    const ItemKey first = piece(rustySword), second = piece(jerkin), third = piece(bow);
    stack(gold, 10'000);
    const auto page = openAt<EquipmentEnchant_ItemMix>(Tab::Mix);
    pick({first, second, third});
    tap(page->ResultPredictionButton);
    until([&] { return !page->EventActive; });
    // The second touch goes to the same place and not to a named button, because another button
    // may lie there once the prediction is done. Prediction and mix share one kind of packet, so a
    // count of one rules out both a second prediction and an unwanted mix.
    const Vec2 place = currentTouch().position;
    touchDown(0, place);
    touchUp(0, place);
    pass(1);
    EXPECT_EQ(std::ranges::count(sent, ReqItemMix::kind, &practice::Packet::kind), 1);
}

TEST_F(Transformation, ALockedBookIsNotMixed) {
    const ItemKey book = stack(901900104, 1);
    me.saved.listItemInfo.back()->LockType = 1;
    openAt<EquipmentEnchant_ItemMix>(Tab::Mix);
    pick({book});
    EXPECT_EQ(refusal(), "Unlock the item first.");
}

TEST_F(Transformation, MixesSkillBooksInWholeGroups) {
    constexpr uint32_t first = 901900104, second = 901900204, higher = 901900105;
    // Both books of the lower grade count together: 4 + 3 = 7 gives two groups of three, with one
    // left over.
    stack(first, 4), stack(second, 3), stack(higher, 1), stack(gold, 10'000);
    const auto page = openAt<EquipmentEnchant_SkillBook>(Tab::SkillBook);
    tap(page->AutoSelectButton);
    EXPECT_TRUE(shows(page, "1,000"));
    EXPECT_EQ(listed().size(), 1u);  // the seventh book of this grade
    expectNoFaults();
    tap(page->UpgradeButton);
    confirm();
    until([] { return bool(findOne<EquipmentEnchantResult_SkillBook>()); });
    const auto result = findOne<EquipmentEnchantResult_SkillBook>();
    pass(1.5f);
    tap(result->ClickButton);
    pass(1);
    tap(result->AllOpenButton);
    pass(4);
    tap(result->ClickButton);
    EXPECT_FALSE(result);
    // Of eight books six are used, and two groups bring back at most two, so no more than four can
    // remain.
    EXPECT_EQ(me.count(first) + me.count(second) + me.count(higher) <= 4, true);
    EXPECT_FALSE(page->EventActive);
}

TEST_F(Transformation, AnEndlessStackOfSkillBooksFillsAllGroups) {
    // The filling has to stop at the number of groups; a count this large would overflow if
    // anything were added to it.
    stack(901900104, UINT64_MAX);
    logIn();
    SkillBookGroups groups;
    EXPECT_TRUE(groups.fill(false));
    EXPECT_EQ(groups.fullGroups(), SkillBookGroups::SkillBookTab);
}

TEST_F(Transformation, ABookWithoutARowLiesOpen) {
    logIn();
    // No item has the number 1, so there is nothing to turn over: the second tap closes the screen
    // without AllOpenButton, and `called` shows that the callback ran once.
    const auto result = open<EquipmentEnchantResult_SkillBook>({2, {1}, says("closed")});
    pass(1.5f);
    tap(result->ClickButton);
    pass(1);
    tap(result->ClickButton);
    EXPECT_EQ(called, "closed ");
}

}  // namespace
}  // namespace halvard
