/*
 * Plays through the bag and the storage by raising the clicks a player would make, then leaves the
 * panels as they stand for the gallery. Longer scenes are built on shorter ones: a routine awaits
 * the earlier one and finds its panel again with findOne. Many taps go to fixed slot numbers, so
 * the scenes depend on what the practice hero carries and on the order of the grid. The short
 * waits between steps let the panels catch up.
 */
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/inventory/RuneTools.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/storage/StorageAutoSettingPopup.h"
#include "client/ui/storage/StoragePanel.h"
#include "client/widgets/items/ChosenThings.h"
#include "client/widgets/items/InvenObject.h"
#include "client/widgets/items/ItemGrid.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"

namespace halvard::gallery {
namespace {

// The slots are read anew for every tap, because an earlier tap may have changed the grid. A pause
// follows each tap, the last one too, so two taps take 0.3 seconds. The grid is a reference used
// across suspensions: await the routine in the expression that makes the call, which also keeps a
// temporary grid alive.
Routine tapSlot(const Ref<ItemGrid>& grid, size_t index, int times) {
    while (times-- > 0) {
        raiseClick(grid->slots().at(index)->object());
        co_await seconds(0.15f);
    }
}

// When no slot shows the tid, the result is the number of slots, which is not a valid index.
// Callers must ask only for things that are in the bag.
size_t slotWith(const Ref<ItemGrid>& grid, uint32_t tid) {
    const auto slots = grid->slots();
    const auto showsIt = [tid](const auto& slot) { return slot->lowMainObject.TID() == tid; };
    return size_t(std::ranges::find_if(slots, showsIt) - slots.begin());
}

Routine bagInUse() {
    constexpr uint32_t swordHelmetAndPlate[] = {902100003, 902100013, 902100014};
    const auto bag = open<InventoryPanel>();
    co_await seconds(0.3f);
    raiseClick(bag->SortButton);
    const auto grid = bag->shownGrid();
    for (uint32_t tid : swordHelmetAndPlate) {
        // Sorting and the earlier double taps can move things, so each slot is looked up just
        // before it is tapped.
        const size_t slot = slotWith(grid, tid);
        co_await tapSlot(grid, slot, 2);
    }
    co_await tapSlot(grid, 10, 1);
}

Routine bagOfRunes() {
    const auto bag = open<InventoryPanel>();
    co_await seconds(0.3f);
    bag->ChangeMainTabGroup(InventoryTab::Rune);
    co_await tapSlot(bag->shownGrid(), 1, 2);
    raiseClick(bag->RuneTools->RuneChangeButton);
}

Routine runeAppraised() {
    const auto bag = open<InventoryPanel>();
    co_await seconds(0.3f);
    bag->ChangeMainTabGroup(InventoryTab::Rune);
    co_await tapSlot(bag->shownGrid(), 5, 2);
}

Routine detailsBesideBag() {
    co_await bagInUse();
    const auto bag = findOne<InventoryPanel>();
    co_await tapSlot(bag->shownGrid(), 5, 1);
    raiseClick(bag->TooltipButton);
}

Routine storageDeposit() {
    const auto storage = open<StoragePanel>();
    co_await seconds(0.3f);
    // The bag beside the storage is not opened here; it must already be on screen once the storage
    // is.
    const auto bag = findOne<InventoryPanel>()->shownGrid();
    for (size_t slot : {0, 3, 4, 9, 11, 14, 17}) co_await tapSlot(bag, slot, 2);
    raiseClick(storage->Chosen->AddButtons[0]);
}

Routine storageWithdrawal() {
    co_await storageDeposit();
    const auto storage = findOne<StoragePanel>();
    raiseClick(storage->SuccesstButton);
    // The deposit needs time to arrive before slots 1 and 6 of the storage side can be tapped.
    co_await seconds(2.5f);
    for (size_t slot : {1, 6}) co_await tapSlot(storage->LeftGrid, slot, 2);
}

Routine detailsBesideStorage() {
    co_await storageWithdrawal();
    // Slot 1 of the storage side is filled by the deposit two routines back, so other slots chosen
    // there can change the item shown here.
    UIMgr::Open<ItemInfoPopup>({findOne<StoragePanel>()->LeftGrid->slots().at(1)->MainObject});
}

Routine storageRules() {
    const auto storage = open<StoragePanel>();
    co_await seconds(0.3f);
    raiseClick(storage->AutoSaveSettingButton);
    // There is no wait after the first click, so the popup must have its setting rows by the time
    // that click returns.
    raiseClick(storage->AutoSettingPopup->object()->inChildren<StorageAutoSettingItem>()->object());
}

}  // namespace

GALLERY(Inventory, state<InventoryPanel>("items", bagInUse).in(village),
        state<InventoryPanel>("runes", bagOfRunes).in(village),
        state<InventoryPanel>("appraisal", runeAppraised).in(village),
        state<InventoryPanel>("details", detailsBesideBag).in(village),
        state<StoragePanel>("deposit", storageDeposit).in(village),
        state<StoragePanel>("withdrawal", storageWithdrawal).in(village),
        state<StoragePanel>("details", detailsBesideStorage).in(village),
        state<StoragePanel>("rules", storageRules).in(village))

}  // namespace halvard::gallery
