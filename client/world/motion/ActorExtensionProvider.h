#pragma once

// What the items of a motion know of one attack: its actor, outcome, targets and area.

#include <vector>

#include "client/world/hits/CollisionHit.h"
#include "client/world/motion/MotionColliderManager.h"

namespace halvard {

class CollisionHitCallback;

class ActorExtensionProvider {
public:
    // Hits go to the receivers named for this play, or to all that the area touches.
    enum class TargetingMode { TARGETING, NON_TARGETTING };

    TargetingMode TargetingType = TargetingMode::TARGETING;
    HitIntensityType HitIntensity = HitIntensityType::NORMAL;
    CollisionHit::AttackType attackType = CollisionHit::AttackType::BLOW;
    CollisionShapeSettings ShapeSettings;
    bool IsGuideEnable = false;  // the area shows on the ground
    Color GuideColor{1, 0, 0};
    FIELDS(ActorExtensionProvider, TargetingType, HitIntensity, attackType, ShapeSettings, IsGuideEnable,
           GuideColor)

    Ref<SceneObject> Actor;
    Ref<Object> Attacker;
    bool isCritical = false, isMiss = false;
    uint32_t mid = 0, Payload = 0;  // these three as in CollisionHit
    int32_t primitivePayload = 0;
    std::vector<Ref<SceneObject>> Targets;
    std::vector<Ref<CollisionHitCallback>> hitCallbacks;

    // Borrowed for a play, if it has an area. It lies where the actor began, and a hit item switches it on.
    Ref<MeshCollider> MotionCollider;

    void ReadyToPlay();
    void ReadyToStop();
    void ChangeGuideColor(Color color);
    CollisionHit GetCollisionHit(const HitEffectSettings& effect) const;
    Ref<SceneObject> firstTarget() const { return Targets.empty() ? nullptr : Targets.front(); }

private:
    Ref<Mesh> CollisionMesh;
};
NAMES(ActorExtensionProvider::TargetingMode, TARGETING, NON_TARGETTING)

}  // namespace halvard
