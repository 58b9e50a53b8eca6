/*
 * Shows a price in coins and leaves the question, its buttons and their actions to Ask of the base
 * class.
 */
#include "client/spare/widgets/UICommonGoldSellPanel.h"

#include "client/spare/widgets/UIGoldIMoneyItem.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(UICommonGoldSellPanel, "Popup/Common/UICommonGoldSellPanel")
HINTS(UICommonGoldSellPanel, popup(640, {row({space(), closeButton("CloseButton")}),
                                         paragraph("ContentsLabel"), part("GoldItem").look(theme::sunken),
                                         footer({button("CancelButton"), mainButton("ConfirmButton")})}))

void UICommonGoldSellPanel::OnGoldBuyShowPopup(uint64_t cost, const std::string& contents,
                                               const std::string& confirmText, const std::string& cancelText,
                                               Action<> confirm, Action<> cancelled) {
    // The item takes signed amounts and shows 0 copper for anything below 1, so a cost of 0 still
    // shows a coin.
    GoldItem->SetData(int64_t(cost));
    Ask(contents, confirmText, cancelText, confirm, cancelled);
}

}  // namespace halvard
