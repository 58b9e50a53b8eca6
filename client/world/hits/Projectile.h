#pragma once

// One shot. It owns its object from Initialize on: at the end an effect goes to the pool, and a part of the
// thrower back to where it hung.

#include "client/world/hits/CollisionHitCallback.h"
#include "client/world/hits/Flight.h"

namespace halvard {

class Projectile : public Flight {
public:
    enum class StatusType { READY, READY_FIRE, FLIGHTING, TIME_OVER, FAIL_TO_FIRE, RETURN_FLIGHTING };
    enum class PlayMode { RUNTIME_MODE, SIMULATION_MODE };  // the second also touches what is not in view
    enum class LifeCycleType { THROW_AWAY, GET_BACK };

    explicit Projectile(const Flight& flight = {}) : Flight(flight) {}

    StatusType NowStatus = StatusType::READY;
    PlayMode NowPlayMode = PlayMode::RUNTIME_MODE;
    LifeCycleType LifeType = LifeCycleType::THROW_AWAY;
    Ref<SceneObject> ProjectileTransform, TargetTransform;
    Vec3 TargetPosition{0};
    Ref<SceneObject> ShooterTransform;  // without a target it flies where this one faces

    // A shot at an object hits that when it arrives. Others touch, on their way back, each receiver once.
    Ref<CollisionHitCallback> HitCallback;
    size_t MaxCollidableCount = 0;  // 0 for any number
    CollisionHit AttackHitInfo;

    void Initialize(const Ref<SceneObject>& object);  // as it hangs on the thrower
    void SetTarget(const Ref<SceneObject>& target);
    bool Fire();  // false, with the reason in the log, if its values do not allow it
    static void FireAll(std::span<const Rec<Projectile>> shots);

    void step(double now);
    bool isOver() const {
        return NowStatus == StatusType::TIME_OVER || NowStatus == StatusType::FAIL_TO_FIRE;
    }
    void Clear();  // ends it, and gives its object back
    std::string ToString() const;

    static Ref<SceneObject> FindSpineTransform(SceneObject& root);

private:
    const char* CheckProjectile() const;
    void aim();
    void begin(StatusType phase, double now);
    bool fly(double now);
    Vec3 bend(float part) const;
    bool home(float seconds);
    void spin(float seconds);
    void turnBackOrEnd(double now);
    void CheckCollision();
    Box GetProjectileBounds() const;
    void NotifyHit(const Ref<ICollidableObject>& receiver, const Ref<Collider>& touched);
    bool isReturning() const { return NowStatus == StatusType::RETURN_FLIGHTING; }

    double StartTime = 0, LastSimulatedTime = 0;  // the first of its present phase, as the next
    Vec3 StartPosition{0};

    Ref<SceneObject> StartTransform;  // on which it hung, and how
    Vec3 restPosition_{0}, restScale_{1};
    Quat restRotation_ = noRotation;
    std::vector<Ref<ICollidableObject>> mHitObjects;
};
NAMES(Projectile::StatusType, READY, READY_FIRE, FLIGHTING, TIME_OVER, FAIL_TO_FIRE, RETURN_FLIGHTING)

}  // namespace halvard
