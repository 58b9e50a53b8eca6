#pragma once

// Captions that templates give their labels.

#include "engine/ui/DefaultTemplate.h"

namespace halvard {

// Shows a text of the tables on the label of its object.
struct UILocale : Component {
    uint32_t LocaleTID = 0;
    FIELDS(UILocale, LocaleTID)

    void onWake() override;
};
// The same, as some templates spell it.
struct UISimpleLocale : Component {
    uint32_t LocaleTid = 0;
    FIELDS(UISimpleLocale, LocaleTid)

    void onWake() override;
};

namespace hint {

// The path leads to a label, or to what has a child "Label": caption("ConfirmButton", 99990102).
Hint caption(std::string path, uint32_t localeTid);
Hint caption(std::string path, std::string text);  // for signs that are the same in all languages

}  // namespace hint
}  // namespace halvard
