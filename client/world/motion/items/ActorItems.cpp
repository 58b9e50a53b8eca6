/*
 * Changes the actor's body for the length of an action: one item fades its animator into a state,
 * the other hides a part of it or all its drawing. What was hidden is remembered, so that End
 * brings back just that.
 */
#include "client/world/motion/items/ActorItems.h"

#include "client/base/Logger.h"
#include "client/base/TransformHelper.h"
#include "client/world/motion/MotionManager.h"
#include "engine/text/LowerCase.h"
#include "engine/world/Animator.h"
#include "engine/world/Renderer.h"

namespace halvard {

COMPONENT(PlayAnimator)
COMPONENT(DisableGameObjectAction)

void PlayAnimator::Trigger() {
    if (!isEnabled) return;
    animator = actor()->inChildren<Animator>();
    if (!animator)
        return Logger::ErrorFormat(
            "[CustomMsg]  [CustomMsg] [PlayAnimator::Trigger] Animator is not found({0})", actor()->name());
    const AnimatorState present = animator->state();
    // Cuts without a fade if the state is already shown, if its length is no use as a divisor, or
    // if the new name contains "run" in any case.
    const bool cuts = present.is(AnimationStateName) || present.length() <= 0 ||
                      lowerCase(AnimationStateName).find("run") != std::string::npos;
    // The fade is given as a part of the present state's length: a duration of 2 with 0.2 makes
    // 0.4 seconds, which is 0.5 of a state 0.8 long.
    animator->crossFade(AnimationStateName, cuts ? 0 : duration * TransitionDuration / present.length());
    animator->speed = mPlaybackSpeed;
}

void PlayAnimator::ChangePlaybackSpeed(float speed) {
    // Kept even without an animator, since the next Trigger applies it.
    mPlaybackSpeed = speed;
    if (animator && isEnabled) animator->speed = speed;
}

void DisableGameObjectAction::Trigger() {
    if (MotionManager::Instance().CheckPermission(actor())) hide();
}

void DisableGameObjectAction::SetTime(float elapsed) {
    elapsed >= 0 && elapsed < duration ? hide() : End();
}

void DisableGameObjectAction::hide() {
    // Undoes an earlier hide first, as SetTime may call this many times within the action.
    End();
    if (!GameObjectPath.empty())
        mTargetGameObject = TransformExtension::FindTransform(actor(), GameObjectPath);
    if (mTargetGameObject) return mTargetGameObject->setActive(false);
    // The motion lies below the actor and would stop with it, so only the drawing ends.
    for (const auto& renderer : actor()->allInChildren<Renderer>())
        if (renderer->enabled()) hidden_.emplace_back(renderer)->setEnabled(false);
}

// Both memories are emptied while they are read, so a second End changes nothing. Renderers that
// were off before hiding are not in the list and stay off.
void DisableGameObjectAction::End() {
    if (const auto part = std::exchange(mTargetGameObject, nullptr)) part->setActive(true);
    for (const auto& renderer : std::exchange(hidden_, {}))
        if (renderer) renderer->setEnabled(true);
}

}  // namespace halvard
