#include "client/ui/teleport/UIFlorinPopupPanel.h"

#include "client/data/Locale.h"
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
}

void UIFlorinPopupPanel::Opened(const Arguments& asked) {
    InfoLabel->setText(asked.info);
    Price = asked.price;
    CB = asked.go;
    TotalCnt = InventoryStore::instance()->GetItemCount(asked.item);

    PriceLabel->setText(Price ? UILogic::GetCommaCount(Price) : GetLocale(texts::free));
    HaveMoneyLabel->setText(UILogic::GetCommaCount(TotalCnt));
    HaveMoneyLabel->color = priceColor(asked.item, Price, TotalCnt);
    for (const auto& sprite : {PriceSprite, HaveMoneySprite}) showItemSprite(sprite, asked.item);
}

void UIFlorinPopupPanel::Confirm() {
    if (TotalCnt < Price)
        tellPlayer(texts::tooExpensive);
    else
        CB();
    Close();
}

}  // namespace halvard
