// The information beside the inventory and the storage, against the practice server.

#include "client/services/HUDPanel.h"
#include "client/ui/hud/HudRivals.h"
#include "client/ui/iteminfo/ItemInfoBody.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/ui/storage/StoragePanel.h"
#include "client/widgets/items/CountPanels.h"
#include "client/world/hero/UseItemRequests.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {

// Looks the popup up anew on every call instead of keeping a reference, so a test reads !details()
// as "it has closed" and needs an open popup before it uses isOffered() or push().
struct OwnItemInfo : BagTest {
    static Ref<ItemInfoPopup> details() { return findOne<ItemInfoPopup>(); }
    static bool isOffered(ItemButton button) { return takesClicks(*details()->MainInfo->button(button)); }
    static bool isWorn(const ItemKey& key) { return bag()->slotOf(key)->EquipPanel->activeSelf(); }

    void hold(const Ref<ItemGrid>& grid, const ItemKey& key) { press(grid->slotOf(key)->object(), 40); }
    void push(ItemButton button) { tap(details()->MainInfo->button(button)); }
};

TEST_F(OwnItemInfo, WearsAndSwaps) {
    const ItemKey first = piece(rustySword), second = piece(knightSword);
    enter();
    const auto panel = slideIn();
    tapSlot(bag(), first);
    tap(panel->TooltipButton);
    push(ItemButton::Use);
    EXPECT_TRUE(isWorn(first) && !details());
    EXPECT_EQ(panel->EquipLabel->text(), "Unequip");

    // Use is pushed while the comparison is open and has to act on the second sword, the main one.
    // Wearing it takes the first off.
    hold(bag(), second);
    push(ItemButton::Compare);
    push(ItemButton::Use);
    EXPECT_TRUE(isWorn(second) && !isWorn(first));
    EXPECT_EQ(panel->EquipLabel->text(), "Equip");
}

TEST_F(OwnItemInfo, FollowsTheQuickSlots) {
    const ItemKey sword = piece(rustySword);
    enter();
    const auto panel = slideIn();
    tapSlot(bag(), sword);
    tap(panel->TooltipButton);
    EXPECT_TRUE(shows(details()->MainInfo, "Equip"));
    // Equips past the popup's own button, so the open popup has to notice the change by itself and
    // turn its label round.
    UILogic::UseItem(eActionType::Equip, sword.find());
    frames(3);
    EXPECT_TRUE(shows(details()->MainInfo, "Unequip"));
}

TEST_F(OwnItemInfo, AppraisesAndStaysOpen) {
    // The rune starts unappraised. The first Use only appraises it and the second one wears it,
    // which works only if the popup stays open in between.
    const ItemKey fury = rune(furyRune, false);
    enter();
    const auto panel = slideIn();
    panel->ChangeMainTabGroup(InventoryTab::Rune);
    tapSlot(bag(), fury);
    tap(panel->TooltipButton);
    push(ItemButton::Use);
    EXPECT_FALSE(bag()->slotOf(fury)->AppraiseGroup->activeSelf());
    EXPECT_EQ(panel->EquipLabel->text(), "Equip");
    push(ItemButton::Use);
    EXPECT_TRUE(isWorn(fury));
}

TEST_F(OwnItemInfo, LocksDeletesAndFollowsTheTaps) {
    const ItemKey kept = piece(knightSword), junk = piece(rustySword), potions = stack(potion, 20);
    enter();
    slideIn();
    hold(bag(), kept);
    tap(details()->MainInfo->MainItemGroup->object());
    EXPECT_TRUE(bag()->slotOf(kept)->LockObject->activeSelf());
    EXPECT_FALSE(isOffered(ItemButton::Delete));

    // The popup is still open for the locked sword. The tap has to turn it to the other one, or
    // Delete would not be offered.
    tapSlot(bag(), junk);
    push(ItemButton::Delete);
    confirm();
    EXPECT_EQ(keysIn(bag()), (Keys{kept, potions}));
    EXPECT_FALSE(details());

    hold(bag(), potions);
    push(ItemButton::Delete);
    // Deletes 5 of 20, so both the slot's label and the server's count have to come to 15.
    findOne<SelectCntPanel>()->DataUpdate(5);
    tap(findOne<SelectCntPanel>()->ConfirmButton);
    confirm();
    EXPECT_EQ(bag()->slotOf(potions)->ItemCountLabel->text(), "15");
    EXPECT_EQ(me.count(potion), 15u);

    hold(bag(), potions);
    push(ItemButton::Delete);
    findOne<SelectCntPanel>()->DataUpdate(15);
    tap(findOne<SelectCntPanel>()->ConfirmButton);
    // The question is already open for all 15 when one potion goes, so 14 are left on confirming.
    // The deletion has to empty the stack, not fail because of the larger number.
    MClient::UseItem({.ItemId = potion}, {});
    frames(3);
    confirm();
    EXPECT_EQ(me.count(potion), 0u) << "one was drunk meanwhile";
}

TEST_F(OwnItemInfo, OnlyTellsAtTheStorage) {
    const ItemKey stored = piece(knightSword), carried = piece(rustySword);
    enter();
    slideIn();
    // Opened before the storage is, to see that opening the storage closes it.
    hold(bag(), stored);
    HUDPanel::ShowStoragePanel();
    UIPanelCloser::OnOpenNpcFunction<StoragePanel>();
    pass(0.25f);
    EXPECT_FALSE(details());

    const auto storage = findOne<StoragePanel>();
    // Moves one sword into the storage and leaves the other in the bag, so that the loop tries a
    // piece on either side.
    tapSlot(bag(), stored, 2);
    tap(storage->SuccesstButton);
    for (const auto& [grid, key] : {std::pair(storage->LeftGrid, stored), {bag(), carried}}) {
        hold(grid, key);
        ASSERT_TRUE(details());
        EXPECT_FALSE(isOffered(ItemButton::Use) || isOffered(ItemButton::Delete));
        EXPECT_FALSE(takesClicks(*details()->MainInfo->MainItemGroup->object()));
        // Closes the popup so that the next round can't pass on the one left from this round.
        tap(details()->MainInfo->CloseButton);
    }
}

}  // namespace halvard
