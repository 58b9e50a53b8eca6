/*
 * One calculator, shared by two tabs, sets how many pieces are offered and for what total price.
 * Opened fills an entry for each tab, Edit loads the chosen entry into the calculator, and Update
 * writes the calculator's value back and redraws the count, the total and the price for one.
 * Confirming checks the total against the configured minimum and hands both numbers to the
 * caller's action. Init has to run before Opened, since it connects the tabs and the calculator to
 * these methods.
 */
#include "client/ui/guild/storage/UIGuildStorageSellCalculatorPanel.h"

#include <cmath>

#include "client/data/ConfigLookups.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/services/Toasts.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UICommonCalculatorPanel.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox saleBox() {
    using namespace hint;
    constexpr uint32_t titleText = 91400210, countText = 91400211, priceText = 91400212, eachText = 91400213;
    const auto line = [](uint32_t text, const UiBox& value) {
        return row({caption(text).tint(theme::dim), value}).height(36);
    };
    const UiBox left =
        column({row({part("ItemIcon"), label("ItemNameLabel").lines(2)}).gap(12),
                tabs("ToggleTab", {countText, priceText}), line(countText, label("SellCountLabel").right()),
                line(priceText, part("CostMoneyIcon")), line(eachText, part("PerMoneyIcon"))});
    return popup(860,
                 {header(title(titleText)), row({left.gap(12), part("Calculator")}).gap(theme::wideGap)});
}

SCREEN(UIGuildStorageSellCalculatorPanel, "Popup/Guild/UIGuildStorageSellCalculatorPanel")
HINTS(UIGuildStorageSellCalculatorPanel, saleBox())

static int64_t lowestSalePrice() {
    return LowDataMgr::GetConfigValue("GuildStorageItemSellPriceDefaultCount");
}

void UIGuildStorageSellCalculatorPanel::Init() {
    IsNotOpenSleepPanel = true;
    closeSound = "UI_CloseBtn";
    ToggleTab->Init(CurrentState, bind<&UIGuildStorageSellCalculatorPanel::Edit>(this));
    Calculator->SetFunc(bind<&UIGuildStorageSellCalculatorPanel::Update>(this),
                        bind<&UIGuildStorageSellCalculatorPanel::OnEventConfirmButton>(this),
                        bind<&UIGuildStorageSellCalculatorPanel::Close>(this));
}

void UIGuildStorageSellCalculatorPanel::Opened(const Arguments& asked) {
    ItemIcon->Init(asked.good);
    ItemNameLabel->setText(ItemIcon->GetItemName());
    entries_[SellCount] = {1, asked.owned};
    entries_[SellCost] = {lowestSalePrice(), asked.highestPrice};
    ConfirmAction = asked.offer;
    ToggleTab->VisualSet(SellCost);
    // Ends on SellCost, so that CurrentState and the calculator agree with the tab marked above.
    for (const int32_t state : {SellCount, SellCost}) Edit(state);
}

void UIGuildStorageSellCalculatorPanel::Edit(int32_t state) {
    // Set before the calculator is touched, because Update stores the calculator's value under
    // CurrentState.
    CurrentState = state;
    const Entry entry = entries_[size_t(state)];
    Calculator->SetData(entry.value, 0, entry.most);
    Calculator->StartAnew();
}

void UIGuildStorageSellCalculatorPanel::Update() {
    entries_[size_t(CurrentState)].value = Calculator->GetValue();
    const int64_t count = entries_[SellCount].value, price = entries_[SellCost].value;
    const auto currency = uint32_t(LowDataMgr::GetConfigValue("GuildStorageItemSellPriceItemID"));
    // Rounded to a whole unit for display alone; the offer carries the total. A total of 200 for 3
    // pieces shows 67, and 100 for 3 shows 33. A count of 0 shows 0 instead of dividing by it.
    const double each = count ? std::nearbyint(double(price) / double(count)) : 0;
    SellCountLabel->setText(UILogic::GetCommaCount(uint64_t(count)));
    CostMoneyIcon->Init(currency, uint64_t(price));
    PerMoneyIcon->Init(currency, uint64_t(each));
}

void UIGuildStorageSellCalculatorPanel::OnEventConfirmButton() {
    constexpr uint32_t tooCheap = 10005028;
    // The minimum applies to the total and not to the price for one. A total equal to the minimum
    // passes.
    if (entries_[SellCost].value < lowestSalePrice()) return refuseWith(tooCheap);
    ConfirmAction(entries_[SellCount].value, entries_[SellCost].value);
}

}  // namespace halvard
