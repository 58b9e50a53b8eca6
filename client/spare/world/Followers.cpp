/*
 * Hands a changed target on to the main camera's rig, and can place an object at another's x and
 * z.
 */
#include "client/spare/world/Followers.h"

#include "client/world/camera/FollowRig.h"
#include "engine/world/Camera.h"

namespace halvard {

COMPONENT(FollowHelper)
COMPONENT(FollowXZ)

void FollowHelper::onStart() {
    if (auto camera = mainCamera()) rig_ = camera->object()->inParents<FollowRig>();
}

void FollowHelper::onFrame() {
    // Recording the target in followed_ keeps Follow from being called again in each frame.
    if (rig_ && FollowTarget != followed_) rig_->Follow(followed_ = FollowTarget, Snap);
}

void FollowXZ::MatchTargetsXZPosition() {
    if (target) object()->setPosition({target->position().x, object()->position().y, target->position().z});
}

}  // namespace halvard
