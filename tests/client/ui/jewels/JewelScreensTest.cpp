/*
 * Plays through the screens that set jewels into equipment, against the practice server. Each test
 * first gives the character its pieces and jewels, then logs in and opens a screen. A tap can
 * start a run of several requests, so tests call wait() before they read the outcome with setIn().
 * Besides taps, some tests start moves directly, delay or refuse answers, or cut the connection
 * while a run is under way.
 */
#include "client/game/rules/jewels/SocketRules.h"
#include "client/net/protocol/jewels.h"
#include "client/services/Details.h"
#include "client/spare/ui/jewels/JewelManagerGrid.h"
#include "client/spare/ui/jewels/JewelManagerPanel.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/enchant/EquipmentEnchant_Base.h"
#include "client/ui/iteminfo/ItemInfoBody.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/ui/jewels/JewelEquipPopupJewelSlot.h"
#include "client/ui/jewels/JewelEquipPopupPanel.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/world/effects/EffectMgr.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Scroll.h"
#include "practice/gallery/BuiltContent.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {
namespace {

struct JewelScreens : BagTest {
    static constexpr uint32_t duskreaver = 902100005, starRuby = 904300001, topaz = 904300002,
                              garnet = 904300011, pearl = 904300012;

    // Becomes empty once the panel has closed, which a test uses to see that it is gone.
    Ref<JewelEquipPopupPanel> screen;

    JewelScreens() { gallery::mountContent(EffectMgr::EFFECT_ASSETBUNDLE_NAME); }
    void openFor(const ItemKey& chosen) {
        // An empty key gives no record here, and the panel then opens for equipment with nothing
        // chosen.
        const auto piece = recordIn<EquipmentInfo>(chosen.find());
        UIMgr::Open<JewelEquipPopupPanel>(
            {piece ? jewelOpenTypeOf(*piece) : eJewelOpenType::Equipment, piece});
        frames(2);
        screen = findOne<JewelEquipPopupPanel>();
        pass(0.25f);
    }
    void tapJewel(const ItemKey& jewel) {
        // The panel may open on the list of pieces. If the jewel has no slot in the current list,
        // the other tab has to be opened first.
        if (!screen->Slots->slotOf(jewel)) tap(screen->ToggleTab->GetButtonArr()[1]);
        tapSlot(screen->Slots, jewel, 2);
    }
    void wait() {
        // Returns once no move is pending, however many requests the run takes.
        until([] { return !areJewelsMoving(); });
    }
    // What is set in a piece, by socket.
    static Keys setIn(const ItemKey& piece) {
        // Free sockets hold serial 0 and are skipped, so the keys are in socket order but don't
        // tell which socket each jewel is in.
        Keys jewels;
        for (const auto& socket : recordIn<EquipmentInfo>(piece.find())->listEquipmentJewelInfo)
            if (socket->EquipJewelGsn != 0) jewels.push_back({eItemType_Jewel, socket->EquipJewelGsn});
        return jewels;
    }
};

TEST_F(JewelScreens, SetsAJewelAndReplacesItByABetterOne) {
    const ItemKey sword = piece(duskreaver, 3), first = jewel(ruby), star = jewel(starRuby);
    // This one doesn't fit a sword. It is there so that the list below can show that it is left
    // out.
    jewel(pearl);
    logIn();
    openFor(sword);
    // At 3 the sword still has a socket that waits for +6, while the last of the four places is
    // hidden altogether.
    EXPECT_TRUE(shows(screen, "+6 needed"));
    EXPECT_FALSE(screen->JewelSlots[3]->object()->activeSelf());
    tapJewel(first);
    wait();
    EXPECT_EQ(setIn(sword), Keys{first});
    EXPECT_EQ(toast(), "Jewel inserted.");
    // A jewel stays in the list after it has been set.
    EXPECT_EQ(keysIn(screen->Slots), (Keys{first, star}));

    tapJewel(star);
    wait();
    EXPECT_EQ(setIn(sword), Keys{star});
    // Both rubies are of one group, so the old one is taken out by a request of its own before the
    // better one goes in.
    EXPECT_EQ(lastSent<ReqJewelUnEquip>()->JewelGsn, first.number);
    // Tapping a filled socket takes its jewel out.
    tap(screen->JewelSlots[0]->object());
    wait();
    EXPECT_TRUE(setIn(sword).empty());
}

TEST_F(JewelScreens, TakesOutTheOneThatAnotherIsComparedWith) {
    const ItemKey sword = piece(duskreaver, 3), first = jewel(ruby), star = jewel(starRuby);
    logIn();
    openFor(sword);
    tapJewel(first);
    wait();
    ShowDetails(star.find());
    frames(2);
    const auto details = findOne<ItemInfoPopup>();
    tap(details->MainInfo->button(ItemButton::Compare));
    // The popup was opened for the loose jewel, so the one beside it is the jewel in the sword.
    // Its button has to act on that one and close the comparison.
    tap(details->SubPopupInfo->button(ItemButton::Use));
    wait();
    EXPECT_TRUE(setIn(sword).empty());
    EXPECT_FALSE(details->isComparePanelOpen());
}

TEST_F(JewelScreens, TellsWhyAJewelIsNotSet) {
    const ItemKey sword = piece(duskreaver), jerkinKey = piece(jerkin), first = jewel(ruby),
                  second = jewel(topaz), emerald = jewel(902100032);
    logIn();
    openFor({});
    const auto set = [&](const ItemKey& jewel) {
        // Goes past the list, so that jewels can be tried that the list might not offer for the
        // chosen piece.
        screen->ExcuteEquipJewel(recordIn<JewelInfo>(jewel.find()));
        wait();
        return refusal();
    };
    EXPECT_EQ(set(first), "Choose a weapon or a piece of armour first.");
    screen->SetEquipItemInfo(recordIn<EquipmentInfo>(sword.find()));
    EXPECT_EQ(set(emerald), "This jewel doesn't fit that item.");
    set(first);
    // The sword's only socket is filled by now. A topaz is of another group than the ruby, so it
    // doesn't replace it but is refused.
    EXPECT_EQ(set(second), "There's no free socket.");
    EXPECT_EQ(setIn(sword), Keys{first});
    screen->SetEquipItemInfo(recordIn<EquipmentInfo>(jerkinKey.find()));
    // The refusal differs from the one for the sword: the emerald does fit the jerkin, which has
    // no socket for it.
    EXPECT_EQ(set(emerald), "There's no free socket.");
}

TEST_F(JewelScreens, FillsWithTheBestOfEachGroup) {
    const ItemKey sword = piece(duskreaver, 6), star = jewel(starRuby), aim = jewel(topaz);
    jewel(ruby);
    jewel(topaz);
    // Raises one of two equal topazes, so that the better one is known. This changes the saved
    // character and so has to come before the login.
    practice::carried(me.saved.listJewelInfo, aim.number)->EnchantGrade = 2;
    logIn();
    openFor(sword);
    tap(screen->AutoEquipButton);
    wait();
    EXPECT_EQ(setIn(sword), (Keys{star, aim}));
    // Everything set is already the best of its group, so filling again must not send a request.
    const size_t asked = sent.size();
    tap(screen->AutoEquipButton);
    EXPECT_EQ(sent.size(), asked);
    tap(screen->AllUnEquipButton);
    wait();
    EXPECT_TRUE(setIn(sword).empty());
    EXPECT_EQ(toast(), "Jewel removed.");
}

// Each request waits for the answer to the last, whatever happens meanwhile.
TEST_F(JewelScreens, ARunStaysWithItsPieceAndAlwaysEnds) {
    const ItemKey sword = piece(duskreaver, 6), other = piece(knightSword), first = jewel(ruby),
                  star = jewel(starRuby), aim = jewel(topaz);
    logIn();
    openFor(sword);
    // Sets the first jewel without the screen, as the starting point for the replacement that
    // fails.
    moveJewels({{first.number, sword.number, true}}, {});
    wait();
    // Replacing begins by taking the old jewel out. When that is refused, the run has to end there
    // without setting the new one or telling of success.
    refuse<ReqJewelUnEquip>();
    tapJewel(star);
    wait();
    EXPECT_EQ(setIn(sword), Keys{first}) << "the old one has to stay, and so has the new one";
    EXPECT_EQ(toast(), "");

    tap(screen->AllUnEquipButton);
    wait();
    // The late answer keeps the run going while another piece is chosen and the screen is closed
    // and opened again. The remaining jewels must still go into the sword.
    delay<ReqJewelEquip>(1);
    tap(screen->AutoEquipButton);
    screen->SetEquipItemInfo(recordIn<EquipmentInfo>(other.find()));
    screen->Close();
    openFor(other);
    wait();
    EXPECT_EQ(setIn(sword), (Keys{star, aim}));
    EXPECT_TRUE(setIn(other).empty());

    delay<ReqJewelEquip>(1);
    tapJewel(first);
    EXPECT_TRUE(areJewelsMoving());
    // The awaited answer can't arrive any more. The run has to end all the same, or
    // areJewelsMoving() would stay true for good.
    cutConnection();
    pass(1);
    EXPECT_FALSE(areJewelsMoving());
}

TEST_F(JewelScreens, EachKindOfJewelHasItsOwnPieces) {
    const ItemKey sword = piece(duskreaver), ember = piece(ring), red = jewel(ruby), small = jewel(garnet);
    logIn();
    openFor(sword);
    // The ring is carried as well, but it takes other jewels and is not listed beside the sword.
    EXPECT_EQ(keysIn(screen->Slots), Keys{sword});
    EXPECT_TRUE(screen->IsSelectedEquipment());
    // The garnet comes first, so that the list changes in both rounds, from the sword to the ring
    // and back.
    for (const auto& [used, pieces] : {std::pair(small, ember), std::pair(red, sword)}) {
        // Drags the list to its end first. The new, short list has to show its slot even from
        // there.
        screen->Slots->ScrollPanel->setDragAmount(0, 1);
        pass(1);
        UILogic::UseItem(eActionType::Equip, used.find());
        frames(2);
        EXPECT_EQ(keysIn(screen->Slots), Keys{pieces});
        EXPECT_FALSE(screen->IsSelectedEquipment());
    }
}

TEST_F(JewelScreens, NoPartOfTheListIsEmptyWhileItIsDragged) {
    constexpr float gap = ItemGrid::kGap, half = ItemGrid::kSlotSize / 2;
    logIn();
    openFor({});
    const auto view = screen->Slots->ScrollPanel;
    for (int step = 0; step < 10; ++step) {
        // Moves the list by 17 at a time, 170 in all, and gives it a few frames to move its slots
        // along.
        view->moveTo(Vec2(view->object()->localPosition()) + Vec2(0, 17));
        frames(5);
        const Rect seen = view->object()->get<Panel>()->clipRect();
        const auto slots = screen->Slots->slots();
        const auto heightOf = [&](const auto& slot) {
            // Brings the slot's centre into the coordinates of the clip rectangle, so that the two
            // can be compared.
            return view->object()->pointToLocal(slot->object()->position()).y;
        };
        // The first slot, with half its size and one gap added, has to reach the upper edge of
        // what is seen. The last one has to reach the lower edge in the same way.
        EXPECT_GE(heightOf(slots.front()) + half + gap, seen.max.y) << step;
        EXPECT_LE(heightOf(slots.back()) - half - gap, seen.min.y) << step;
    }
}

TEST_F(JewelScreens, LeadsToTheEnchantingOfTheChosenPiece) {
    const ItemKey ember = piece(ring);
    logIn();
    openFor(ember);
    tap(screen->UpgradeEquipButton);
    // The jewel screen has closed and passes its piece on to the first page of the enchanting
    // panel.
    EXPECT_FALSE(screen);
    const auto enchanting = findOne<EquipmentEnchantPanel>();
    const auto& first = enchanting->SubMenuBase[0];
    EXPECT_TRUE(first->object()->activeSelf());
    EXPECT_EQ(first->SelectInvenPiece, ember);
}

TEST_F(JewelScreens, TheManagerKeepsToTheLimitOfEachGroup) {
    const ItemKey ember = piece(ring, 6), calm = jewel(pearl), calmToo = jewel(pearl), red = jewel(garnet),
                  redToo = jewel(garnet), forSwords = jewel(topaz);
    jewel(pearl);
    enter();
    UILogic::UseItem(eActionType::Equip, ember.find());
    // Waits until the ring counts as worn before the manager is opened.
    until([&] { return LowMainObject(ember.find()).EquipCheck(); });
    const auto manager = open<JewelManagerPanel>();
    frames(2);
    // The notice says that no accessory is worn. It stands only in the lower part, as the ring
    // fills the upper one.
    EXPECT_TRUE(shows(manager, "장착중인 악세사리가 없습니다.") &&
                manager->BottomNoticeLabel->object()->activeSelf());
    const auto set = [&](const ItemKey& jewel) {
        // Looks the row up anew for each jewel and taps it only if it isn't selected yet. The ring
        // has to be in the list, as the result of the search is used unchecked.
        const auto row = *std::ranges::find(manager->JewelItems, ember, &JewelManagerGrid::accessory);
        if (!row->AccessoryItem->SelectSprite->activeSelf()) tap(row->JewelItem[2]->object());
        tapSlot(manager->Slots, jewel, 2);
        wait();
    };
    tapSlot(manager->Slots, calm, 2);
    EXPECT_FALSE(areJewelsMoving()) << "without a chosen accessory";
    set(forSwords);
    // The text says that the jewel and the accessory are of different types.
    EXPECT_EQ(refusal(), "해당 보석과 악세서리의 타입이 맞지 않습니다.");
    const float health = me.stats[eUnitStat::UnitStat_MaxHealthPoint];
    for (const ItemKey& one : {calm, red}) set(one);
    // The pearl and the garnet together raise the greatest health by 25.
    EXPECT_EQ(me.stats[eUnitStat::UnitStat_MaxHealthPoint], health + 25);
    set(redToo);
    // A second garnet is refused because one of its group is set, yet the second pearl below is
    // accepted: the limit differs from group to group.
    EXPECT_EQ(refusal(), "같은계열의 보석이 이미 착용되어 있습니다");
    set(calmToo);
    EXPECT_EQ(setIn(ember), (Keys{calm, red, calmToo}));
    EXPECT_FALSE(manager->TopNoticeLabel->object()->activeSelf());
}

}  // namespace
}  // namespace halvard
