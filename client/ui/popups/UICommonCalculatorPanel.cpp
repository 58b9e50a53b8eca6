/*
 * A number pad whose value and limits live in entry_. The keys handled here work out a new value
 * from GetValue and hand it to DataUpdate, and the owner follows along through the callbacks given
 * to SetFunc.
 */
#include "client/ui/popups/UICommonCalculatorPanel.h"

#include "client/ui/UILocale.h"

namespace halvard {

SCREEN(UICommonCalculatorPanel, "Popup/Common/UICommonCalculatorPanel")
HINTS(UICommonCalculatorPanel, count("AddButtonLists", 10, "Button_{0}"), caption("MinusButton", "-1"),
      caption("AddButton", "+1"), caption("AddButton10", "+10"), caption("AddButton100", "+100"),
      caption("AddButton1000", "+1000"), caption("AllButton", "MAX"), caption("ClearButton", "C"),
      caption("BackSpaceButton", "<"), caption("ConfirmButton", 99990102), caption("CloseButton", 99990100),
      digits("Button_{0}"))

void UICommonCalculatorPanel::onWake() {
    // The lambda looks UpdateAction up when it runs, so SetFunc can set or replace it after this
    // binding.
    entry_.Init(*this, bind(this, [this] { UpdateAction(); }));
    const std::pair<Ref<SceneObject>, int> steps[] = {
        {AddButton10, 10}, {AddButton100, 100}, {AddButton1000, 1000}};
    // Each handler needs its own copy of step, as the array is gone when the button is pressed.
    // From 7, the +100 key asks for 107.
    for (const auto& [button, step] : steps)
        onClick(button, "UI_Max", bind(this, [this, step = step] { entry_.DataUpdate(GetValue() + step); }));
    // Integer division drops the last digit: 123 becomes 12, and 5 becomes 0.
    onClick(BackSpaceButton, "Item_Drop_ETC", bind(this, [this] { entry_.DataUpdate(GetValue() / 10); }));
    if (ConfirmButton)
        onClick(ConfirmButton, eUISoundCommon::Confirm, bind(this, [this] { ConfirmCallBack(); }));
    if (CloseButton) onClick(CloseButton, eUISoundCommon::Close, bind(this, [this] { CancelCallBack(); }));
}

void UICommonCalculatorPanel::SetFunc(Action<> update, Action<> confirm, Action<> cancel) {
    UpdateAction = std::move(update);
    ConfirmCallBack = std::move(confirm);
    CancelCallBack = std::move(cancel);
}

void UICommonCalculatorPanel::SetData(int64_t value, int64_t min, int64_t max) {
    // The limits go in before the value, so that DataUpdate works with the new ones.
    entry_.MinCount = min;
    entry_.MaxCount = max;
    entry_.DataUpdate(value);
}

}  // namespace halvard
