/*
 * Starts, rewinds and adjusts the tweens, eases and particle effects of a template. Functions that
 * take a list work on its present entries. SetTweenerActive and SetTweenersFactor take an object
 * instead, switch it on and collect its tweens through shownTweensOf, while ActiveUITweeners looks
 * for eases on the object itself and does not show it.
 */
#include "client/widgets/tweens/Tweens.h"

#include "client/widgets/tweens/UIEase.h"
#include "engine/world/Particles.h"

namespace halvard {

template <class T>
static void eachPresent(const std::vector<Ref<T>>& components, auto act) {
    for (const auto& component : components)
        if (component) act(*component);
}

static UILogic::Tweens shownTweensOf(const Ref<SceneObject>& object) {
    // An empty list lets the callers run through without a check of their own.
    if (!object) return {};
    // Happens whatever the caller wants of the tweens: SetTweenerActive with false still shows the
    // object, with its tweens rewound and not started.
    object->setActive(true);
    return object->allInChildren<Tween>();
}

void UILogic::ActiveTweeners(const Tweens& tweens, bool isActive) {
    eachPresent(tweens, [&](Tween& tween) {
        tween.rewind();
        if (isActive) tween.play();
    });
}

void UILogic::ActiveTweeners(const Tweens& tweens, float duration, bool isActive) {
    // Set on all of them before the first one starts, so that none sets off with its old duration.
    eachPresent(tweens, [&](Tween& tween) { tween.duration = duration; });
    ActiveTweeners(tweens, isActive);
}

void UILogic::ActiveAnimationTweeners(const Tweens& tweens, bool isActive) {
    if (isActive) ActiveTweeners(tweens, true);
}

void UILogic::ActiveAnimationTweeners(const Tweens& tweens, float duration, bool isActive) {
    eachPresent(tweens, [&](Tween& tween) {
        // The duration changes even without isActive, unlike in the overload above, which then
        // touches nothing.
        tween.duration = duration;
        if (isActive) tween.play();
    });
}

void UILogic::OnTweenEnable(const Tweens& tweens, bool enable) {
    eachPresent(tweens, [&](Tween& tween) { tween.setEnabled(enable); });
}

void UILogic::SetTweenerActive(const Ref<SceneObject>& object, bool isActive) {
    ActiveTweeners(shownTweensOf(object), isActive);
}

void UILogic::SetTweenersFactor(const Ref<SceneObject>& object, float factor) {
    for (const auto& tween : shownTweensOf(object)) tween->setFactor(factor);
}

void UILogic::ActiveUITweeners(const Ref<SceneObject>& object, size_t step, bool isActive) {
    if (!object) return;
    if (auto fade = object->get<UIEaseAlpha>()) fade->TweenAlpha(isActive);
    // The step counts for moving and scaling, isActive for the fade alone. A step beyond an ease's
    // list does nothing there.
    if (auto move = object->get<UIEasePosition>()) move->TweenPosition(step);
    if (auto scaling = object->get<UIEaseScale>()) scaling->TweenScale(step);
}

void UILogic::EnableParticleEffectList(const std::vector<Ref<ParticleSystem>>& effects) {
    eachPresent(effects, [](ParticleSystem& effect) { effect.play(); });
}

}  // namespace halvard
