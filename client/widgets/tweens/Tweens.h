#pragma once

// Starts the motions that a template holds. What is absent is passed over.

#include <optional>
#include <vector>

#include "engine/objects/SceneObject.h"

namespace halvard {

class ParticleSystem;
class Tween;

namespace UILogic {

using Tweens = std::vector<Ref<Tween>>;

// Back to their start; with isActive they play from there.
void ActiveTweeners(const Tweens& tweens, bool isActive);
void ActiveTweeners(const Tweens& tweens, float duration, bool isActive);
// Without isActive they stay where they are; with a new duration they go on from there.
void ActiveAnimationTweeners(const Tweens& tweens, bool isActive);
void ActiveAnimationTweeners(const Tweens& tweens, float duration, bool isActive);
void OnTweenEnable(const Tweens& tweens, bool enable);

// These show the object, and act on all tweens on and below it.
void SetTweenerActive(const Ref<SceneObject>& object, bool isActive);
void SetTweenersFactor(const Ref<SceneObject>& object, float factor);

// The eases of UIEase.h: it fades in or out, and moves and scales by this step.
void ActiveUITweeners(const Ref<SceneObject>& object, size_t step, bool isActive);

void EnableParticleEffectList(const std::vector<Ref<ParticleSystem>>& effects);

}  // namespace UILogic
}  // namespace halvard
