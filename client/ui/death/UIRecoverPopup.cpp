/*
 * Shows what is bought back and its price, and runs the caller's action once the player confirms.
 * Opened fills in the texts and keeps price and action; ShowWhetherHeld then decides which of two
 * confirm buttons is there. It runs again when items change, so the choice follows what the player
 * holds while the popup is open.
 */
#include "client/ui/death/UIRecoverPopup.h"

#include "client/base/EventListner.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox questionBoxes() {
    using namespace hint;
    const UiBox price =
        row({picture("IconSprite", 32).mayBeEmpty(), label("CostLabel")}).size(220, 44).pad(10, 2);
    // Both buttons share one place and one caption, so exactly one of them may be active.
    const UiBox confirm = stack(
        {mainButton("ConfirmButton", texts::confirm), button("ConfirmButton_Impossible", texts::confirm)});
    return popup(600, {header(title("Titlelabel")), paragraph("InfoLabel"),
                       row({price.look(theme::sunken)}).centered(),
                       footer({button("CancelButton", texts::cancel), confirm})});
}

SCREEN(UIRecoverPopup, "Popup/Recover/UIRecoverPopup")
HINTS(UIRecoverPopup, questionBoxes())

void UIRecoverPopup::Init() {
    onClick(CancelButton, "UI_CloseBtn", bind<&UIRecoverPopup::Close>(this));
    onClick(ConfirmButton, "UI_ConfirmBtn", bind(this, [this] {
                Close();
                CB();
            }));
    // Stands in when the price is not held: it closes and tells the reason without running the
    // action.
    onClick(ConfirmButton_Impossible, "UI_ConfirmBtn", bind(this, [this] {
                Close();
                refuseWith(texts::tooExpensive);
            }));
    onEvent<&UIRecoverPopup::ShowWhetherHeld>(this, ItemDataUpdateEvent);
}

void UIRecoverPopup::Opened(const Arguments& asked) {
    Titlelabel->setText(asked.title);
    InfoLabel->setText(asked.info);
    // Must be set before ShowWhetherHeld, which reads it.
    price_ = {asked.item, asked.price};
    CB = asked.buy;
    showItemSprite(IconSprite, price_.item);
    // A price of 0 is shown as the word for free.
    CostLabel->setText(price_.count ? UILogic::GetCommaCount(price_.count) : GetLocale(texts::free));
    ShowWhetherHeld();
}

void UIRecoverPopup::ShowWhetherHeld() {
    CostLabel->color = priceColor(price_.item, price_.count);
    ConfirmButton->setActive(price_.isHeld());
    ConfirmButton_Impossible->setActive(!price_.isHeld());
}

}  // namespace halvard
