/*
 * Runs fades, stepped moves and scalings, and the replay of an object's tweens. A new fade or step
 * stops the one before it through its handle, then sets the end value at once on an inactive
 * object or starts a motion towards it. Fades run on their own component, steps on the shared
 * EaseHost.
 */
#include "client/widgets/tweens/UIEase.h"

#include "client/base/Singletons.h"

namespace halvard {

struct EaseHost : Immortal<EaseHost> {};  // of motions that outlast their object's activity

COMPONENT(UIEaseAlpha)
COMPONENT(UIEasePosition)
COMPONENT(UIEaseScale)
COMPONENT(UISimpleTween)

void UIEaseAlpha::onEnable() {
    if (IsEnableStart) TweenAlpha(true);
}

void UIEaseAlpha::TweenAlpha(bool isActive) {
    auto visual = object()->inChildren<Visual>(true);
    if (!visual) return;
    stop(tweener_);
    // Both ends are fixed values, not the present alpha: with the defaults, fading out runs from 1
    // to 0 even if a fade in had only come to 0.4.
    const float from = GetTweenValue(!isActive), to = GetTweenValue(isActive);
    if (!object()->activeInHierarchy()) return visual->setAlpha(to);
    const float duration = GetTweenDuration(isActive);
    tweener_ = tween(this, {.duration = duration, .delay = Delay, .curve = tweenCurve, .style = PlayStyle},
                     [=](float part) { visual->setAlpha(from + (to - from) * part); });
}

void UIEaseSteps::onEnable() {
    if (IsEnableStart) play(0);
}

void UIEaseSteps::play(size_t step) {
    if (step >= TweenInfos.size()) return;
    const TweenInfo& info = TweenInfos[step];
    // With a value of 100 and an Origin of 0, isFrom runs from 100 to 0; without it, the motion
    // runs from the present place to 100.
    const Vec3 from = info.isFrom ? info.value : value(), to = info.isFrom ? Origin : info.value;
    EaseHost& host = *EaseHost::instance();
    host.stop(tweener_);
    if (!object()->activeInHierarchy()) return setValue(to);
    // The host can outlive this component, so the motion holds a Ref and checks it before each
    // write.
    tweener_ = tween(&host, {.duration = info.duration, .delay = Delay, .curve = TweenCurve},
                     [=, self = Ref<UIEaseSteps>(this)](float part) {
                         if (self) self->setValue(from + (to - from) * part);
                     });
}

void UISimpleTween::onEnable() {
    if (!std::exchange(shownBefore_, true)) return;
    SceneObject& target = TargetObject ? *TargetObject : *object();
    // The search covers the whole tree; without IsChild, just the tweens on the target itself are
    // replayed.
    for (const auto& tween : target.allInChildren<Tween>(true))
        if (IsChild || tween->object() == &target) {
            tween->rewind();
            tween->play();
        }
}

}  // namespace halvard
