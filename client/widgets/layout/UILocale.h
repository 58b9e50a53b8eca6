#pragma once

// Captions that templates give their labels.

#include "engine/objects/Component.h"

namespace halvard {

// Shows a text of the tables on the label of its object, or as the placeholder of its input field.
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

void showCaptionsAnew();  // all of them, after a change of language

}  // namespace halvard
