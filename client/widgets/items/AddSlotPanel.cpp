/*
 * Runs a popup in which the player sets a number of slots and pays for them. Opened stores the
 * offer; the number buttons then go through Step, which keeps the number within the limits and has
 * CntUpdate redraw it with its price. Buy compares the purse with Cost, hands the number to CB and
 * closes. Nothing is deducted here.
 */
#include "client/widgets/items/AddSlotPanel.h"

#include "client/game/store/InventoryStore.h"
#include "client/services/Toasts.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Routine.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

constexpr uint32_t kMoreSlotsText = 91210612, kSlotCostText = 91210613, kBuySlotsText = 91210614;

SCREEN(AddSlotPanel, "Popup/AddSlotPanel")
HINTS(AddSlotPanel,
      popup(540, {header(title(kMoreSlotsText), "CloseButton2"), paragraph("InfoLabel").lines(2), counter(),
                  footer({smallButton("MinButton", "MIN"), smallButton("Add10Button", "+10"),
                          smallButton("Add100Button", "+100"), smallButton("MaxButton", "MAX")}),
                  well({row({caption(kSlotCostText), part("MoneyIcon")})}),
                  footer({button("CloseButton", texts::cancel), mainButton("BuyButton", kBuySlotsText)})}))

void AddSlotPanel::Init() {
    closeSound = "UI_CloseBtn";
    IsNotOpenSleepPanel = true;
    const auto steps = [this](int64_t by) { return bind(this, [=, this] { Step(by); }); };
    onClick(AddButton, "UI_ZoomIn", steps(1));
    onClick(MinusButton, "UI_ZoomOut", steps(-1));
    onClick(Add10Button, "UI_Max", steps(10));
    onClick(Add100Button, "UI_Max", steps(100));
    // At least one step down, so that a press at the minimum still runs into the limit and gets
    // its message: with a minimum of 1 the step from 5 is -4, and from 1 it is -1 instead of 0.
    onClick(MinButton, "Item_Drop_ETC",
            bind(this, [this] { Step(std::min<int64_t>(entry_.MinCount - entry_.Value, -1)); }));
    onClick(MaxButton, "UI_Max",
            bind(this, [this] { Step(std::max<int64_t>(entry_.MaxCount - entry_.Value, 1)); }));
    StepWhileHeld(AddButton, 1);
    StepWhileHeld(MinusButton, -1);
    onClick(BuyButton, "UI_ConfirmBtn", bind<&AddSlotPanel::Buy>(this));
    for (const auto& button : {CloseButton, CloseButton2}) onClick(button, bind<&AddSlotPanel::Close>(this));
}

void AddSlotPanel::Opened(const Arguments& asked) {
    constexpr uint32_t soldOutText = 10002817;
    InfoLabel->setText(asked.info);
    CostItemId = asked.item;
    CostCnt = asked.price;
    entry_.MaxCount = asked.onSale;
    CB = asked.buy;
    MaxItemCnt = asked.purse;
    // The number is left over from the last opening, so it is set again to fit the new MaxCount.
    entry_.set(entry_.Value);
    if (entry_.MaxCount > 0) return CntUpdate();
    Close();
    refuseWith(soldOutText);
}

void AddSlotPanel::Step(int64_t by) {
    constexpr uint32_t noFewerText = 19000544;
    const int64_t wanted = entry_.plus(by);
    entry_.set(wanted);
    if (entry_.Value != wanted) refuseWith(by > 0 ? texts::isMaximum : noFewerText);
    CntUpdate();
}

void AddSlotPanel::StepWhileHeld(const Ref<SceneObject>& button, int64_t by) {
    onPress(button, bind(this, [this, by](Ref<SceneObject>, bool isDown) {
                // Press and release both end the running repeat, and the two buttons share its
                // name, so they cannot repeat side by side.
                stop("Repeat");
                if (isDown) start("Repeat", Repeat(by));
            }));
}

Routine AddSlotPanel::Repeat(int64_t by) {
    // Has no end of its own and runs until it is stopped. Held for 0.75 seconds, it steps three
    // times, at about 0.5, 0.6 and 0.7.
    for (co_await seconds(0.5f);; co_await seconds(0.1f)) Step(by);
}

void AddSlotPanel::CntUpdate() {
    CurrentValueLabel->setText(formatText("{0:N0}", entry_.Value));
    MoneyIcon->Init(CostItemId, Cost(), UIMoneyIcon::PivotType::Right, UIMoneyIcon::MoneyMark::Unit, true,
                    MaxItemCnt);
}

void AddSlotPanel::Buy() {
    // kHeldAmount means that the amount is looked up in the inventory at the moment of buying;
    // another value is the amount itself.
    const uint64_t held =
        MaxItemCnt == kHeldAmount ? InventoryStore::instance()->GetItemCount(CostItemId) : MaxItemCnt;
    if (held < Cost()) return refuseWith(texts::tooExpensive);
    CB(uint32_t(entry_.Value));
    Close();
}

}  // namespace halvard
