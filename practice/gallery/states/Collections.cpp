/*
 * Shows the item collection panel by category, in its search, with a slot selected, and with its
 * register and reset popups. Where progress matters, registrations are written into the practice
 * character's saved data before a login is awaited, and then the panel is opened and moved to a
 * tab. The templates take the category, group and slot as arguments, so that one routine serves
 * several states.
 */
#include "client/net/protocol/collections.h"
#include "client/game/rules/collections/CollectionRules.h"
#include "client/ui/collections/UIItemCollectionGroup.h"
#include "client/ui/collections/UIItemCollectionPanel.h"
#include "client/ui/collections/UIItemCollectionRegisterPanel.h"
#include "client/ui/collections/UIItemCollectionResetPopup.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "client/widgets/parts/UISearchPanel.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

using practice::Play;
constexpr uint32_t weapons = 1, supplies = 4, blades = 44001, smithsShelf = 44031;

// The first ones of the smith's shelf, and all of the blades.
Routine someRegistered() {
    // The records go into the saved character first and the login follows, so they are part of
    // what it starts from. Records added after it would come too late for that login.
    auto& me = Play::instance()->me();
    const auto add = [&](uint32_t collection, uint32_t slot, uint32_t type, uint32_t item, uint32_t enchant) {
        const auto record = me.saved.listItemCollectionInfo.emplace_back(makeRec<ItemCollectionInfo>());
        record->collection_id = collection, record->slot_id = slot;
        record->item_type = type, record->item_id = item, record->enchant_grade = enchant;
    };
    // Slots 0 and 2 are filled and slot 1 is skipped, which leaves this collection partly done.
    add(smithsShelf, 0, 2, 902100061, 0);
    add(smithsShelf, 2, 2, 902100062, 0);
    // The first tuple makes the elements ints, hence the casts. The blades get slots 0, 1 and 2
    // with enchant grades 2, 3 and 1.
    for (auto [slot, tid, enchant] : {std::tuple(0, 902100002, 2), {1, 902100003, 3}, {2, 902100004, 1}})
        add(blades, uint32_t(slot), 1, uint32_t(tid), uint32_t(enchant));
    co_await Play::instance()->logIn();
}

// It opens where something is wanted.
Routine openAt(uint32_t category) {
    // The tab has to be chosen by hand, after a short pause for the panel to build. The number is
    // handed over as the tab's id and not as its position, as the bookmarks state shows with 999.
    const auto panel = open<UIItemCollectionPanel>();
    co_await seconds(0.1f);
    panel->MainTab->OnEventClick(int32_t(category));
}

template <uint32_t category>
Routine listed() {
    co_await someRegistered();
    co_await openAt(category);
}

// Group and slot count from zero: selected<weapons, 0, 1> clicks the second slot of the first
// group. Neither index is checked, so the category must have that many.
template <uint32_t category, size_t group, size_t slot>
Routine selected() {
    co_await someRegistered();
    co_await openAt(category);
    // Read after the tab has changed, since the groups belong to the category shown.
    const auto slots =
        findOne<UIItemCollectionPanel>()->GroupList[group]->ItemList->GetItemList<UIItemCollectionItem>();
    raiseClick(slots[slot]->ItemIcon->object());
}

Routine searching() {
    // Works without registrations, as the text alone decides what is listed. The search button is
    // clicked before the detail input gets its text.
    open<UIItemCollectionPanel>();
    co_await seconds(0.1f);
    const auto search = findOne<UISearchPanel>();
    raiseClick(search->Normal_SearchButton);
    search->Detail_Input->setValue("or");
}

Routine resetting() {
    co_await listed<supplies>();
    // listed ends right after the tab click, so the panel gets a moment before the next one.
    co_await seconds(0.2f);
    raiseClick(findOne<UIItemCollectionPanel>()->CollectionResetButton);
}

}  // namespace

GALLERY(Collections,
        state<UIItemCollectionPanel>("wanted", [] { open<UIItemCollectionPanel>(); }).in(practice::loggedIn),
        state<UIItemCollectionPanel>("complete", listed<weapons>).in(practice::loggedIn),
        state<UIItemCollectionPanel>("bookmarks", [] { return openAt(999); }).in(practice::loggedIn),
        state<UIItemCollectionPanel>("search", searching).in(practice::loggedIn),
        state<UIItemCollectionPanel>("slot", selected<weapons, 0, 1>).in(practice::loggedIn),
        state<UIItemCollectionPanel>("jewel", selected<5, 1, 0>).in(practice::loggedIn),
        state<UIItemCollectionRegisterPanel>(
            "",
            [] {
                // Names a collection and a slot in it; this state and the list state below differ
                // in both the slot and the flag that follows.
                open<UIItemCollectionRegisterPanel>({ItemCollectionSlot{44032, 1}, false});
            })
            .in(practice::loggedIn),
        state<UIItemCollectionRegisterPanel>(
            "list",
            [] {
                open<UIItemCollectionRegisterPanel>({ItemCollectionSlot{44002, 0}, true});
            })
            .in(practice::loggedIn),
        state<UIItemCollectionResetPopup>("", resetting).in(practice::loggedIn))

}  // namespace halvard::gallery
