#pragma once

// Walks a unit along its path at the speed that the server gave it. The main character does more
// (client/world/hero/HeroWalk.h).

#include <optional>
#include <vector>

#include "client/net/protocol/forward/units.h"
#include "engine/core/Math.h"
#include "engine/objects/Object.h"

namespace halvard {

class NavAgent;
class Unit;

Vec3 ConvertPositionInfoToVector3(const PositionInfo& position);
// The turn from a to b around the vertical, in degrees from 0 to 360.
float GetAngleBetweenTwoVectors(Vec3 a, Vec3 b);
float GetAngle(Vec3 from, Vec3 to);  // of the way between them in the plane of x and y, from -180 to 180

class UnitMovement {
public:
    static constexpr int walkableAreas = 0b1001;  // of the navigation mesh
    static constexpr float NavMeshSearchRange = 3;

    explicit UnitMovement(Unit& unit) : unit_(unit) {}

    Vec3 TargetPos{0};  // where it is going

    // False, and it keeps its path, if there is no ground near the place. TargetPos becomes the end of the
    // path.
    bool CalculatePath(Vec3 targetPos);
    void ClearPath();
    const std::vector<Vec3>& movePath() const { return corners_; }  // the first corner is where it began
    bool CheckPathAvailable() const { return next_ < corners_.size(); }
    bool CheckLastCorner() const { return next_ + 1 == corners_.size(); }
    bool IsAttackable() const { return mIsReachable; }  // false while it is sent where no path leads

    float GetMovementSpeed() const;  // in world units per second
    bool CheckMovmentPossible() const;
    bool CheckWalkableState() const;
    bool CheckRunableState() const;

    void SetUpdatePos(Vec3 pos);   // puts it on the ground nearest to there
    void placeOnGround(Vec3 pos);  // the same, and nothing else happens
    void enableAgent(bool on);     // without it no path is found

    // Turns smoothly, around the vertical only.
    void LookAtDirection(Vec3 direction, float speed);
    void LookAtPosition(Vec3 targetPosition, float speed);

    void turn();    // in each frame
    void update();  // in each frame in which it is usable; it catches up when it lags

    // Its two parts. False if there is no path, or if it is kept from walking. The further it has to go, the
    // faster it walks, by at most this part of its speed.
    bool walk(float mostHaste = 0);
    void stand();

private:
    void MoveAlongPath(float mostHaste);

    Unit& unit_;
    Ref<NavAgent> navAgent;
    std::vector<Vec3> corners_;
    size_t next_ = 1;
    bool mIsReachable = true;

    std::optional<Quat> mToRotation;
    float mRotationSpeed = 0;
};

}  // namespace halvard
