/*
 * Checks which pieces the two pages of worn things show, what a tap or a long press on a slot
 * does, and how a slot draws enchantment, count and sockets. Pieces are put into the bag before
 * the player enters, worn by requests to the server, and then read back from an open page as one
 * line of serials. The tests compare that line before and after taps, so a star that moves or a
 * serial that turns to 0 shows up at once.
 */
#include "client/ui/character/WornPages.h"

#include "client/game/rules/items/ItemCalls.h"
#include "client/net/protocol/equipment.h"
#include "client/ui/character/CharacterInfoIconItem.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "engine/ui/Sprite.h"
#include "practice/gallery/Gallery.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {
namespace {

struct WornPages : BagTest {
    static constexpr uint32_t emberfang = 902100004, wardenHelm = 902100013, moonstoneRing = 902100022,
                              forestPendant = 902100023;

    // Activates the page directly instead of going through a tab, then refreshes it so that its
    // slots hold what is worn now.
    template <class Page>
    Ref<Page> openPage() {
        open<CharacterInfoPanel>();
        pass(0.3f);
        const auto page = UIMgr::GetUI<CharacterInfoPanel>()->object()->inChildren<Page>(true);
        page->object()->setActive(true);
        page->Refresh();
        return page;
    }
    // A request gets two frames for its answer before the next goes out. The order matters for
    // rings: the first one worn takes the sixth place, the second the seventh.
    void wear(const Keys& pieces) {
        for (const ItemKey& piece : pieces) {
            UILogic::ServerEquipment(piece.number);
            frames(2);
        }
    }
    // The serials in the page's places, with a star behind the chosen one.
    static std::string shownOn(const WornPage& page) {
        // An empty slot counts as 0, and a space follows each entry, the last one too. A chosen
        // serial 7 before an empty slot gives "7* 0 ".
        std::string shown;
        for (const auto& slot : page.EquipSlots)
            shown += std::to_string(ItemKey::of(slot->MainObject).number) +
                     (slot->SelectObject->activeSelf() ? "* " : " ");
        return shown;
    }
    // Builds the same text from plain numbers: places(7, 0) gives "7 0 ". It has no stars, so it
    // matches a page only while nothing is chosen.
    template <class... Numbers>
    static std::string places(Numbers... numbers) {
        return ((testing::PrintToString(numbers) + " ") + ...);
    }
};

TEST_F(WornPages, EachPieceHasItsPlace) {
    const ItemKey helm = piece(wardenHelm), sword = piece(soldierSword), pendant = piece(forestPendant);
    const ItemKey rings[] = {piece(ring), piece(moonstoneRing)};
    enter();
    wear({helm, sword, pendant, rings[0], rings[1]});
    EXPECT_EQ(shownOn(*openPage<CharacterInfoSubGroup_Equip>()),
              places(helm.number, 0, 0, 0, 0, sword.number, 0, 0, 0));
    EXPECT_EQ(shownOn(*openPage<CharacterInfoSubGroup_Accessory>()),
              places(pendant.number, 0, 0, 0, 0, rings[0].number, rings[1].number, 0, 0));
}

TEST_F(WornPages, TheSecondTapTakesAPieceOff) {
    const ItemKey sword = piece(soldierSword), helm = piece(wardenHelm);
    enter();
    wear({sword, helm});
    const auto page = openPage<CharacterInfoSubGroup_Equip>();
    const std::string helmet = std::to_string(helm.number), weapon = std::to_string(sword.number);
    tap(page->EquipSlots[0]->object());
    EXPECT_EQ(shownOn(*page), helmet + "* 0 0 0 0 " + weapon + " 0 0 0 ");
    // Choosing a second slot moves the star, so at most one piece is chosen and the helmet needs
    // two taps again.
    tap(page->EquipSlots[5]->object());
    EXPECT_EQ(shownOn(*page), helmet + " 0 0 0 0 " + weapon + "* 0 0 0 ");

    // The second tap drops the star even when the server refuses. The sword stays on, and it takes
    // two fresh taps to remove it.
    refuse<ReqUnEquipment>();
    tap(page->EquipSlots[5]->object());
    EXPECT_EQ(shownOn(*page), helmet + " 0 0 0 0 " + weapon + " 0 0 0 ");
    tap(page->EquipSlots[5]->object());
    tap(page->EquipSlots[5]->object());
    EXPECT_EQ(shownOn(*page), helmet + " 0 0 0 0 0 0 0 0 ");

    // The slot is empty by now, so the tap leads to the bag instead.
    tap(page->EquipSlots[5]->object());
    EXPECT_TRUE(findOne<InventoryPanel>());
}

TEST_F(WornPages, APieceTakenOffElsewhereIsNotChosenAnyMore) {
    const ItemKey sword = piece(soldierSword);
    enter();
    wear({sword});
    const auto page = openPage<CharacterInfoSubGroup_Equip>();
    tap(page->EquipSlots[5]->object());
    // Takes the sword off without the page, while it is chosen there. When the same serial is worn
    // again it must come back without its star, or a single tap would take it off.
    UILogic::ServerUnEquipment(sword.number);
    frames(2);
    wear({sword});
    EXPECT_EQ(shownOn(*page), "0 0 0 0 0 " + std::to_string(sword.number) + " 0 0 0 ");
    tap(page->EquipSlots[5]->object());
    EXPECT_FALSE(sent.empty());
    EXPECT_TRUE(page->EquipSlots[5]->SelectObject->activeSelf());
}

TEST_F(WornPages, ASlotShowsEnchantCountAndJewelsInTheirSockets) {
    const auto sword = practice::gainPiece(me, emberfang, 5);
    const auto entry = sword->listEquipmentJewelInfo.emplace_back(makeRec<EquipmentJewelInfo>());
    // Counts from 0: the jewel shows in the second socket, and the first stays open.
    entry->EquipSlot = 1;
    entry->EquipJewelGsn = practice::gainJewel(me, ruby)->Gsn;
    const ItemKey potions = stack(potion, 1200), plain = piece(knightSword);
    logIn();
    // One slot serves all the looks below, so a label or socket left over from the thing before
    // would show in the next text.
    const auto slot = gallery::alone<CharacterInfoIconItem>();
    const auto look = [&](const ItemObject& thing) {
        slot->Init(thing);
        std::string sockets;
        for (const auto& socket : slot->Sockets)
            if (socket->object()->activeSelf()) sockets += " " + socket->spriteName;
        return slot->EnchantLabel->text() + slot->ItemCountLabel->text() + sockets;
    };
    EXPECT_EQ(look(ItemKey::of(sword).find()), "+5 socket_open jewel_ruby");
    EXPECT_EQ(look(plain.find()), " socket_open");
    EXPECT_EQ(look(potions.find()), "1,200");
    EXPECT_EQ(look({}), "");

    // A record with StateType 1 counts as no piece although its Tid is valid: the slot draws
    // nothing and keeps no object.
    const auto sold = makeRec<EquipmentInfo>();
    sold->Tid = knightSword, sold->StateType = 1;
    EXPECT_EQ(look(sold), "");
    EXPECT_TRUE(isNothing(slot->MainObject));
}

TEST_F(WornPages, HoldingAPieceShowsItsDetailsAndDoesNotTakeItOff) {
    const ItemKey sword = piece(soldierSword);
    enter();
    wear({sword});
    const auto page = openPage<CharacterInfoSubGroup_Equip>();
    const auto slot = page->EquipSlots[5]->object();
    tap(slot);
    // The sword is chosen already, so a plain tap would now ask to take it off. Clearing the list
    // makes sure that a request found below comes from the long press.
    sent.clear();
    press(slot, 30);
    EXPECT_TRUE(findOne<ItemInfoPopup>());
    EXPECT_FALSE(lastSent<ReqUnEquipment>());
}

}  // namespace
}  // namespace halvard
