#pragma once

// A number that the player enters with buttons, always between two limits.

#include "client/ui/Buttons.h"
#include "engine/ui/Label.h"

namespace halvard {

class QuantityEntry {
public:
    int64_t MinCount = 0, MaxCount = 999;

    int64_t value() const { return value_; }
    void DataUpdate(int64_t next) {
        value_ = next > MaxCount ? MaxCount : std::max(next, MinCount);
        label_->setText(std::to_string(value_));
        onChange_();
    }

    // Binds the buttons that the panels have in common. Digit buttons tell their digit by their name:
    // "Button_7".
    template <class Panel>
    void Init(Panel& panel, Action<> onChange = {}) {
        label_ = panel.CurrentValueLabel;
        onChange_ = std::move(onChange);
        onClick(panel.MinusButton, "UI_ZoomOut", bind(&panel, [this] { DataUpdate(value_ - 1); }));
        onClick(panel.AddButton, "UI_ZoomIn", bind(&panel, [this] { DataUpdate(value_ + 1); }));
        onClick(panel.AllButton, "UI_Max", bind(&panel, [this] { DataUpdate(MaxCount); }));
        onClick(panel.ClearButton, "Item_Drop_ETC", bind(&panel, [this] { DataUpdate(MinCount); }));
        for (const auto& button : panel.AddButtonLists) {
            const int64_t digit = button->name().back() - '0';
            onClick(button, "UI_Max", bind(&panel, [this, digit] { append(digit); }));
        }
    }

private:
    void append(int64_t digit) { DataUpdate(value_ > MaxCount / 10 ? MaxCount : value_ * 10 + digit); }

    int64_t value_ = 0;
    Ref<Label> label_;
    Action<> onChange_;
};

}  // namespace halvard
