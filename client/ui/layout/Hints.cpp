/*
 * Puts together the parts that popups share out of smaller hints for places, captions and looks.
 * Both kinds of answer row take their confirm button from mainButton, so it keeps its height,
 * caption and look, and only x differs.
 */
#include "client/ui/layout/Hints.h"

#include "engine/ui/Grid.h"
#include "engine/ui/TemplateLayout.h"

namespace halvard::hint {
namespace {

constexpr uint32_t cancelText = 99990100, confirmText = 99990102;

Hint mainButton(const std::string& button, float x) {
    return all({put(button, x, -180), caption(button, confirmText), look(button, StandIn::MainButton)});
}

}  // namespace

Hint title(std::string label) {
    return all({put(label, 0, 205, 620, 40), font(label, 32), tint(label, titleColor)});
}
Hint cross(std::string button) {
    return all({put(button, 360, 210, 50, 50), caption(button, "X")});
}
Hint answer(std::string confirm) {
    return mainButton(confirm, 0);
}
Hint answers(std::string cancel, std::string confirm) {
    return all({put(cancel, -100, -180), caption(cancel, cancelText), mainButton(confirm, 100)});
}

// The layout is looked for when the hint runs, so the list must exist by then and hold a Layout.
Hint centred(std::string list, float x, float y) {
    return all({put(list, x, y), made<Component>([=](Component& owner) {
                    owner.object()->child(list)->inChildren<Layout>(true)->pivot = Pivot::Center;
                })});
}

Hint numberPad(float x, float y) {
    std::vector<Hint> hints = {count("AddButtonLists", 10, "Button_{0}")};
    // Places count from 0 to 11, row by row and three to a row. Place 4, the key 5, gives column 0
    // and row 1, which is (x, y + 35).
    auto key = [&](const std::string& name, const std::string& sign, int place) {
        hints.push_back(put(name, x + float(place % 3 - 1) * 100, y + 105 - float(place / 3) * 70, 90, 60));
        hints.push_back(caption(name, sign));
    };
    // The digit 0 goes to place 10, between ClearButton and AllButton in the last row.
    for (int digit = 0; digit < 10; ++digit)
        key("Button_" + std::to_string(digit), std::to_string(digit), digit ? digit - 1 : 10);
    key("ClearButton", "C", 9);
    key("AllButton", "MAX", 11);
    return all(std::move(hints));
}

Hint counter(float x, float y, float width) {
    // A width of 400 gives side 170 and field 260: the buttons reach from 140 to 200 on either
    // side of x, and the field to 130, which leaves gaps of 10.
    const float side = width / 2 - 30, field = width - 140;
    return all({in("Value", {"CurrentValueLabel"}), look("Value", StandIn::Field),
                put("Value", x, y, field, 60), put("Value/CurrentValueLabel", 0, 0, field - 10, 32),
                font("Value/CurrentValueLabel", 28), put("MinusButton", x - side, y, 60, 60),
                caption("MinusButton", "-1"), put("AddButton", x + side, y, 60, 60),
                caption("AddButton", "+1")});
}

}  // namespace halvard::hint
