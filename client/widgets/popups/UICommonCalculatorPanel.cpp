/*
 * Runs a number keypad that sits inside another screen. The value and its limits live in entry_;
 * the side keys and SetData go through DataUpdate, which stores the number, shows it and then
 * tells the owner. An update function set after SetData therefore misses the first value.
 */
#include "client/widgets/popups/UICommonCalculatorPanel.h"

#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox sideKeys() {
    using namespace hint;
    const auto key = [](const UiBox& box) { return box.size(96, 58); };
    // This key shows an icon in place of a caption, so it is put together by hand.
    const UiBox back = stack("BackSpaceButton", {icon("Icon", "icon_backspace", 34)});
    return column({key(back.look(theme::plainFace).touchable()), key(button("AddButton10", "+10")),
                   key(button("AddButton100", "+100")), key(button("AddButton1000", "+1000"))});
}

SCREEN(UICommonCalculatorPanel, "Popup/Common/UICommonCalculatorPanel")
HINTS(UICommonCalculatorPanel,
      window({counter(), row({numberPad(), sideKeys()}), answers("CloseButton", "ConfirmButton")}).width(432))

void UICommonCalculatorPanel::onWake() {
    entry_.bindButtons(this);
    const std::pair<Ref<SceneObject>, int> steps[] = {
        {AddButton10, 10}, {AddButton100, 100}, {AddButton1000, 1000}};
    // The step is copied into its handler, since the array is gone by the time of a click.
    for (const auto& [button, step] : steps)
        onClick(button, "UI_Max", bind(this, [this, step = step] { DataUpdate(entry_.plus(step)); }));
    // Integer division drops the last digit: 125 becomes 12, then 1, then 0.
    onClick(BackSpaceButton, "Item_Drop_ETC", bind(this, [this] { DataUpdate(GetValue() / 10); }));
    // The handlers read the callbacks at the click, so SetFunc may come after waking.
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
    // The limits come first because DataUpdate applies them to the value.
    entry_.MinCount = min;
    entry_.MaxCount = max;
    DataUpdate(value);
}

void UICommonCalculatorPanel::DataUpdate(int64_t next) {
    entry_.set(next);
    // Shows the stored value, which the limits may have made different from next.
    CurrentValueLabel->setText(std::to_string(entry_.Value));
    UpdateAction();
}

}  // namespace halvard
