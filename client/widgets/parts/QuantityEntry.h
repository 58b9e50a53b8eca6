#pragma once

// A number that the player enters with buttons, always between two limits.

#include <algorithm>
#include <limits>

#include "client/widgets/frame/Buttons.h"

namespace halvard {

struct QuantityEntry {
    int64_t Value = 0, MinCount = 0, MaxCount = 999;
    bool StartsAnew = false;  // the next digit takes the place of the value

    // The upper limit counts more, should they cross.
    void set(int64_t next) {
        Value = next > MaxCount ? MaxCount : std::max(next, MinCount);
        StartsAnew = false;
    }

    // What a button asks for; beyond the range of the type, a limit.
    int64_t plus(int64_t step) const {
        int64_t sum = 0;
        return __builtin_add_overflow(Value, step, &sum) ? (step > 0 ? MaxCount : MinCount) : sum;
    }
    int64_t withDigit(int64_t digit) const {
        if (StartsAnew) return digit;
        constexpr int64_t longest = std::numeric_limits<int64_t>::max() / 10 - 1;
        if (Value < 0) return Value < -longest ? MinCount : Value * 10 - digit;
        return Value > longest ? MaxCount : Value * 10 + digit;
    }

    // Leads the buttons that its owners have in common to their DataUpdate. Digit buttons tell their digit by
    // their name: "Button_7".
    template <class Owner>
    void bindButtons(Owner* owner) const {
        auto enters = [owner](auto next) { return bind(owner, [=] { owner->DataUpdate(next()); }); };
        onClick(owner->MinusButton, "UI_ZoomOut", enters([this] { return plus(-1); }));
        onClick(owner->AddButton, "UI_ZoomIn", enters([this] { return plus(1); }));
        onClick(owner->AllButton, "UI_Max", enters([this] { return MaxCount; }));
        onClick(owner->ClearButton, "Item_Drop_ETC", enters([this] { return MinCount; }));
        for (const auto& button : owner->AddButtonLists)
            onClick(button, "UI_Max",
                    enters([this, digit = button->name().back() - '0'] { return withDigit(digit); }));
    }
};

}  // namespace halvard
