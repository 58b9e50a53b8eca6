/*
 * Enchants several pieces in one go through the page and checks what becomes of the choice, the
 * result screen and the bag. A test fills the bag, opens the Multi tab, picks pieces and a scroll,
 * and taps UpgradeButton; where a piece is at risk, a question has to be confirmed before the
 * result appears. A step runs on over many frames, so tests wait for EventActive to fall or a
 * level to change before they read the outcome.
 */
#include "client/game/rules/enchant/AutoChoice.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/jewels.h"
#include "client/ui/enchant/CommonAutoSettingPanel.h"
#include "client/ui/enchant/EquipmentEnchantResult_Multi.h"
#include "client/ui/enchant/EquipmentEnchant_Multi.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Scroll.h"
#include "tests/client/ui/enchant/EnchantTest.h"

namespace halvard {
namespace {

struct MultiEnchant : EnchantTest {
    // Reads the choice off the page in slot order. A slot may be there without holding a piece, so
    // only those whose object is switched on count.
    static Keys chosen(const Ref<EquipmentEnchant_Multi>& page) {
        Keys keys;
        for (const auto& place : page->SelectItemInfos)
            if (place->Slot->object()->activeSelf()) keys.push_back(place->Slot->key());
        return keys;
    }
};

TEST_F(MultiEnchant, OneChoiceHasOneKind) {
    const ItemKey sword = piece(knightSword), other = piece(rustySword), armour = piece(jerkin),
                  relic = piece(902490003), gem = jewel(ruby);
    const auto page = openAt<EquipmentEnchant_Multi>(Tab::Multi);
    EXPECT_EQ(listed().size(), 5u);
    pick({other});
    // The first pick narrows the list from all five to the two swords. The list keeps its own
    // order, sword before other, while the choice below follows the order of picking.
    EXPECT_EQ(listed(), (Keys{sword, other}));
    pick({sword});
    EXPECT_EQ(chosen(page), (Keys{other, sword}));
    tap(page->SelectItemInfos[0]->Slot->object());
    EXPECT_EQ(chosen(page), Keys{sword});
    EXPECT_EQ(listed(), (Keys{sword, other}));  // filtered by what is still chosen
    // Picking a chosen piece again takes it out, and with nothing chosen all five are listed.
    pick({sword});
    EXPECT_EQ(listed().size(), 5u);
    pick({gem});
    EXPECT_EQ(listed(), Keys{gem});
    EXPECT_TRUE(armour && relic);
}

TEST_F(MultiEnchant, EnchantsAllAtOnceAndTurnsTheTiles) {
    const ItemKey safe = piece(knightSword), lucky = piece(fortune, 3), doomed = piece(hairline),
                  scrolls = stack(scroll, 3);
    stack(gold, 1000);
    const auto page = openAt<EquipmentEnchant_Multi>(Tab::Multi);
    pick({safe, lucky, doomed});
    panel->Slots->ScrollPanel->setDragAmount(0, 1);
    frames(30);
    list(Item);
    pick({scrolls});
    expectNoFaults();
    tap(page->UpgradeButton);
    confirm();
    until([] { return bool(findOne<EquipmentEnchantResult_Multi>()); });
    const auto result = findOne<EquipmentEnchantResult_Multi>();
    pass(0.3f);
    EXPECT_TRUE(result->MultiItemList[1]->object()->activeSelf());
    EXPECT_FALSE(result->MultiItemList[2]->object()->activeSelf());  // nothing was at risk there
    // The first Prev leaves the result open with the outcomes showing; the second, 1.4 seconds
    // later, closes it.
    result->Prev();
    pass(0.2f);
    EXPECT_TRUE(shows(result, "Success") && shows(result, "Failure") && shows(result, "+5"));
    pass(1.2f);
    result->Prev();
    frames(2);
    EXPECT_FALSE(result);
    until([&] { return !page->EventActive; });
    EXPECT_EQ(refusal(), "Lost items have been removed from your selection.");
    EXPECT_EQ(chosen(page), (Keys{safe, lucky}));
    EXPECT_TRUE(shows(page, "+3 › +4"));
    EXPECT_EQ(levelOf(lucky), 4u);
    EXPECT_FALSE(isThere(doomed));
}

TEST_F(MultiEnchant, WhatTheScrollsDoNotReachHasNotFailed) {
    const ItemKey first = piece(knightSword), second = piece(knightSword), scrolls = stack(scroll, 1);
    stack(gold, 1000);
    const auto page = openAt<EquipmentEnchant_Multi>(Tab::Multi);
    pick({first, second});
    list(Item);
    pick({scrolls});
    tap(page->UpgradeButton);
    // The one scroll goes to the piece picked first. Waiting for its level alone would be too
    // early, as the page can still be busy then.
    until([&] { return levelOf(first) == 1 && !page->EventActive; });
    EXPECT_EQ(chosen(page), (Keys{first, second}));
    EXPECT_TRUE(page->SelectItemInfos[0]->SuccessEffect->activeSelf());
    EXPECT_FALSE(page->SelectItemInfos[1]->FailEffect->activeSelf());
}

TEST_F(MultiEnchant, WhatIsGoneLeavesTheChoice) {
    const ItemKey lost = piece(rustySword), kept = piece(knightSword), scrolls = stack(scroll, 2);
    stack(gold, 1000);
    const auto page = openAt<EquipmentEnchant_Multi>(Tab::Multi);
    pick({lost, kept});
    list(Item);
    pick({scrolls});
    // The piece is taken from the client's store behind the page's back, so the choice still holds
    // it when the button is tapped.
    InventoryStore::instance()->DeleteEquipment(lost.number);
    tap(page->UpgradeButton);
    EXPECT_EQ(refusal(), "One of these is no longer in your bag.");
    EXPECT_EQ(chosen(page), Keys{kept});
    // The refusal dropped just the lost piece. The scroll is still selected, so a second tap is
    // enough.
    tap(page->UpgradeButton);
    until([&] { return levelOf(kept) == 1; });
}

TEST_F(MultiEnchant, TheAutomaticChoiceFollowsTheSettings) {
    const ItemKey sword = piece(knightSword), highest = piece(knightSword, 9), plain = piece(rustySword),
                  armour = piece(jerkin);
    stack(scroll, 1), stack(303310012, 1);
    const auto page = openAt<EquipmentEnchant_Multi>(Tab::Multi);
    tap(page->SetttingButton);
    const auto settings = findOne<CommonAutoSettingPanel>();
    ASSERT_TRUE(settings);
    expectNoFaults();
    settings->ItemGrades[2]->setValue(true);
    // All levels are ticked, yet the sword at 9 is not chosen below, though it is the same kind of
    // piece as the one at 0.
    for (const auto& level : settings->EnchantGrades) level->setValue(true);
    tap(settings->ConfirmButton);
    tap(page->AutoButton);
    EXPECT_EQ(chosen(page), Keys{sword});
    EXPECT_EQ(page->SelectInvenItemTid, 303310012u);  // bound ones first
    EXPECT_TRUE(highest && plain && armour);
}

}  // namespace
}  // namespace halvard
