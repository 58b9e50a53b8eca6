#include "client/ui/death/UIRecoverPopup.h"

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
    const UiBox confirm = stack({mainButton("ConfirmButton", theme::confirmText),
                                 button("ConfirmButton_Impossible", theme::confirmText)});
    return popup(600, {header(title("Titlelabel")), paragraph("InfoLabel"),
                       row({price.look(theme::sunken)}).centered(),
                       footer({button("CancelButton", theme::cancelText), confirm})});
}

SCREEN(UIRecoverPopup, "Popup/Recover/UIRecoverPopup")
HINTS(UIRecoverPopup, questionBoxes())

void UIRecoverPopup::Init() {
    constexpr uint32_t tooPoorText = 19000569;
    onClick(CancelButton, "UI_CloseBtn", bind<&UIRecoverPopup::Close>(this));
    onClick(ConfirmButton, "UI_ConfirmBtn", bind(this, [this] {
                Close();
                CB();
            }));
    onClick(ConfirmButton_Impossible, "UI_ConfirmBtn", bind(this, [this] {
                Close();
                refuseWith(tooPoorText);
            }));
}

void UIRecoverPopup::Opened(const Arguments& asked) {
    constexpr uint32_t freeText = 10000201;
    Titlelabel->setText(asked.title);
    InfoLabel->setText(asked.info);
    const Price price{asked.item, asked.price};
    CB = asked.buy;
    showItemSprite(IconSprite, price.item);
    CostLabel->setText(price.count ? UILogic::GetCommaCount(price.count) : GetLocale(freeText));
    CostLabel->color = priceColor(price.item, price.count);
    ConfirmButton->setActive(price.isHeld());
    ConfirmButton_Impossible->setActive(!price.isHeld());
}

}  // namespace halvard
