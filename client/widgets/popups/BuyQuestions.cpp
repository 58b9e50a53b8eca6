/*
 * Asks in a popup whether to pay a price and calls back after the confirm button. Opened stores
 * item, price and callback; Confirm closes the popup and only then counts what the character has,
 * so changes while it was open are included. One popup reports the outcome as true or false, the
 * other calls only when the price can be paid.
 */
#include "client/widgets/popups/BuyQuestions.h"

#include "client/game/store/InventoryStore.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

// Tells the player otherwise.
static bool canPay(uint32_t item, uint64_t price) {
    // Having exactly the price is enough.
    const bool isEnough = InventoryStore::instance()->GetItemCount(item) >= price;
    if (!isEnough) tellPlayer(texts::tooExpensive);
    return isEnough;
}

SCREEN(BuyPopupPanel2, "Popup/Common/BuyPopupPanel2")
HINTS(BuyPopupPanel2, popup(600, {closeButton("CloseButton").at(Pivot::TopRight, 12), paragraph("InfoLabel"),
                                  row({part("MoneyIcon").look(theme::sunken)}).centered(),
                                  answers("CancelButton", "ConfirmButton")}))

void BuyPopupPanel2::Init() {
    IsNotOpenSleepPanel = true;
    onClick(ConfirmButton, eUISoundCommon::Confirm, bind<&BuyPopupPanel2::Confirm>(this));
    for (const auto& button : {CancelButton, CloseButton})
        onClick(button, eUISoundCommon::Close, bind<&BuyPopupPanel2::Close>(this));
}

void BuyPopupPanel2::Opened(const Arguments& asked) {
    InfoLabel->setText(asked.question);
    BuyItemId = asked.item;
    Price = asked.price;
    CB = asked.answered;
    MoneyIcon->SetPrice(BuyItemId, Price, UIMoneyIcon::PivotType::Center, UIMoneyIcon::MoneyMark::Comma,
                        false);
}

void BuyPopupPanel2::Confirm() {
    // Closing comes first, so that whatever the callback opens is not followed by this popup's
    // closing. The player is told of a lack before the callback hears false.
    Close();
    CB(canPay(BuyItemId, Price));
}

SCREEN(UIBuyYesNoPopup, "Popup/Common/UIBuyYesNoPopup")
HINTS(UIBuyYesNoPopup,
      popup(560, {paragraph("InfoLabel"),
                  row({row("Cost", {picture("CostIconSprite", 32), label("CostLabel").grows()})
                           .noField()
                           .size(170, 40)
                           .pad(8, 2)
                           .look(theme::sunken)})
                      .centered(),
                  answers("CancelButton", "ConfirmButton")}))

void UIBuyYesNoPopup::Init() {
    onClick(ConfirmButton, bind<&UIBuyYesNoPopup::Confirm>(this));
    onClick(CancelButton, bind<&UIBuyYesNoPopup::Close>(this));
}

void UIBuyYesNoPopup::Opened(const Arguments& asked) {
    InfoLabel->setText(asked.question);
    BuyItemId = asked.item;
    Price = asked.price;
    // Without a callback in the arguments the earlier one stays, which keeps one given by
    // SetConfirmAction before opening. One from a previous opening stays as well, so a caller that
    // passes none has to set its own.
    if (asked.buy) CB = asked.buy;
    CostLabel->setText(std::to_string(Price));
    colorPrice(*CostLabel, BuyItemId, Price);
    showItemSprite(CostIconSprite, BuyItemId);
    // Comes last because it works on the icon and the label, which must have their new content by
    // then.
    placeTogether(*CostIconSprite, *CostLabel);
}

void UIBuyYesNoPopup::Confirm() {
    Close();
    if (canPay(BuyItemId, Price)) CB();
}

}  // namespace halvard
