/*
 * Puts a question with an amount of gold to the player and passes the answer to the caller's
 * callbacks. The texts, cost and callbacks arrive in one call after the panel is open, and that
 * call also wires the buttons. Each button runs its callback first and then closes the panel.
 */
#include "client/ui/popups/UICommonGoldSellPanel.h"

#include "client/ui/frame/Buttons.h"
#include "client/ui/items/UIGoldIMoneyItem.h"
#include "client/ui/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(UICommonGoldSellPanel, "Popup/Common/UICommonGoldSellPanel")
HINTS(UICommonGoldSellPanel, popup(640, {row({space(), closeButton("CloseButton")}),
                                         paragraph("ContentsLabel"), part("GoldItem").look(theme::sunken),
                                         footer({button("CancelButton"), mainButton("ConfirmButton")})}))

void UICommonGoldSellPanel::OnGoldBuyShowPopup(uint64_t cost, const std::string& contents,
                                               const std::string& confirmText, const std::string& cancelText,
                                               Action<> confirm, Action<> cancelled) {
    ContentsLabel->setText(contents);
    GoldItem->SetData(int64_t(cost));
    ConfirmButton->inChildren<Label>(true)->setText(confirmText);
    CancelButton->inChildren<Label>(true)->setText(cancelText);
    // Wraps a callback so that Close follows it. The callback is captured by copy, because the
    // parameters are gone by the time of a click.
    auto answer = [this](Action<> callback) {
        return bind(this, [this, callback] {
            callback();
            Close();
        });
    };
    onClick(ConfirmButton, "UI_Shop_Sell", answer(confirm));
    onClick(CancelButton, eUISoundCommon::Close, answer(cancelled));
    // Closing from the corner counts as a refusal, so it runs the same callback as CancelButton.
    onClick(CloseButton, eUISoundCommon::Close, answer(cancelled));
}

}  // namespace halvard
