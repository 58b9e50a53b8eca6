/*
 * Opens the storage for gacha prizes with the bag beside it, then chooses prizes and takes or
 * sells them. store() writes into the player's saved data, so it comes before visit(), which
 * enters the game and shows the page. Taps on prizes build up a choice that the take and sell
 * buttons use, and chosen() turns it into text for comparison.
 */
#include "client/game/store/GachaStore.h"
#include "client/services/Hud.h"
#include "client/ui/gacha/UIShopGachaStorage.h"
#include "client/widgets/items/ChosenThings.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UITwoMoneyPanel.h"
#include "client/world/effects/EffectMgr.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Scroll.h"
#include "practice/gallery/Gallery.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {

struct GachaStorage : BagTest {
    void store(uint32_t tid, uint64_t count) {
        me.saved.listGachaStorageInfo.push_back(
            makeRec<GachaStorageInfo>(GachaStorageInfo{.item_id = tid, .ullItemCount = count}));
    }
    Ref<UIShopGachaStorage> visit() {
        enter();  // slots glow
        UIMgr::ShowHUDPanel(false);
        me.tellWeight();
        const auto page = gallery::alone<UIShopGachaStorage>();
        frames(1);
        // Called by hand once the page has had a frame, and followed by another before anything is
        // read.
        page->OnInit();
        frames(1);
        return page;
    }
    // The first tap on a prize just selects it and each further one adds a piece, so three taps
    // choose two. The grid is searched anew for each tap.
    void tapPrize(const Ref<UIShopGachaStorage>& page, uint32_t tid, int times = 1) {
        while (times-- > 0)
            for (const auto& slot : page->GachaStorageGrid->slots())
                if (slot->lowMainObject.TID() == tid) tap(slot->object());
    }
    // Goes through the slots in order and leaves out empty ones, so the text also shows the order
    // of choosing.
    static std::string chosen(const Ref<UIShopGachaStorage>& page) {
        std::string text;
        for (const auto& slot : page->Chosen->Slots)
            if (!slot->lowMainObject.IsEmpty())
                text += slot->lowMainObject.ItemName() + " " + std::to_string(slot->Cnt) + ", ";
        return text;
    }
};

TEST_F(GachaStorage, PrizesAreTakenAndSold) {
    store(rustySword, 4), store(knightSword, 1), store(ore, 30), store(seal, 1), store(potion, 0);
    const auto page = visit();
    // Five entries were stored, but the potion has a count of 0 and isn't counted.
    EXPECT_EQ(page->GachaItemCountLabel->text(), "(4)");
    tap(page->Chosen->AddButtons[0]);
    EXPECT_TRUE(tells("Choose something first."));
    tapPrize(page, ore, 2);
    // Adds ten to the selected prize: two taps made 1 ore, so now it is 11. Before anything was
    // selected, the same button gave just a message.
    tap(page->Chosen->AddButtons[0]);
    tapPrize(page, rustySword, 3);
    EXPECT_EQ(chosen(page), "Iron ore 11, Notched blade 2, ");
    EXPECT_TRUE(page->Chosen->Slots[1]->object()->inChildren<EffectDestroyObj>()) << "it glows";

    tap(page->ButtonGet);
    confirm();
    EXPECT_EQ(me.count(ore), 11u);
    // Equipment doesn't stack, so two blades are two entries.
    EXPECT_EQ(me.saved.listEquipmentInfo.size(), 2u);
    EXPECT_EQ(chosen(page), "");

    tap(page->GradeCheckBoxs[0]->object());
    tap(page->GradeCheckBoxs[2]->object());
    // A grade box chooses all that is left of its grade: 4 - 2 = 2 blades, 30 - 11 = 19 ore and
    // the claymore.
    EXPECT_EQ(chosen(page), "Notched blade 2, Iron ore 19, Knight's claymore 1, ");
    // 200 for the blades, 285 for the ore and 900 for the claymore make 1385.
    EXPECT_EQ(page->SellItems[0]->GetItemCount(), 2u * 100 + 19 * 15 + 900);
    tap(page->GradeCheckBoxs[0]->object());
    EXPECT_EQ(chosen(page), "Knight's claymore 1, ");
    tap(page->ButtonSell);
    tap(findOne<UITwoMoneyPanel>()->ConfirmButton);
    // The precious claymore brings a second question after the price was confirmed.
    EXPECT_EQ(question(), "Some of this is precious. Do you really want to sell it?");
    confirm();
    EXPECT_EQ(me.count(gold), 900u);
    // Blades, ore and the seal remain; the claymore's row no longer counts.
    EXPECT_EQ(page->GachaItemCountLabel->text(), "(3)");
}

TEST_F(GachaStorage, GrowsWithItsPrizesAndKeepsWhatDoesNotFit) {
    store(seal, 1), store(rustySword, 100);
    const auto page = visit();
    tapPrize(page, seal, 2);
    tap(page->ButtonSell);
    EXPECT_TRUE(tells("Some of this can't be sold."));
    tapPrize(page, rustySword);
    // Raises the blades to more than the bag can hold, and taking them is refused.
    tap(page->Chosen->AddButtons[2]);
    tap(page->ButtonGet);
    EXPECT_TRUE(tells("Your bag is full."));

    auto& stored = GachaStore::instance()->GachaStorageInfoList;
    // The id grows with the list, so each added prize is a kind of its own. They are put into the
    // client's store alone, so the page has to be refreshed by hand.
    while (stored.size() < 230)
        stored.push_back(makeRec<GachaStorageInfo>(
            GachaStorageInfo{.item_id = uint32_t(5000 + stored.size()), .ullItemCount = 1}));
    page->Refresh();
    EXPECT_EQ(page->GachaItemCountLabel->text(), "(230)");
}

TEST_F(GachaStorage, TheBagBesideItFollowsWhatComes) {
    const auto page = visit();
    give(potion);
    EXPECT_EQ(keysIn(page->InventoryGrid), Keys{ItemKey::ofStack(potion)});
}

TEST_F(GachaStorage, WhatTheBagDoesNotShowFitsIntoAFullOne) {
    while (practice::hasRoom(me, eItemType_Equipment, rustySword, 1)) piece(rustySword);
    // Money takes no slot in the bag, so it can be taken although no further sword would fit.
    store(gold, 5);
    const auto page = visit();
    tapPrize(page, gold, 2);
    tap(page->ButtonGet);
    confirm();
    EXPECT_EQ(me.count(gold), 1u);
}

TEST_F(GachaStorage, NewPrizesTurnToTheStartOfTheBag) {
    const ItemKey sword = piece(rustySword);
    const auto page = visit();
    // Leaves the start in two ways, by tab and by scrolling; the refresh has to undo both for the
    // sword to be seen.
    tap(page->NormalInvenTabs->GetButtonArr()[1]);
    page->InventoryGrid->ScrollPanel->setDragAmount(0, 1);
    pass(1);
    page->Refresh();
    EXPECT_EQ(keysIn(page->InventoryGrid), Keys{sword});
}

}  // namespace halvard
