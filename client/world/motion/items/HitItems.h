#pragma once

// The moments at which an attack is seen to land.

#include "client/world/hits/CollisionHit.h"
#include "client/world/motion/items/EffectEvents.h"

namespace halvard {

class ICollidableObject;
class SkinnedMeshRenderer;

// Hits the receivers of this play, or all that the motion's area touches.
class HitEvent : public BaseEffectActionEvent {
public:
    TransformOffsetSetting TransformSetting;  // of the effect on a named receiver
    HitEffectSettings HitEffect;
    FIELDS(HitEvent, TransformSetting, HitEffect)

    void Trigger() override;

private:
    void ProcessTargeting();
    void ProcessNonTargeting();
};

// For a while, hits once each that is in the motion's area and near the actor.
class HitAction : public TimelineAction {
public:
    HitEffectSettings HitEffect;
    FIELDS(HitAction, HitEffect)

    void Trigger() override;
    void UpdateTime(float elapsed) override;
    void End() override { mHitObjects.clear(); }

private:
    std::vector<Ref<SkinnedMeshRenderer>> skins_;  // of the actor
    std::vector<Ref<ICollidableObject>> mHitObjects;
};

// The same two, as the authoring of motions names them.
struct SimulateHitEvent : HitEvent {
    FIELDS(SimulateHitEvent)
    std::string_view AssetName() const { return HitEffect.MainAssetName(); }
};
struct SimulateHitAction : HitAction {
    FIELDS(SimulateHitAction)
    std::string_view AssetName() const { return HitEffect.MainAssetName(); }
};

}  // namespace halvard
