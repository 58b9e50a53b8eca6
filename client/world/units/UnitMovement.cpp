/*
 * Moves and turns a unit along corners found on the navigation mesh. CalculatePath fills corners_,
 * and update() walks towards corners_[next_] until MoveAlongPath has passed the last one and
 * clears the path. Directions only set mToRotation; turn() brings the unit round to it bit by bit.
 * The unit's state decides between walking and running, in speed as well as in animation.
 */
#include "client/world/units/UnitMovement.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "client/base/Logger.h"
#include "client/world/skills/BuffController.h"
#include "client/world/units/Unit.h"
#include "engine/world/Navigation.h"

namespace halvard {

Vec3 ConvertPositionInfoToVector3(const PositionInfo& position) {
    return {*position.x, *position.y, *position.z};
}

// The result runs from 0 to 360 degrees, and the sign of the normal's y tells the side. From
// (0,0,1) to (1,0,0) it is 90, the other way round 270. The vectors need not be of unit length.
float GetAngleBetweenTwoVectors(Vec3 a, Vec3 b) {
    const Vec3 normal = glm::cross(a, b);
    const float angle = glm::degrees(std::atan2(glm::length(normal), glm::dot(a, b)));
    return normal.y < 0 ? 360 - angle : angle;
}

float GetAngle(Vec3 from, Vec3 to) {
    return glm::degrees(std::atan2(to.y - from.y, to.x - from.x));
}

bool UnitMovement::CalculatePath(Vec3 targetPos) {
    // One sum is enough to test all three coordinates, since a single NaN or infinity makes it not
    // finite.
    if (!navAgent || !navAgent->enabled() || !std::isfinite(targetPos.x + targetPos.y + targetPos.z))
        return false;
    static std::vector<Vec3> found;  // keeps the room of the path before
    if (navAgent->path(targetPos, found)) {
        corners_.swap(found);
        // Corner 0 is where the path starts, so the first one to walk to is 1.
        next_ = 1;
        TargetPos = corners_.back();
        return mIsReachable = true;
    }
    // Without a path, ground near the target becomes TargetPos and the old corners are dropped.
    // Without such ground the old corners stay, and for the main character mIsReachable does too.
    const auto ground = nearestGround(targetPos, NavMeshSearchRange);
    if (!ground) {
        if (unit_.IsMain) return false;  // players may point anywhere
        Logger::ErrorFormat(
            "[Unit::CalculatePath] There is no Target Position on NavMesh(Server:({0}, {1}, {2}), {3})",
            targetPos.x, targetPos.y, targetPos.z, unit_.object()->name());
        return mIsReachable = false;
    }
    TargetPos = *ground;
    ClearPath();
    Logger::ErrorFormat("[Unit::CalculatePath] Failed to calculate Path(({0}, {1}, {2}), {3})", TargetPos.x,
                        TargetPos.y, TargetPos.z, unit_.object()->name());
    return mIsReachable = false;
}

void UnitMovement::ClearPath() {
    corners_.clear();
    next_ = 1;
}

float UnitMovement::GetMovementSpeed() const {
    // The speeds are held in hundredths: 350 gives 3.5.
    return (CheckWalkableState() ? *unit_.MyUnitInfo->WalkSpeed : *unit_.MyUnitInfo->MoveSpeed) / 100;
}

bool UnitMovement::CheckMovmentPossible() const {
    return !unit_.buffController || unit_.buffController->PossibleMove();
}

bool UnitMovement::CheckWalkableState() const {
    const UnitState state = unit_.CurrentState();
    return state == UnitState::Wander || (state == UnitState::Idle && unit_.isEnemy());
}

bool UnitMovement::CheckRunableState() const {
    const UnitState state = unit_.CurrentState();
    return state == UnitState::Move || state == UnitState::MoveToAttack || state == UnitState::MoveToSkill;
}

void UnitMovement::SetUpdatePos(Vec3 pos) {
    placeOnGround(pos);
    // A unit still on a path keeps that path's target; otherwise the target is where it now
    // stands.
    if (!CheckPathAvailable()) TargetPos = unit_.position();
    enableAgent(true);
    // Asking for the present state enters Idle anew or repeats an attack, and changes nothing in
    // other states.
    unit_.ChangeState(unit_.CurrentState());
}

void UnitMovement::placeOnGround(Vec3 pos) {
    constexpr float farthest = 100;
    if (!std::isfinite(pos.x + pos.y + pos.z)) return;
    // If there is no ground within reach, the position is used as given.
    unit_.object()->setPosition(
        unit_.isHolything() ? pos : nearestGround(pos, farthest, walkableAreas).value_or(pos));
}

void UnitMovement::enableAgent(bool on) {
    if (on && !navAgent && !unit_.isHolything()) navAgent = unit_.object()->getOrAdd<NavAgent>();
    if (navAgent) navAgent->setEnabled(on);
}

void UnitMovement::LookAtDirection(Vec3 direction, float speed) {
    direction.y = 0;
    // Written this way round, the test turns away NaN as well as a direction of no length.
    if (!(glm::dot(direction, direction) > 0)) return;
    mToRotation = lookRotation(direction);
    mRotationSpeed = speed;
}

void UnitMovement::LookAtPosition(Vec3 targetPosition, float speed) {
    LookAtDirection(targetPosition - unit_.position(), speed);
}

void UnitMovement::turn() {
    if (!mToRotation) return;
    const Quat now = unit_.object()->rotation();
    if (nearlyEqual(now, *mToRotation))
        mToRotation.reset();
    else
        unit_.object()->setRotation(slerp(now, *mToRotation, Time::smoothFrame() * mRotationSpeed));
}

void UnitMovement::update() {
    constexpr float mostHaste = 0.3f;
    if (!walk(mostHaste)) stand();
}

void UnitMovement::stand() {
    const eAnimName playing = unit_.animation.CurrentAni();
    // An enemy that has used up its path outside Idle keeps its running animation, so it does not
    // drop into a stance between two paths.
    const bool awaitsNextPath =
        unit_.isEnemy() && corners_.empty() && unit_.CurrentState() != UnitState::Idle;
    if (playing == eAnimName::Walk || (playing == eAnimName::Run && !awaitsNextPath))
        unit_.animation.PlayAnim(eAnimName::BattleIdle);
}

bool UnitMovement::walk(float mostHaste) {
    if (!CheckPathAvailable() || !CheckMovmentPossible()) return false;
    MoveAlongPath(mostHaste);
    const UnitState state = unit_.CurrentState();
    if (CheckWalkableState()) {
        if (unit_.animation.CurrentAni() != eAnimName::Walk) unit_.animation.PlayAnim(eAnimName::Walk);
    } else if (state != UnitState::Attack && state != UnitState::Skill) {
        unit_.animation.PlayRunMotion();
        unit_.sounds.UpdateGroundSound();
    }
    return true;
}

void UnitMovement::MoveAlongPath(float mostHaste) {
    constexpr float turnSpeed = 10, hastePerUnit = 0.05f;
    const Vec3 here = unit_.position(), offset = corners_[next_] - here;
    const float remaining = glm::length(offset);
    // Far corners are approached faster: 4 units away adds 0.2 to the speed factor, 10 would add
    // 0.5 but is held to mostHaste, and below 1 nothing is added.
    const float haste = remaining < 1 ? 0 : std::min(remaining * hastePerUnit, mostHaste);
    const float step = GetMovementSpeed() * (1 + haste) * Time::smoothFrame();

    Vec3 goal = moveTowards(here, corners_[next_], step);
    // Only the height is taken from the ground, so the unit stays on the line of its path. The
    // second moveTowards then keeps the move, climb included, within one step.
    if (const auto ground = nearestGround(goal, std::min(remaining, NavMeshSearchRange))) goal.y = ground->y;
    unit_.object()->setPosition(moveTowards(here, goal, step));

    // The last corner counts as reached within one step, the others within two. With a step of
    // 0.1, a corner in between is passed from 0.2 away, and the unit heads for the next.
    if (remaining > (CheckLastCorner() ? step : 2 * step)) return LookAtDirection(offset, turnSpeed);
    if (++next_ == corners_.size()) ClearPath();
}

}  // namespace halvard
