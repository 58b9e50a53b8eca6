/*
 * Gives the practice character lost experience and a lost piece, then opens the recovery panel at
 * a given tab and row. The same loss records go to the saved character and to the client's store,
 * so both sides know the same slots. They have to be there before the panel opens, and the popup
 * state goes one click further than the panel states.
 */
#include "client/net/protocol/death.h"
#include "client/game/store/DeathStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/ui/death/UIRecoverPanel.h"
#include "client/ui/death/UIRecoverPopup.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"
#include "practice/server/features/Things.h"

namespace halvard::gallery {
namespace {

using practice::Play, practice::Server;

// One is free to undo, the other costs cash by now.
void losses() {
    auto& me = Play::instance()->me();
    const auto store = DeathStore::instance();
    // The ages are seconds: the first loss is 30 seconds old, the second 4000, or 1 hour, 6
    // minutes and 40 seconds. The minus sign below puts the dates in the past.
    for (auto [slot, exp, age] : {std::tuple(1u, 5u, 30.), {2u, 3u, 4000.}}) {
        const auto loss = me.saved.listRestoreExpInfo.emplace_back(makeRec<RestoreExpInfo>());
        loss->SlotId = slot, loss->ullLossExp = exp, loss->DeathDT = Server::date(-age);
        store->AddRestoreExpInfo(loss);
    }
    const auto piece = practice::gainPiece(me, 902100004, 2);
    piece->Position = 2;
    // The piece goes into the client's inventory before the loss is recorded, as the loss names it
    // by nothing but its Gsn.
    InventoryStore::instance()->AddEquipment(piece, true);
    const auto loss = me.saved.listRestoreEquipInfo.emplace_back(makeRec<RestoreEquipInfo>());
    loss->SlotId = 1, loss->EquipmentGsn = uint32_t(piece->Gsn), loss->DeathDT = Server::date(-30);
    store->AddRestoreEquipInfo(loss);
}

// Tab 0 holds the experience and tab 1 the equipment; rows count from zero. So lostThings<0, 1>
// picks the second experience loss, the older one.
template <int32_t tab, size_t row>
Routine lostThings() {
    losses();
    const auto panel = open<UIRecoverPanel>();
    panel->ToggleTab->OnEventClickToggle(tab);
    co_await seconds(0.3f);
    // The row is read after the pause, when the list has been filled for the new tab.
    raiseClick(panel->SimpleList->GetItemList<UIRecoverItem>()[row]->object());
}

Routine buyingBack() {
    co_await lostThings<1, 0>();
    // Lets the selection take effect before the button that depends on it is clicked.
    co_await seconds(0.2f);
    raiseClick(findOne<UIRecoverPanel>()->FlorinButton);
}

}  // namespace

GALLERY(Death, state<UIRecoverPanel>("nothing lost").in(village),
        state<UIRecoverPanel>("free", lostThings<0, 0>).in(village),
        state<UIRecoverPanel>("cash", lostThings<0, 1>).in(village),
        state<UIRecoverPanel>("piece", lostThings<1, 0>).in(village),
        state<UIRecoverPopup>("", buyingBack).in(village))

}  // namespace halvard::gallery
