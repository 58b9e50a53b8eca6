/*
 * Frames a filled place in pulsing gold and flashes once when it becomes filled. The active state
 * of BorderLine serves as the memory of what was shown last, so repeated calls with the same value
 * leave the running animations alone.
 */
#include "client/ui/enchant/PlaceGlow.h"

#include "client/ui/layout/Hints.h"
#include "client/ui/widgets/Tweens.h"
#include "engine/ui/Tween.h"

namespace halvard {

static UiBox glowingFrame() {
    using namespace hint;
    const auto fading = [](float to, float seconds, TweenStyle style) {
        return [=](TweenAlpha& alpha) {
            alpha.from = 1, alpha.to = to, alpha.duration = seconds, alpha.style = style;
        };
    };
    return stack({stack("BorderLine")
                      .look(theme::whiteFrame)
                      .tint(theme::gold)
                      .over(-2)
                      .with<TweenAlpha>(fading(0.45f, 1.1f, TweenStyle::BackAndForth))
                      .hidden(),
                  stack("Flash")
                      .look(theme::whitePlate)
                      .tint(theme::gold)
                      .over()
                      .with<TweenAlpha>(fading(0, 0.5f, TweenStyle::Once))
                      .hidden()});
}

COMPONENT(PlaceGlow)
HINTS(PlaceGlow, glowingFrame())

void PlaceGlow::Show(bool isFilled) {
    if (isFilled == BorderLine->activeSelf()) return;
    BorderLine->setActive(isFilled);
    // Switched off first, so that a flash left from the last filling can start anew. When the
    // place is emptied it simply stays off.
    Flash->setActive(false);
    if (isFilled) UILogic::SetTweenerActive(Flash, true);
}

}  // namespace halvard
