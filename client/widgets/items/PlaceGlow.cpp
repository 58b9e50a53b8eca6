/*
 * Keeps a pulsing gold frame on a place while its slot holds a thing with a table row. The frame's
 * own active state serves as the memory of whether the place was filled, so it starts hidden.
 */
#include "client/widgets/items/PlaceGlow.h"

#include "client/widgets/items/InvenObject.h"
#include "client/widgets/items/SlotGlow.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Tween.h"

namespace halvard {

static UiBox pulsingFrame() {
    const auto pulse = [](TweenAlpha& alpha) {
        alpha.from = 1, alpha.to = 0.45f, alpha.duration = 1.1f, alpha.style = TweenStyle::BackAndForth;
    };
    return hint::stack({hint::stack("BorderLine")
                            .look(theme::whiteFrame)
                            .tint(theme::gold)
                            .over(-2)
                            .with<TweenAlpha>(pulse)
                            .hidden()});
}

COMPONENT(PlaceGlow)
HINTS(PlaceGlow, pulsingFrame())

void PlaceGlow::Show(const InvenObject& slot) {
    constexpr int depth = 460;
    const bool isFilled = slot.lowMainObject.hasRow();
    // Only a change between empty and filled goes on. Repeated calls, or one thing replacing
    // another, do not set off the glow again.
    if (isFilled == BorderLine->activeSelf()) return;
    BorderLine->setActive(isFilled);
    if (isFilled) glowOn(slot.object(), depth);
}

}  // namespace halvard
