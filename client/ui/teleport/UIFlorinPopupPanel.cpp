/*
 * Asks a yes or no question before a paid action and shows the price above the amount the player
 * holds. Opened copies the request into Item, Price and CB; ShowMoney and Confirm work from these
 * copies, so Opened has to come first. Confirm runs CB when enough is held and otherwise tells the
 * player that it is too expensive.
 */
#include "client/ui/teleport/UIFlorinPopupPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/store/InventoryStore.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

constexpr uint32_t kTeleportTitle = 91200001, kPriceText = 91210613, kOwnedText = 91245001;

static UiBox moneyLine(uint32_t text, std::string_view sprite, std::string_view label) {
    return hint::row({hint::caption(text), hint::label(label).right(), hint::picture(sprite, 32)});
}

SCREEN(UIFlorinPopupPanel, "Popup/Popup/UIFlorinPopupPanel")
HINTS(UIFlorinPopupPanel, popup(520, {header(title(kTeleportTitle)), paragraph("InfoLabel").lines(2),
                                      well({moneyLine(kPriceText, "PriceSprite", "PriceLabel"), divider(),
                                            moneyLine(kOwnedText, "HaveMoneySprite", "HaveMoneyLabel")}),
                                      answers("CancelButton", "ConfirmButton")}))

void UIFlorinPopupPanel::Init() {
    closeSound = "UI_CloseBtn";
    IsNotOpenSleepPanel = true;
    onClick(CancelButton, bind<&UIFlorinPopupPanel::Close>(this));
    onClick(ConfirmButton, "UI_ConfirmBtn", bind<&UIFlorinPopupPanel::Confirm>(this));
    // The held amount can change while the question stands, so an item update redraws it and its
    // colour.
    onEvent<&UIFlorinPopupPanel::ShowMoney>(this, ItemDataUpdateEvent);
}

void UIFlorinPopupPanel::Opened(const Arguments& asked) {
    InfoLabel->setText(asked.info);
    Item = asked.item;
    Price = asked.price;
    CB = asked.go;
    PriceLabel->setText(Price ? UILogic::GetCommaCount(Price) : GetLocale(texts::free));
    // Price and holdings are counted in the same item, so both rows get its picture.
    for (const auto& sprite : {PriceSprite, HaveMoneySprite}) showItemSprite(sprite, Item);
    ShowMoney();
}

void UIFlorinPopupPanel::ShowMoney() {
    HaveMoneyLabel->setText(UILogic::GetCommaCount(InventoryStore::instance()->GetItemCount(Item)));
    HaveMoneyLabel->color = priceColor(Item, Price);
}

void UIFlorinPopupPanel::Confirm() {
    // Counts afresh instead of trusting the label. Holding exactly the price is enough: 500 held
    // for a price of 500 runs CB.
    if (InventoryStore::instance()->GetItemCount(Item) < Price)
        tellPlayer(texts::tooExpensive);
    else
        CB();
    // Closes after a refusal too, so the player has to ask for the teleport again.
    Close();
}

}  // namespace halvard
