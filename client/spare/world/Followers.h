#pragma once

// Small components with which a scene makes things follow others.

#include "engine/objects/SceneObject.h"

namespace halvard {

class FollowRig;

// Makes the rig of the main camera follow an object, and another one when that changes.
class FollowHelper : public Component {
public:
    Ref<SceneObject> FollowTarget;
    bool Snap = true;
    FIELDS(FollowHelper, FollowTarget, Snap)

    void onStart() override;
    void onFrame() override;

private:
    Ref<FollowRig> rig_;
    Ref<SceneObject> followed_;
};

// Stays straight above or below its target.
struct FollowXZ : Component {
    Ref<SceneObject> target;
    FIELDS(FollowXZ, target)

    void MatchTargetsXZPosition();
    void onFrame() override { MatchTargetsXZPosition(); }
};

}  // namespace halvard
