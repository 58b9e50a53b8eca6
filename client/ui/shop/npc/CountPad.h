#pragma once

// Asks how many, over the rest of a screen:
//
//     part("Pad")                                                   // among the hints
//     Pad->Ask(3, 10, bind(this, [this](int64_t count) { ... }));   // 3 now, 10 at most

#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class UICommonCalculatorPanel;

class CountPad : public Component {
public:
    Ref<SceneObject> Cover;
    Ref<UICommonCalculatorPanel> Calculator;
    FIELDS(CountPad, Cover, Calculator)

    void Ask(uint64_t count, uint64_t most, Action<uint64_t> confirmed);
};

}  // namespace halvard
