#pragma once

// Shows the hits on the unit of its object: a monster flinches, and the effect and sound play.

#include "client/world/hits/CollisionHitCallback.h"

namespace halvard {

class Unit;

class EnemyHitProcessor : public CollisionHitCallback {
public:
    CollisionCheckScope CollisionScope = CollisionCheckScope::ENEMY;
    FIELDS(EnemyHitProcessor, CollisionScope)

    void Initialize() override;
    void OnHit(CollisionHit hit) override;

private:
    Ref<SceneObject> pointAt(HitEffectLocation location) const;

    Ref<Unit> mTargetUnit;
};

}  // namespace halvard
