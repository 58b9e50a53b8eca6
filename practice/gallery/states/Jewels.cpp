/*
 * Shows the jewel panels and the training of magic bullets. The jewel scenes take a piece the
 * practice hero already owns, fill its sockets through the ordinary jewel moves and wait for these
 * to end before a panel opens. The bullet scenes skip the server and write a level record into the
 * client's store. Clicks then bring each panel to the state worth showing.
 */
#include "client/game/rules/items/ItemCalls.h"
#include "client/game/rules/jewels/SocketRules.h"
#include "client/game/store/BulletStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/bullets.h"
#include "client/spare/ui/jewels/JewelEquipPopupJewelInfoPanel.h"
#include "client/spare/ui/jewels/JewelManagerGrid.h"
#include "client/spare/ui/jewels/JewelManagerPanel.h"
#include "client/ui/bullets/MagicBulletHelper.h"
#include "client/ui/bullets/MagicBulletResult.h"
#include "client/ui/bullets/MagicBulletUpgradeItem.h"
#include "client/ui/bullets/MagicBulletUpgradePanel.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/jewels/JewelEquipPopupPanel.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

constexpr uint32_t duskreaver = 902100005, emberRing = 902100021;

// Nothing is made here: the practice hero has to own the piece already, because the callers use
// the result without asking whether it was found.
Rec<EquipmentInfo> heldPiece(uint32_t tid) {
    return findBy(InventoryStore::instance()->EquipmentInfos, &EquipmentInfo::Tid, tid);
}

// As the server would have filled it.
Routine fillSockets(Rec<EquipmentInfo> piece) {
    // The moves go on after this call returns, so the routine ends only when none is under way;
    // otherwise a panel could open on half-filled sockets. The piece is taken by value, which
    // keeps the record alive through the wait.
    moveJewels(movesToFill(piece), {});
    const auto isOver = [] { return !areJewelsMoving(); };
    co_await until(isOver);
}

Ref<JewelEquipPopupPanel> openJewels(const Rec<EquipmentInfo>& piece) {
    // A null piece is allowed and opens the popup with nothing chosen. The type then falls back to
    // Equipment, since there is no piece to read it from.
    UIMgr::Open<JewelEquipPopupPanel>({piece ? jewelOpenTypeOf(*piece) : eJewelOpenType::Equipment, piece});
    CharacterInfoPanel::OpenAt(CharacterInfoPanel::eTab::Equip);
    return findOne<JewelEquipPopupPanel>();
}

Routine swordWithJewels() {
    const auto sword = heldPiece(duskreaver);
    co_await fillSockets(sword);
    const auto jewels = openJewels(sword);
    co_await seconds(0.3f);
    jewels->ToggleTab->OnEventClickToggle(1);
    // The second slot is clicked, after the switch to toggle 1, so the slots must be those of that
    // tab by now.
    raiseClick(jewels->Slots->slots()[1]->object());
}

Routine ringAndHelp() {
    const auto jewels = openJewels(heldPiece(emberRing));
    co_await seconds(0.3f);
    raiseClick(jewels->InfoButton);
}

Routine jewelInfo() {
    const auto sword = heldPiece(duskreaver);
    co_await fillSockets(sword);
    const auto info = alone<JewelEquipPopupJewelInfoPanel>();
    info->Init();
    // The sword is looked up again after the moves, so the panel gets the record the store holds
    // now, even if the earlier one was replaced.
    info->RefreshUI(heldPiece(duskreaver));
}

Routine jewelManager() {
    const auto ring = heldPiece(emberRing);
    UILogic::ServerEquipment(ring->Gsn);
    // The call for the ring gets time to take effect before jewels are moved into it.
    co_await seconds(0.3f);
    co_await fillSockets(ring);
    const auto manager = open<JewelManagerPanel>();
    co_await seconds(0.2f);
    // Both indexes are fixed, so the manager must list at least four rows, the fourth with a jewel
    // place.
    raiseClick(manager->JewelItems[3]->JewelItem[0]->object());
}

void train(uint32_t group, uint32_t level, int32_t exp) {
    const auto training = makeRec<MagicBulletLevelInfo>();
    training->magic_bullet_group = group;
    training->magic_bullet_level = level, training->magic_bullet_exp = exp;
    BulletStore::instance()->AddMagicBulletLevelInfo(training);
}

// Level and experience are template arguments, so that bullets<2, 120> is a plain function without
// parameters that state() can take, as the other routines are.
template <uint32_t level, int32_t exp>
Routine bullets() {
    train(MagicBulletHelper::attackBullet, level, exp);
    const auto page = open<MagicBulletUpgradePanel>();
    co_await seconds(0.2f);
    raiseClick(page->DefStatus->MasteryStepUpButton);
}

// One routine serves success and failure, as both result panels open with the same bullet and have
// OnClickButton. The click comes 0.7 seconds after opening, and the last wait leaves 4.5 seconds
// for what it starts.
template <class Result>
Routine bulletResult() {
    train(MagicBulletHelper::attackBullet, 3, 200);
    const auto result = open<Result>({MagicBulletHelper::attackBullet});
    co_await seconds(0.7f);
    result->OnClickButton();
    co_await seconds(4.5f);
}

}  // namespace

GALLERY(Jewels, state<JewelEquipPopupPanel>("no choice", [] { openJewels(nullptr); }).in(village),
        state<JewelEquipPopupPanel>("sword", swordWithJewels).in(village),
        state<JewelEquipPopupPanel>("help", ringAndHelp).in(village),
        state<JewelEquipPopupJewelInfoPanel>("", jewelInfo).in(practice::loggedIn),
        state<JewelManagerPanel>("", jewelManager).in(village),
        state<MagicBulletUpgradePanel>("training", bullets<2, 120>).in(practice::loggedIn),
        state<MagicBulletUpgradePanel>("highest level", bullets<4, 0>).in(practice::loggedIn),
        state<MagicBulletResultSuccess>("", bulletResult<MagicBulletResultSuccess>).in(practice::loggedIn),
        state<MagicBulletResultFailed>("", bulletResult<MagicBulletResultFailed>).in(practice::loggedIn))

}  // namespace halvard::gallery
