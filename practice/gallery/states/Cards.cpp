/*
 * Shows the card panels on their tabs, and the screens that reveal composed or summoned cards. The
 * tabs are reached through the panels themselves, with clicks on the buttons that fill them in.
 * The revealing screens are opened directly with lists of cards made up here, and the longer
 * routines then click their way through opening, skipping and turning pages.
 */
#include "client/game/rules/cards/CardKind.h"
#include "client/ui/cards/CardGrid.h"
#include "client/ui/cards/CardGroup_Compose.h"
#include "client/ui/cards/CardGroup_Preset.h"
#include "client/ui/cards/CardPanels.h"
#include "client/ui/cards/results/CardResultScreen.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

using UILogic::eCardType;

// Returns nothing and does not wait, so it can serve as a state by itself and also as the first
// step of the routines below.
template <class Panel, CardPanel::eTab tab>
void openTab() {
    open<Panel>()->ShowTab(tab);
}

template <class Panel>
Routine filledIn() {
    openTab<Panel, CardPanel::eTab::Compose>();
    co_await seconds(0.2f);
    // The group is looked for only after the wait, when the tab has had time to build it; the
    // result is used unchecked.
    raiseClick(findOne<CardGroup_Compose>()->ButtonAtutoRegister);
}

Routine chosenForAPreset() {
    openTab<UIPolymorphPanel, CardPanel::eTab::Preset>();
    co_await seconds(0.2f);
    const auto presets = findOne<CardGroup_Preset>();
    raiseClick(presets->AutoRegisteButton);
    co_await seconds(0.6f);
    // The grid is asked for its first card and then for the item that shows it, so it must not be
    // empty. The wait before it lets the automatic choice settle.
    raiseClick(presets->Cards->itemOf(presets->Cards->cards().front().Tid)->object());
}

// Of the cards 39004 to 39006 some, and a rare one.
Ref<UICardComposePanel> composed(size_t count) {
    constexpr uint32_t first = 39004, rare = 39008;
    std::vector<HeldCard> cards;
    // count - 1 ordinary cards, then the rare one. For count = 4 these are {39004, 1}, {39005, 2},
    // {39006, 3} and {39008, 1}; for 13 the first three come round four times. Written as i + 1 <
    // count, a count of 0 does not wrap around, and just the rare card is left.
    for (size_t i = 0; i + 1 < count; ++i) cards.push_back({first + uint32_t(i % 3), uint32_t(1 + i % 3)});
    cards.push_back({rare, 1});
    return open<UICardComposePanel>({2u, eCardType::Polymorph, cards});
}

Routine running() {
    composed(4);
    co_await seconds(0.8f);
    raiseClick(findOne<CardResultScreen>()->AllOpenButton);
    co_await seconds(1.2f);
}

Routine revealed() {
    composed(13);
    co_await seconds(0.8f);
    const auto screen = findOne<CardResultScreen>();
    // Each round opens the cards of the page, skips their turning and moves on a page. Opening has
    // to come before skipping, or there would be nothing to skip. The click after the loop goes
    // one page back.
    for (int page = 0; page < 2; ++page) {
        raiseClick(screen->AllOpenButton);
        raiseClick(screen->AllSkipButton);
        co_await seconds(0.8f);
        raiseClick(screen->PagePlusButton);
        co_await seconds(0.8f);
    }
    raiseClick(screen->PageMinusButton);
}

}  // namespace

using enum CardPanel::eTab;

// The commas between template arguments and inside braces split the macro's arguments, but GALLERY
// joins them again through __VA_ARGS__. Compose and Preset need no prefix because of the using
// enum above.
GALLERY(Cards, state<UIPolymorphPanel>("change").in(village), state<UIPuppetPanel>("change").in(village),
        state<UIPolymorphPanel>("compose", openTab<UIPolymorphPanel, Compose>).in(practice::loggedIn),
        state<UIPolymorphPanel>("filled in", filledIn<UIPolymorphPanel>).in(practice::loggedIn),
        state<UIPuppetPanel>("filled in", filledIn<UIPuppetPanel>).in(practice::loggedIn),
        state<UIPuppetPanel>("presets", openTab<UIPuppetPanel, Preset>).in(practice::loggedIn),
        state<UIPolymorphPanel>("a card for a preset", chosenForAPreset).in(practice::loggedIn),
        state<UICardComposePanel>("face down", [] { composed(4); }).in(practice::loggedIn),
        state<UICardComposePanel>("running", running).in(practice::loggedIn),
        state<UICardComposePanel>("revealed", revealed).in(practice::loggedIn),
        state<CardComposeResultPanel>("summoned", [] {
            constexpr uint32_t pack = 903900001;
            const std::vector<uint32_t> cards = {39001, 39004, 39010};
            open<CardComposeResultPanel>({1u, eCardType::Polymorph, cards, eShuffleType::UseItem, pack});
        }).in(practice::loggedIn))

}  // namespace halvard::gallery
