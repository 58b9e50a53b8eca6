/*
 * Lists the cards that an exchange of the given card can result in, and marks those the player
 * already holds. Opened works out the results from the card and its kind, then sets up one item
 * for each.
 */
#include "client/ui/cards/UICardChangeListPopup.h"

#include "client/game/rules/cards/CardExchange.h"
#include "client/ui/cards/CardItem.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"

namespace halvard {

SCREEN(UICardChangeListPopup, "Popup/Popup/UICardChangeListPopup")
HINTS(UICardChangeListPopup, depth(20),
      popup({860, 520}, {header(title(91395007), "CloseButton"),
                         scroll("View", {list<CardItem>("Items", 6, Pivot::Top)})}))

void UICardChangeListPopup::Init() {
    closeSound = "UI_CloseBtn";
    onClick(CloseButton, bind<&UICardChangeListPopup::Close>(this));
}

void UICardChangeListPopup::Opened(const Arguments& asked) {
    const CardKind& kind = CardKind::of(asked.type);
    const auto cards = exchangeResults(kind, asked.card);
    const auto items = Items->Refresh<CardItem>(cards.size());
    for (size_t i = 0; i < items.size(); ++i) {
        const uint32_t held = kind.heldCount(cards[i]);
        items[i]->Init(cards[i], kind.type);
        items[i]->ShowName(true);
        items[i]->ShowGetEffect(held != 0);
        items[i]->ShowCount(held > 1);
        // The count leaves out one copy: three held show 2, while a single one shows only the held
        // effect and no count.
        items[i]->SetCount(held > 1 ? held - 1 : 0);
        items[i]->ShowToolTip(true, CardTooltip::eAnchor::Center);
    }
}

}  // namespace halvard
