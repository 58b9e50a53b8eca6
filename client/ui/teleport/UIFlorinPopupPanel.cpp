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

void UIFlorinPopupPanel::LateInit() {
    constexpr uint32_t freeText = 10000201;
    UIBasePanel::LateInit();
    if (parameters.empty()) return;
    InfoLabel->setText(at(parameters, 0).get<std::string>());
    const auto item = at(parameters, 1).get<uint32_t>();
    Price = at(parameters, 2).get<uint64_t>();
    CB = at(parameters, 3).get<Action<>>();
    TotalCnt = InventoryStore::instance()->GetItemCount(item);

    PriceLabel->setText(Price ? UILogic::GetCommaCount(Price) : GetLocale(freeText));
    HaveMoneyLabel->setText(UILogic::GetCommaCount(TotalCnt));
    HaveMoneyLabel->color = priceColor(item, Price, TotalCnt);
    for (const auto& sprite : {PriceSprite, HaveMoneySprite}) showItemSprite(sprite, item);
}

void UIFlorinPopupPanel::Confirm() {
    constexpr uint32_t notEnoughText = 19000569;
    if (TotalCnt < Price)
        tellPlayer(notEnoughText);
    else
        CB();
    Close();
}

}  // namespace halvard
