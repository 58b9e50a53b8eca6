/*
 * Asks before a teleport and shows its price, with a confirm button that depends on whether the
 * price is held. Opened stores the price and the action, then showWhetherHeld picks one of two
 * buttons that share a place: one runs the action, the other names the missing item. Item updates
 * make that choice again while the popup is open. Both buttons close the popup.
 */
#include "client/ui/teleport/UITeleportCostPopup.h"

#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/world/hero/Hindrances.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

constexpr uint32_t stayText = 10000002, teleportText = 91200001;

SCREEN(UITeleportCostPopup, "Popup/Popup/UITeleportCostPopup")
HINTS(UITeleportCostPopup,
      popup(560, {header(title("Titlelabel")), paragraph("InfoLabel").lines(2),
                  well({row({space(), picture("IconSprite", 40), label("CostLabel").width(120), space()})}),
                  footer({button("CancelButton", stayText),
                          stack({mainButton("ConfirmButton", teleportText),
                                 button("ConfirmButton_Impossible", teleportText).hidden()})})}))

void UITeleportCostPopup::Init() {
    onClick(CancelButton, "UI_CloseBtn", bind<&UITeleportCostPopup::Close>(this));
    onClick(ConfirmButton, "UI_ConfirmBtn", bind<&UITeleportCostPopup::confirm>(this));
    onClick(ConfirmButton_Impossible, "UI_ConfirmBtn", bind<&UITeleportCostPopup::tellWhatIsMissing>(this));
    onEvent<&UITeleportCostPopup::showWhetherHeld>(this, ItemDataUpdateEvent);
}

void UITeleportCostPopup::Opened(const Arguments& asked) {
    // Leaves before anything is stored or drawn when the character may not move now.
    if (!UILogic::isActionPossibleCheck_Move(true, true)) return Close();
    Titlelabel->setText(asked.title);
    InfoLabel->setText(asked.question);
    price_ = {asked.item, asked.price};
    CB = asked.go;
    PopupType = asked.type;

    // An item without table data sets no icon; the price is still shown.
    if (const auto item = LowDataMgr::GetItemInfo(price_.item)) UIMgr::SetSprite(IconSprite, item->Icon);
    CostLabel->setText(price_.count ? UILogic::GetCommaCount(price_.count) : GetLocale(texts::free));
    // Comes after price_ is set, because it decides by it.
    showWhetherHeld();
}

void UITeleportCostPopup::showWhetherHeld() {
    // Exactly one of the two buttons is active. The confirm method has no check of its own, since
    // its button shows only while the price is held.
    const bool canPay = price_.isHeld();
    CostLabel->color = canPay ? Color{} : Color{1, 0, 0};
    ConfirmButton->setActive(canPay);
    ConfirmButton_Impossible->setActive(!canPay);
}

void UITeleportCostPopup::confirm() {
    // Runs the action while the popup is still open; closing comes after it.
    CB();
    Close();
}

void UITeleportCostPopup::tellWhatIsMissing() {
    constexpr uint32_t youNeedText = 19000410;
    if (const auto item = LowDataMgr::GetItemInfo(price_.item))
        refuseWith(youNeedText, GetLocale(item->ItemName));
    Close();
}

}  // namespace halvard
