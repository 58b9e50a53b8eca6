/*
 * Fills one cell per currency with what a sale pays, then leaves the texts and both callbacks to
 * Ask, with the currency list from LowDataMgr, not the amounts map, deciding which cells show and
 * in what order.
 */
#include "client/widgets/popups/UITwoMoneyPanel.h"

#include "client/data/ItemLookups.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(UITwoMoneyPanel, "Popup/Common/UITwoMoneyPanel")
HINTS(
    UITwoMoneyPanel,
    popup(
        560,
        {closeButton("CloseButton").at(Pivot::TopRight, 12), paragraph("ContentsLabel"),
         well({grid("MoneyGrid", 2, times(4, part("Money_{0}").as("BuyItemUIInfoList"))).gap(12).centered()}),
         footer({button("CancelButton"), mainButton("ConfirmButton")})}))

void UITwoMoneyPanel::OnGoldBuyShowPopup(const std::map<uint32_t, uint64_t>& amounts,
                                         const std::string& contents, const std::string& confirmText,
                                         const std::string& cancelText, Action<> confirm,
                                         Action<> cancelled) {
    const auto currencies = LowDataMgr::GetCachingSellPriceItemTids();
    for (size_t i = 0; i < BuyItemUIInfoList.size(); ++i) {
        const auto& entry = BuyItemUIInfoList[i];
        // With three currencies and four cells, cells 0 to 2 show and cell 3 is switched off. A
        // currency beyond the last cell gets no place.
        entry->object()->setActive(i < currencies.size());
        if (i >= currencies.size()) continue;
        const auto amount = amounts.find(currencies[i]);
        // A currency without an entry in amounts keeps its cell and shows 0.
        entry->SetInit(currencies[i], amount == amounts.end() ? 0 : amount->second);
    }
    MoneyGrid->reposition();
    Ask(contents, confirmText, cancelText, confirm, cancelled);
}

}  // namespace halvard
