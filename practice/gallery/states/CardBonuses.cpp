/*
 * Shows the bonus tabs of the polymorph and puppet panels, and what comes of exchanging cards.
 * Panels are opened, given a moment, and then switched or clicked. The exchange routines build on
 * one another: turnedOver goes on where exchangedInTheList stops, and afterTheExchange starts from
 * presentExchange. They change nothing in the saved character beforehand, so they rely on the
 * exchanges it already has waiting.
 */
#include "client/game/rules/cards/CardSouls.h"
#include "client/ui/cards/CardPanels.h"
#include "client/ui/cards/UICardChangeListPopup.h"
#include "client/ui/cards/UICollectionInfoPopup.h"
#include "client/ui/cards/UIRenderCamera_Monster.h"
#include "client/ui/cards/results/CardChangeResultPanel.h"
#include "client/ui/cards/results/UICardChangeResultPanel.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

using UILogic::eCardType;

// Panel and tab are template arguments, so that each pair gives a plain function that a state can
// take.
template <class Panel, CardPanel::eTab tab>
Routine cardTab() {
    const auto panel = open<Panel>();
    co_await seconds(0.2f);
    panel->ShowTab(tab);
}

// One in each slot, as far as the character has their cards.
template <class Panel>
Routine wornSouls() {
    const auto panel = open<Panel>();
    // Slots count from 1, so the last one is kSoulSlots itself.
    for (uint32_t slot = 1; slot <= kSoulSlots; ++slot) {
        const auto souls = soulsOf(panel->kind(), slot);
        // Slot 4 is passed over, so nothing is put on there. The test for an empty list has to
        // stand before souls[0]. Only the first soul of a slot is tried: if its card is not held,
        // the slot is left as it is.
        if (slot != 4 && !souls.empty() && souls[0].isHeld) panel->kind().wearSoul(souls[0].card, {});
        co_await seconds(0.2f);
    }
    // Shown last, when the souls are already worn.
    panel->ShowTab(CardPanel::eTab::Soul);
}

Routine exchangedInTheList() {
    const auto list = open<CardChangeResultPanel>({eCardType::Polymorph});
    co_await seconds(0.2f);
    // Needs at least one result in the list. The button belongs to a single item, so only that one
    // is exchanged again.
    raiseClick(list->object()->allInChildren<CardChangeResultItem>().front()->RetryButton);
    co_await seconds(0.5f);
}

Routine turnedOver() {
    co_await exchangedInTheList();
    // The list is still open from the routine before, with the exchanged card face down; this
    // touch turns it over.
    raiseClick(findOne<CardChangeResultPanel>()->TouchObject);
    co_await seconds(0.6f);
}

Ref<UICardChangeResultPanel> presentExchange() {
    // Needs at least one exchange waiting, as front() is not valid on an empty list. Gsn and Tid
    // are both passed on, so that the screen shows exactly this one.
    const auto card = CardKind::of(eCardType::Polymorph).pending().front();
    return open<UICardChangeResultPanel>({card.Gsn, card.Tid, eCardType::Polymorph});
}

Routine afterTheExchange() {
    const auto show = presentExchange();
    co_await seconds(0.5f);
    raiseClick(show->ClickObject);
    // The click sets the show going, and the long wait lets it run to its end before the screen is
    // looked at.
    co_await seconds(12);
}

constexpr uint32_t kBarrowKnight = 21001;

}  // namespace

GALLERY(
    CardBonuses,
    state<UIPolymorphPanel>("exchange", cardTab<UIPolymorphPanel, CardPanel::eTab::CardChange>)
        .in(practice::loggedIn),
    state<UIPuppetPanel>("exchange", cardTab<UIPuppetPanel, CardPanel::eTab::CardChange>)
        .in(practice::loggedIn),
    state<UIPolymorphPanel>("souls", cardTab<UIPolymorphPanel, CardPanel::eTab::Soul>).in(practice::loggedIn),
    state<UIPuppetPanel>("worn souls", wornSouls<UIPuppetPanel>).in(village),
    state<UIPolymorphPanel>("points", cardTab<UIPolymorphPanel, CardPanel::eTab::Point>).in(village),
    state<UIPolymorphPanel>("collections", cardTab<UIPolymorphPanel, CardPanel::eTab::Collection>)
        .in(village),
    state<UICardChangeListPopup>("",
                                 [] {
                                     // The popup gets its card directly, so no panel has to be
                                     // open beneath it.
                                     open<UICardChangeListPopup>({eCardType::Polymorph, kBarrowKnight});
                                 })
        .in(practice::loggedIn),
    state<UICollectionInfoPopup>("",
                                 [] {
                                     open<UICollectionInfoPopup>({eCardType::Polymorph, kBarrowKnight});
                                 })
        .in(practice::loggedIn),
    state<CardChangeResultPanel>("", [] { open<CardChangeResultPanel>({eCardType::Puppet}); })
        .in(practice::loggedIn),
    state<CardChangeResultPanel>("face down", exchangedInTheList).in(practice::loggedIn),
    state<CardChangeResultPanel>("turned over", turnedOver).in(practice::loggedIn),
    state<UICardChangeResultPanel>("", [] { presentExchange(); }).in(practice::loggedIn),
    state<UICardChangeResultPanel>("exchanged", afterTheExchange).in(practice::loggedIn))

}  // namespace halvard::gallery
