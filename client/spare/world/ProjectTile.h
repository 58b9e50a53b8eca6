#pragma once

// Two simple movers that effects may carry in place of a Projectile.

#include <string>

#include "engine/objects/SceneObject.h"

namespace halvard {

class Unit;

// Flies a shot that the server has announced to a place, at the height of its target, and stays there.
class ProjectTile : public Component {
public:
    uint32_t Puid = 0;
    bool isCri = false, isMiss = false;

    // Without a row its object is hidden.
    void Init(uint32_t puid, uint32_t tid, const Ref<Unit>& caster, Vec3 targetPos, uint32_t targetSuid,
              float moveSpeed, bool critical, bool miss);

    void onFrame() override;

private:
    Ref<Unit> Caster;
    Vec3 TargetPos{0};
    uint32_t TargetSuid = 0;
    float MoveSpeed = 0;
};

// Flies to an object, leaves a packaged effect and is gone.
class ProjectileTest : public Component {
public:
    float Speed = 0, HitOffsetY = 0;
    std::string HitEffectName;
    Ref<SceneObject> HitEffectPoint, Target;
    FIELDS(ProjectileTest, Speed, HitOffsetY, HitEffectName, HitEffectPoint, Target)

    void onStart() override;
    void onFrame() override;
};

}  // namespace halvard
