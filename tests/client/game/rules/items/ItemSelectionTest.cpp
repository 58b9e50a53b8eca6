/*
 * Checks the small data objects behind item slots and item choices: what a slot takes over from
 * the object put into it, how slots are ordered, and how many pieces a choice may hold. A choice
 * works on the stack record itself, so setting its count changes the stack the caller passed in.
 */
#include "client/game/rules/items/ItemSelection.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace halvard {
namespace {

TEST(ItemSelection, SlotShowsWhatItsObjectIs) {
    auto stack = makeRec<ItemInfo>();
    stack->Tid = 7;
    auto rune = makeRec<RuneInfo>();
    rune->Tid = 8;
    rune->Gsn = 9;
    auto view = makeRec<ViewLowDataInfo>(
        ViewLowDataInfo{.Tid = 3, .CurrentItemType = eItemType::eItemType_Jewel, .Gsn = 4});
    // A stack has no Gsn and gives 0. A view names its type itself, and an empty object gives None
    // with zeros.
    const struct {
        ItemObject object;
        eItemType type;
        uint32_t tid;
        uint64_t gsn;
    } cases[] = {
        {stack, eItemType::eItemType_Item, 7, 0},
        {rune, eItemType::eItemType_Rune, 8, 9},
        {view, eItemType::eItemType_Jewel, 3, 4},
        {{}, eItemType::eItemType_None, 0, 0},
    };
    for (const auto& [object, type, tid, gsn] : cases) {
        const InventorySlotData slot(5, object);
        EXPECT_EQ(slot.CurrentItemType, type);
        EXPECT_EQ(slot.Tid, tid);
        EXPECT_EQ(slot.Gsn, gsn);
    }

    InventorySlotData slot(5, rune);
    slot.LockCheck = true;
    // Filling the slot with an empty record clears its ids and the lock but leaves the type from
    // before.
    slot.Init(6, Rec<ItemInfo>());
    EXPECT_EQ(slot.CurrentItemType, eItemType::eItemType_Rune);
    EXPECT_FALSE(slot.Tid || slot.Gsn || slot.LockCheck);
}

TEST(ItemSelection, BraceletsGoBeforeRings) {
    std::vector<uint32_t> slots{11, 12, 13, 14};
    // The sort does not preserve the order of equal elements, so the result relies on a different
    // sort key for each of the four slots.
    std::ranges::sort(slots, {}, InventorySortData::GetNewSortType);
    EXPECT_EQ(slots, (std::vector<uint32_t>{11, 13, 12, 14}));
}

TEST(ItemSelection, ChoosesNoMoreThanThereIs) {
    auto stack = makeRec<ItemInfo>();
    stack->Cnt = 7;
    SelectItemData choice(eItemType::eItemType_Item, 1, 9, stack);
    // Nine were asked for, but the stack holds 7.
    EXPECT_EQ(choice.ItemCnt(), 7u);
    choice.ProductItemCount = 3;
    // Two full bundles of 3 fit into 7; the rest is dropped.
    EXPECT_EQ(choice.ProductItemTotalCount(), 2u);
    choice.setItemCnt(4);
    EXPECT_EQ(stack->Cnt, 4u);
    // The limit is the 7 the stack had at the start, not the 4 it was just set to.
    choice.setItemCnt(8);
    EXPECT_EQ(choice.ItemCnt(), 7u);
    choice.ProductItemCount = 0;
    // A bundle size of zero gives 0 instead of a division by zero.
    EXPECT_EQ(choice.ProductItemTotalCount(), 0u);
    // Without an object behind it, the choice of a piece of equipment counts as one.
    EXPECT_EQ(SelectItemData(eItemType::eItemType_Equipment, 1, 9, {}).ItemCnt(), 1u);
}

}  // namespace
}  // namespace halvard
