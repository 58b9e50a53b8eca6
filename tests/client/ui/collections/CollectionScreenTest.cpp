/*
 * Plays the collection screen from the list of collections to the server and back. A test puts
 * things into the bag, begins, chooses a tab and a slot, and registers a thing through a second
 * panel, after which bag, percentages and bonuses must agree. Other tests cover refusals on either
 * side, the search by tab, filter and bookmark, and the badges that lead to slots that can be
 * filled. The helpers work on the tab and page that are open, so these have to be chosen first.
 */
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/items/ItemCalls.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/store/CollectionStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/collections.h"
#include "client/net/protocol/presets.h"
#include "client/services/RedDotManager.h"
#include "client/ui/collections/CollectionFilterBar.h"
#include "client/ui/collections/UIItemCollectionGroup.h"
#include "client/ui/collections/UIItemCollectionInfo.h"
#include "client/ui/collections/UIItemCollectionPanel.h"
#include "client/ui/collections/UIItemCollectionRegisterPanel.h"
#include "client/ui/collections/UIItemCollectionResetPopup.h"
#include "client/ui/collections/UIItemCollectionSelectItemInfo.h"
#include "client/ui/iteminfo/ItemShortcuts.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/PageTurner.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {
namespace {

struct CollectionScreen : BagTest {
    static constexpr uint32_t pelt = 902100062;
    // What the main tab takes and reports for its tabs. They are not positions in a row, as 999
    // shows.
    static constexpr int32_t weapons = 1, supplies = 4, gems = 5, bookmarks = 999;

    // Things the player should own from the start are given before this call, because the screen
    // picks its first tab by them.
    void begin() {
        logIn();
        panel = open<UIItemCollectionPanel>();
        frames(3);
    }
    // By the name of the collection.
    Ref<UIItemCollectionGroup> group(std::string_view name) {
        // Inactive rows are skipped, since they may still carry a title. The result is null when
        // the collection is on another tab or page, so callers must have turned to it.
        for (const auto& shown : panel->GroupList)
            if (shown->object()->activeSelf() && shown->TitleLabel->text() == name) return shown;
        return nullptr;
    }
    void tapSlot(std::string_view collection, size_t slot) {
        tap(group(collection)->ItemList->GetItemList<UIItemCollectionItem>()[slot]->ItemIcon->object());
    }
    // Fills the selected slot with the thing in this row.
    void registerThing(size_t row = 0) {
        // Needs a slot chosen by tapSlot, as the button belongs to the details of that slot. The
        // four frames at the end leave time for the server's answer.
        tap(panel->UISelectlItemInfo->RegistButton);
        const auto things = findOne<UIItemCollectionRegisterPanel>();
        tap(findAll<UIItemCollectionRegisterItem>()[row]->object());
        tap(things->RegisterButton);
        frames(4);
    }
    std::vector<std::string> shownCollections() {
        std::vector<std::string> names;
        for (const auto& shown : panel->GroupList)
            if (shown->object()->activeSelf()) names.push_back(shown->TitleLabel->text());
        return names;
    }

    Ref<UIItemCollectionPanel> panel;
};

using Names = std::vector<std::string>;

TEST_F(CollectionScreen, FillsEachSlotByItselfAndGrantsTheBonusAtTheLast) {
    stack(ore, 2), stack(pelt, 1), stack(gold, 5000);
    begin();
    EXPECT_EQ(panel->MainTab->SelectIndex(), supplies) << "where something is wanted";
    // The slots are filled out of order to show that none depends on another. The completion mark
    // is checked before each filling, so it must still be off with two of three filled.
    for (size_t slot : {1, 0, 2}) {
        EXPECT_FALSE(group("The smith's shelf")->CompletePercentObject->activeSelf());
        tapSlot("The smith's shelf", slot);
        registerThing();
        // The panel for choosing a thing closes by itself once the server has accepted.
        EXPECT_FALSE(findOne<UIItemCollectionRegisterPanel>());
    }
    EXPECT_TRUE(group("The smith's shelf")->CompletePercentObject->activeSelf());
    // The counts are unsigned, so a sum of 0 means that both are used up.
    EXPECT_EQ(me.count(ore) + me.count(pelt), 0u);
    tap(panel->UISelectlItemInfo->SelectlItemInfoClose);
    EXPECT_TRUE(shows(panel->UICollectionInfo, "Strength"));
    EXPECT_TRUE(panel->UICollectionInfo->CollectionCompleteRateLabel->text().ends_with("%)"));

    tap(panel->CollectionResetButton);
    tap(findOne<UIItemCollectionResetPopup>()->ConfrimButton);
    frames(4);
    // The reset returns the ore on the server and in the client's own store. Of the 5,000 gold,
    // 1,000 stay spent.
    EXPECT_EQ(me.count(ore), 2u);
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(ore), 2u);
    EXPECT_EQ(me.count(gold), 4000u);
    EXPECT_TRUE(shows(panel, "0/3"));
    EXPECT_FALSE(shows(panel->UICollectionInfo, "Strength"));
}

TEST_F(CollectionScreen, WhatIsRegisteredLeavesTheBag) {
    rune(furyRune), jewel(ruby), piece(rustySword);
    begin();
    // One case for each kind of thing, a rune, a jewel and a piece of equipment, since they are
    // kept as different records.
    for (auto [tab, id, name] : {std::tuple(gems, 44041u, "First words"),
                                 {gems, 44042u, "Cut stones"},
                                 {weapons, 44003u, "Guard of the gate"}}) {
        panel->MainTab->OnEventClick(tab);
        tapSlot(name, 0);
        registerThing();
        EXPECT_TRUE(shows(group(name), "1/2")) << name;
        // A filled slot must stop counting as one that can be filled, or its badge would stay lit.
        EXPECT_FALSE(UILogic::IsGetCollectionItem(ItemCollections::conditionOf({id, 0}))) << name;
    }
}

TEST_F(CollectionScreen, LeadsToTheMarketOnlyWhileThatIsOpen) {
    begin();
    panel->MainTab->OnEventClick(supplies);
    // The number is both the market's flag and the slot to tap. A different slot is tapped the
    // second time, so its details are built anew with the market closed.
    for (uint32_t market : {1, 0}) {
        UIContentsDefineSetting::AddServerContentsOpenFlag(market);
        tapSlot("The smith's shelf", market);
        EXPECT_EQ(panel->UISelectlItemInfo->TradeMarketButton->activeSelf(), market == 1);
    }
}

TEST_F(CollectionScreen, RefusesWhatThePlayerStillNeeds) {
    const ItemKey blade = piece(rustySword);
    begin();
    panel->MainTab->OnEventClick(weapons);
    tapSlot("Guard of the gate", 0);
    // Locked after the slot was chosen, and in the client's own record. The client has to look
    // again when registering, and it refuses without asking the server.
    recordIn<EquipmentInfo>(blade.find())->LockType = 1;
    registerThing();
    EXPECT_EQ(refusal(), "Unlock the item first.");
    EXPECT_TRUE(findOne<UIItemCollectionRegisterPanel>());
    EXPECT_FALSE(lastSent<ReqAddItemCollection>());

    recordIn<EquipmentInfo>(blade.find())->LockType = 0;
    // Now the request does go out and the server turns it down. The panel stays open so that the
    // player can try again or choose something else.
    refuse<ReqAddItemCollection>();
    tap(findOne<UIItemCollectionRegisterPanel>()->RegisterButton);
    frames(4);
    EXPECT_TRUE(findOne<UIItemCollectionRegisterPanel>()) << "after a refusal of the server";
    tap(findOne<UIItemCollectionRegisterPanel>()->BlockButton);
    EXPECT_FALSE(findOne<UIItemCollectionRegisterPanel>());
    EXPECT_TRUE(panel->running());
}

TEST_F(CollectionScreen, RefusesARuneOfAnotherPreset) {
    const ItemKey fury = rune(furyRune);
    begin();
    const auto place = makeRec<PresetInfo>();
    place->PresetIdx = 3, place->Gsn = fury.number, place->PartsType = place->PartsSlot = 1;
    // The preset is entered in the client's store alone. Being part of it is enough for a refusal,
    // and no request is sent.
    PresetStore::instance()->AddPresetInfo(ePresetType::ePresetType_Rune, place);
    panel->MainTab->OnEventClick(gems);
    tapSlot("First words", 0);
    registerThing();
    EXPECT_EQ(refusal(), "It's equipped or part of a preset.");
    EXPECT_FALSE(lastSent<ReqAddItemCollection>());
}

TEST_F(CollectionScreen, FindsCollectionsByTabCompletionStatNameAndBookmark) {
    begin();
    EXPECT_EQ(panel->MainTab->SelectIndex(), weapons);
    EXPECT_EQ(shownCollections(), (Names{"Blades of the vale", "Longer arms", "Guard of the gate"}));
    // Three collections fit on a page, so two turns lead to the third page with a single one left.
    // That is why the first row can be bookmarked below.
    tap(panel->Pages->PageRightButton);
    tap(panel->Pages->PageRightButton);
    EXPECT_EQ(shownCollections(), Names{"Dusk and dawn"});
    tap(panel->GroupList[0]->BookMarkButton);

    panel->Filters->CompleteToggleTab->OnEventClickToggle(int32_t(eCompleteType::Complete));
    EXPECT_EQ(shownCollections(), Names());
    // Back to all collections, because the filter for complete ones would also empty the
    // bookmarks.
    panel->Filters->CompleteToggleTab->OnEventClickToggle(int32_t(eCompleteType::All));
    panel->MainTab->OnEventClick(bookmarks);
    EXPECT_EQ(shownCollections(), Names{"Dusk and dawn"});

    panel->Close();
    UIItemInfoHelper::searchCollections("Iron ore");  // from the information on an item
    frames(3);
    // The search opens a new panel, so the reference to the closed one has to be replaced.
    panel = findOne<UIItemCollectionPanel>();
    EXPECT_EQ(panel->MainTab->SelectIndex(), supplies) << "and not the fair that is over";
    EXPECT_EQ(shownCollections(), Names{"The smith's shelf"});
}

TEST_F(CollectionScreen, BadgesLeadToWhatCanBeFilled) {
    using enum ERedDotPoints;
    const auto isLit = [](ERedDotPoints point, uint64_t id) {
        return RedDotManager::IsShowRedDot(point, id);
    };
    const ItemKey sword = piece(soldierSword, 2);
    logIn();
    setLevel(40);
    RedDotManager::Init();
    EXPECT_TRUE(isLit(HUD_MENU_ITEMCOLLECTION, 0));
    // The sword was the one thing that lit the badge, so it goes out together with it.
    UILogic::DeleteInventoryAllItem(sword.find());
    frames(3);
    EXPECT_FALSE(isLit(HUD_MENU_ITEMCOLLECTION, 0));
    give(ore);
    frames(2);
    EXPECT_TRUE(isLit(HUD_MENU_ITEMCOLLECTION, 0));
    // The badges of the tabs are worked out once the panel is open. Until then just the one in the
    // menu is lit.
    EXPECT_FALSE(isLit(HUD_MENU_ITEMCOLLECTION_TAB, supplies));
    panel = open<UIItemCollectionPanel>();
    EXPECT_TRUE(isLit(HUD_MENU_ITEMCOLLECTION_TAB, supplies));
    EXPECT_FALSE(isLit(HUD_MENU_ITEMCOLLECTION_TAB, 2)) << "its time is over";
    // Taken on the server's side, so the client has to put out both badges on hearing of it.
    me.take(ore, 1);
    frames(2);
    EXPECT_FALSE(isLit(HUD_MENU_ITEMCOLLECTION, 0) || isLit(HUD_MENU_ITEMCOLLECTION_TAB, supplies));
    // The badges were started by hand above and are cleared by hand, so that they don't reach into
    // the next test.
    RedDotManager::Clear();
}

}  // namespace
}  // namespace halvard
