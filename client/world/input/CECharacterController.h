#pragma once

// A character for previews, without a server: it plays the motions that it carries, walks and turns. Its
// component is enabled only while it walks or turns.

#include "client/world/hits/CollisionHitCallback.h"
#include "client/world/motion/TimelineMotion.h"
#include "engine/core/TextMap.h"

namespace halvard {

class Projectile;
class Template;

class CECharacterController : public CollisionHitCallback, public ICullableObject {
public:
    enum class MovementResult { ARRIVAL, STOP, STOP_BY_OBSTACLE };
    // From, to; true with a place to walk on, else with the place that it has probed.
    using CastNavigation = std::function<bool(Vec3 from, Vec3 to, Vec3& walkable, Vec3& probe)>;

    std::vector<Ref<Template>> MotionPrefabs;
    bool DetailPositionCheckEnabled = false,
         PathGuideEnabled = false;  // the first alone lets obstacles stop it
    FIELDS(CECharacterController, MotionPrefabs, DetailPositionCheckEnabled, PathGuideEnabled)

    CastNavigation DelegationToFindWalkablePosition;
    Action<MovementResult> MovementListener;
    Action<const CollisionHit&> HitListener;

    void Initialize() override;
    void OnHit(CollisionHit hit) override { HitListener(hit); }

    // Out of view it is neither drawn nor animated.
    void SetActive(bool active);
    bool IsVisible() const override { return mIsVisible; }
    void OnBecameVisible() override { SetActive(true); }
    void OnBecameInvisible() override { SetActive(false); }
    bool IsCollisionSupported() const override { return !mColliders.empty(); }
    Box NowBounds() const override { return mNowBounds; }
    void UpdateBounds() override;
    Box CalculateBounds(Vec3 size) const { return Box::around(mNowBounds.center(), size); }

    // Names ignore case.
    Ref<TimelineMotion> PlayingMotion;
    Ref<TimelineMotion> FindMotion(std::string_view name) const;
    void PlayMotion(std::string_view name);  // unless it is playing
    void StopMotion();
    bool IsMotionPlaying() const { return PlayingMotion && PlayingMotion->isPlaying(); }
    bool IsMotionPlaying(std::string_view name) const;
    void InjectTargetDataIntoMotion(std::string_view name, TimelineMotion::Objects targets,
                                    std::span<const Vec3> positions, std::span<const Vec3> directions);
    std::vector<Rec<Projectile>> GetProjectile(std::string_view name) const;

    void SetPosition(Vec3 position);
    void MovePosition(Vec3 destination, float duration, bool look);  // without a duration it jumps
    void Move(Vec3 destination, float duration) { MovePosition(destination, duration, false); }
    void MoveDirection(Vec3 direction, float speed, bool look);
    void MoveDirection(float degrees, float speed, bool look);
    void ChangeSpeed(float speed);
    void ChangeDestination(Vec3 destination, bool look);
    void StopToMove();
    void LookAt(Quat rotation);
    void LookAt(Vec3 direction);  // around the vertical only
    void LookAt(float degrees) { LookAt(fromEuler({0, degrees, 0})); }
    bool isMoving() const { return walk_.has_value(); }

    void EnableMaterialKeyword(std::string_view keyword) { setKeyword(keyword, true); }
    void DisableMaterialKeyword(std::string_view keyword) { setKeyword(keyword, false); }
    void ChangeShader(std::string_view name);

    void onFrame() override;

private:
    struct Walk {
        Vec3 direction;
        float speed;
        std::optional<Vec3> destination = {};
        double arrival = 0;
    };
    void InitializeMotion();
    void UpdateTimeToArrive();
    Vec3 FindWalkablePosition(Vec3 next) const;
    void arriveAt(Vec3 place);
    void walk();
    void setKeyword(std::string_view keyword, bool on);

    TextMap<Ref<TimelineMotion>> mMotionDic;
    bool mIsVisible = true;
    Box mNowBounds;
    std::optional<Walk> walk_;
    std::optional<Quat> mLookAt;
};

// A dummy that shows the hits of previewed motions. As an enemy it also shakes.
class PreviewHitObject : public CollisionHitCallback {
public:
    CollisionCheckScope CollisionScope = CollisionCheckScope::ENEMY;
    FIELDS(PreviewHitObject, CollisionScope)

    void OnHit(CollisionHit hit) override;
    void onStart() override { mInitialPosition = object()->position(); }

private:
    void shake(Vec3 range);

    Vec3 mInitialPosition{0};
};

}  // namespace halvard
