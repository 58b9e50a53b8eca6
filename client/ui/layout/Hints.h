#pragma once

// Hints for the parts that many popups have, so that all look alike.

#include "client/ui/layout/UILocale.h"

namespace halvard::hint {

Hint title(std::string label);
Hint cross(std::string button);  // at the top right
// At the bottom: "Confirm" alone, or "Cancel" and "Confirm".
Hint answer(std::string confirm);
Hint answers(std::string cancel, std::string confirm);

// A list, grid or table whose rows gather around a point.
Hint centred(std::string list, float x, float y);

// The list AddButtonLists as the keys "Button_0" to "Button_9", with ClearButton and AllButton, around a
// point.
Hint numberPad(float x, float y);
// CurrentValueLabel between MinusButton and AddButton.
Hint counter(float x, float y, float width);

}  // namespace halvard::hint
