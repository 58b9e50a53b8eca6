/*
 * Moves one shot from the thrower to its target and, if it is to come back, home again. Fire
 * checks the values, detaches the object and fixes the aim; step then drives the phases, from an
 * optional delay through the flight and the return to the end. Each phase starts in begin, which
 * resets the clock and the start position that the movement is computed from. Initialize has to
 * run before Fire, while the object still hangs on its parent. A hit can end the shot in the
 * middle of a step, so later steps check for that.
 */
#include "client/world/hits/Projectile.h"

#include <glm/ext/quaternion_geometric.hpp>
#include <glm/ext/quaternion_trigonometric.hpp>
#include <glm/geometric.hpp>

#include "client/base/TransformHelper.h"
#include "client/world/effects/EffectMgr.h"
#include "engine/objects/Time.h"
#include "engine/text/LowerCase.h"
#include "engine/world/Renderer.h"

namespace halvard {
namespace {

// Normalizing a zero vector would give NaN, which would spread into each position computed from
// it.
Vec3 unitOrZero(Vec3 vector) {
    return vector == Vec3(0) ? vector : glm::normalize(vector);
}

// A unit that has left is in its pool, not destroyed.
bool isInWorld(const Ref<SceneObject>& object) {
    return object && object->activeInHierarchy();
}

}  // namespace

void Projectile::Initialize(const Ref<SceneObject>& object) {
    ProjectileTransform = object;
    // Parent and local pose are read now because Fire detaches the object; Clear needs them to
    // hang it back.
    StartTransform = object->parent();
    restPosition_ = object->localPosition();
    restRotation_ = object->localRotation();
    restScale_ = object->localScale();
    // A part of the thrower has to return, whatever LifeType was set before.
    if (ResourceType == ResourceLocationType::INTERNAL) LifeType = LifeCycleType::GET_BACK;
}

void Projectile::SetTarget(const Ref<SceneObject>& target) {
    // Without a target nothing changes, so values that the caller has set stay.
    if (!target) return;
    // A receiver chosen by the caller wins over the one found from the target.
    if (!HitCallback) HitCallback = target->inParents<CollisionHitCallback>();
    AttackHitInfo.targetTM = TargetTransform = target;
    TargetPosition = target->position();
}

// Gives the first fault found, or null if the shot may fly. It changes nothing.
const char* Projectile::CheckProjectile() const {
    const bool homes = MovementType == MoveType::HOMING, aims = TargetAimType == AimType::TARGETING;
    if (!ProjectileTransform) return "Failed to fire because Projectile Object is null.";
    if (FlightTime <= 0) return "Failed to Fire because Flight Time is zero or less.";
    if (aims && !TargetTransform)
        return "To fire a projectile with the Targeting, Target Object is extremely required.";
    if (homes && !TargetTransform)
        return "To fire a projectile with the Homing, Target Object is extremely required.";
    if ((homes || !aims) && SpeedToMove <= 0) return "To fire, Speed has to be higher tnan zero.";
    if (homes && HomingRotation <= 0) return "To fire with homing, Homing Speed has to be higher tnan zero.";
    return nullptr;
}

bool Projectile::Fire() {
    if (const char* fault = CheckProjectile()) {
        Logger::ErrorFormat("[Projectile::CheckProjectile] {0}", fault);
        NowStatus = StatusType::FAIL_TO_FIRE;
        return false;
    }
    if (MovementType == MoveType::HOMING) {
        if (HomingRotation > 1) SpeedToMove = 1;
        // Homing follows an object, so aim and step must treat the shot as targeted. The check
        // above has already made sure of a target.
        TargetAimType = AimType::TARGETING;
    }
    for (Curve* curve : {&outward.HorizontalCurve, &outward.VerticalCurve, &outward.SpeedCurve})
        if (curve->keys.size() < 2) curve->keys.clear();

    SceneObject& object = *ProjectileTransform;
    // Without a parent, local and world positions are the same, which fly relies on. step also
    // takes a parent on a thrower's part as a sign that the part was taken back.
    object.setParent(nullptr);
    // Must precede aim, which measures from the StartPosition set here.
    begin(DelayToFire > 0 ? StatusType::READY_FIRE : StatusType::FLIGHTING, Time::now());
    aim();
    if (ResourceType == ResourceLocationType::INTERNAL)
        object.setEuler(object.rotation() * StartLocalRotation);
    return true;
}

void Projectile::FireAll(std::span<const Rec<Projectile>> shots) {
    for (const auto& shot : shots) shot->Fire();
}

// Leaves Direction with length 1 or zero: from the origin to (3, 0, 4) it becomes (0.6, 0, 0.8). A
// zero direction is only logged. Without a shooter, a straight shot keeps the Direction it was
// given.
void Projectile::aim() {
    if (TargetAimType == AimType::TARGETING) {
        Direction = TargetTransform->position() - StartPosition;
        ProjectileTransform->setRotation(lookRotation(Direction));
    } else if (TargetAimType == AimType::NON_TARGETING) {
        if (ShooterTransform) Direction = ShooterTransform->forward();
        if (Direction == Vec3(0))
            Logger::Warning(
                "[Projectile::CheckProjectile] Direction is zero, you need to check the direction is right "
                "or not.");
    } else {
        if (TargetPosition == Vec3(0))
            Logger::Warning(
                "[Projectile::CheckProjectile] Position to go is zero. you need to check the value of the "
                "position is right or not.");
        TargetPosition += TargetLocalPosition;
        Direction = TargetPosition - StartPosition;
    }
    Direction = unitOrZero(Direction);
}

void Projectile::begin(StatusType phase, double now) {
    NowStatus = phase;
    StartTime = LastSimulatedTime = now;
    StartPosition = ProjectileTransform->position();
}

void Projectile::step(double now) {
    if (NowStatus == StatusType::READY || isOver()) return;
    // The thrower may have taken its part back, to change or to shed it.
    if (ResourceType == ResourceLocationType::INTERNAL && ProjectileTransform &&
        ProjectileTransform->parent())
        ProjectileTransform = nullptr;
    if (!ProjectileTransform) return Clear();

    if (NowStatus == StatusType::READY_FIRE) {
        // The start position is taken anew after the delay, but Direction stays as it was aimed in
        // Fire.
        if (now >= StartTime + DelayToFire) begin(StatusType::FLIGHTING, now);
        return;
    }
    const bool isAimed = TargetAimType == AimType::TARGETING;
    // fly reads the target's position in these cases. If the target has gone, the phase ends early
    // and no hit is sent.
    if ((isAimed || isReturning()) && !isInWorld(TargetTransform)) return turnBackOrEnd(now);
    const bool hasArrived = fly(now);
    // Set after fly, which needs the previous time to get the length of this step.
    LastSimulatedTime = now;
    if (isReturning() && !isAimed) CheckCollision();
    if (!isReturning() && isAimed && hasArrived && HitCallback) NotifyHit(HitCallback, nullptr);
    // Comes after the hit, whose receiver may already have ended the shot.
    if (hasArrived) turnBackOrEnd(now);
}

// True at the end of its present phase.
bool Projectile::fly(double now) {
    const float flown = float(now - StartTime), seconds = float(now - LastSimulatedTime);
    const float length = isReturning() ? ReturnFlightTime : FlightTime;
    // With a flight of 0.8 seconds, 0.2 flown give 0.25. The end gives exactly 1, so comparing
    // with 1 works, and a return time of zero arrives at once without a division.
    const float part = flown < length ? flown / length : 1;
    const MoveType movement = isReturning() ? ReturnMovementType : MovementType;
    // Running out of time counts as arriving too, so a homing shot that never got close still hits
    // its target.
    if (movement == MoveType::HOMING) return home(seconds) || part == 1;

    Vec3 place;
    // Aims at where the target is now, so the shot arrives on time even if the target moves.
    if (isReturning() || TargetAimType == AimType::TARGETING)
        place = lerp(StartPosition, TargetTransform->position(), part);
    else if (TargetAimType == AimType::AREA_TARGETING)
        place = lerp(StartPosition, TargetPosition, part);
    else
        place = StartPosition + Direction * (flown * SpeedToMove);
    ProjectileTransform->setLocalPosition(movement == MoveType::CURVE ? place + bend(part) : place);
    if (RotationAxis != AxisType::NONE) spin(seconds);
    return part == 1;
}

Vec3 Projectile::bend(float part) const {
    const Bends& bends = isReturning() ? back : outward;
    // Facing (0, 0, 1), left is (-1, 0, 0). Direction is not aimed again for the return, so both
    // sides still refer to the way out.
    const Vec3 left(-Direction.z, 0, Direction.x), ahead(Direction.x, 0, Direction.z);
    return left * bends.HorizontalCurve.at(part) + Vec3(0, bends.VerticalCurve.at(part), 0) +
           ahead * bends.SpeedCurve.at(part);
}

bool Projectile::home(float seconds) {
    constexpr float closeEnough = 0.2f;
    SceneObject& object = *ProjectileTransform;
    const Vec3 way = TargetTransform->position() - object.position();
    const float stride = SpeedToMove * seconds;
    // The stride is added so that a fast shot does not jump past its target. At speed 7 and 0.02
    // seconds it is 0.14, so the shot arrives within 0.34.
    if (glm::length(way) <= closeEnough + stride) return true;
    object.setRotation(slerp(object.rotation(), lookRotation(way), HomingRotation));
    object.setPosition(object.position() + object.forward() * stride);
    return false;
}

void Projectile::spin(float seconds) {
    Vec3 turn(0);
    // X is 1 in the enum and 0 in the vector. NONE would give -1, so callers must exclude it. A
    // SpeedToRotate of 3.6 makes one full turn per second.
    turn[int(RotationAxis) - int(AxisType::X)] = seconds * SpeedToRotate * 100;
    ProjectileTransform->setLocalRotation(ProjectileTransform->localRotation() * fromEuler(turn));
}

void Projectile::turnBackOrEnd(double now) {
    if (isOver()) return;  // by the receiver of its hit
    if (isReturning() || LifeType == LifeCycleType::THROW_AWAY || !ProjectileTransform) return Clear();
    // The way home uses the same target field. If the old parent is gone or inactive, the next
    // step ends the shot.
    TargetTransform = StartTransform;
    begin(StatusType::RETURN_FLIGHTING, now);
}

void Projectile::CheckCollision() {
    std::vector<Ref<ICollidableObject>> receivers;
    if (NowPlayMode == PlayMode::SIMULATION_MODE)
        receivers = findAll<ICollidableObject>();
    else
        for (const auto& seen : FrustumCullingManager::Instance().VisibleObjects())
            receivers.push_back(seen.CollidableObject);

    // Measured once before the loop, as a hit may clear the shot and leave no object to measure.
    const Box bounds = GetProjectileBounds();
    for (const auto& receiver : receivers) {
        if (MaxCollidableCount > 0 && mHitObjects.size() >= MaxCollidableCount) return;
        // The list lasts for the whole flight, so a receiver that stays in contact over several
        // frames is told once.
        if (!receiver || std::ranges::find(mHitObjects, receiver) != mHitObjects.end()) continue;
        if (Ref<Collider> touched; receiver->Intersects(bounds, touched)) NotifyHit(receiver, touched);
    }
}

Box Projectile::GetProjectileBounds() const {
    if (const auto collider = ProjectileTransform->inChildren<Collider>()) return collider->worldBounds();
    const auto meshes = ProjectileTransform->allInChildren<MeshRenderer>();
    return meshes.empty() ? Box::around(ProjectileTransform->position(), Vec3(0.5f))
                          : CollisionHelper::MergeBounds(meshes);
}

void Projectile::NotifyHit(const Ref<ICollidableObject>& receiver, const Ref<Collider>& touched) {
    constexpr float farthest = 50;
    // An earlier receiver in the same pass may have cleared the shot.
    if (!ProjectileTransform) return;
    mHitObjects.push_back(receiver);
    // A copy, so that the colliders and point of one hit do not carry over to the next.
    CollisionHit hit = AttackHitInfo;
    hit.hitColliders = touched ? std::vector{touched} : receiver->Colliders();
    // Runs from the start of the present phase through the object. If several colliders are met,
    // the last one gives the point; if none is, the point stays as it was.
    const Ray way(StartPosition, ProjectileTransform->position() - StartPosition);
    for (const auto& collider : hit.hitColliders)
        if (const auto contact = collider ? collider->rayCast(way, farthest) : std::nullopt)
            hit.hitPoint = contact->point;
    receiver->OnHit(std::move(hit));
}

void Projectile::Clear() {
    // Keeps FAIL_TO_FIRE as it is.
    if (!isOver()) NowStatus = StatusType::TIME_OVER;
    // The field is emptied first, so a second call finds no object to give back. A part that
    // already has a parent is left there, as after a failed Fire, which never detached it.
    const auto object = std::exchange(ProjectileTransform, nullptr);
    if (ResourceType != ResourceLocationType::INTERNAL)
        EffectMgr::DestroyEffect(object);
    else if (object && !StartTransform)
        destroy(object);  // as the rest of the thrower was
    else if (object && !object->parent())
        TransformExtension::AttachTo(*object, StartTransform, restPosition_, restScale_, restRotation_);
}

std::string Projectile::ToString() const {
    const auto name = [](const Ref<SceneObject>& object) { return object ? object->name() : ""; };
    return formatText(
        " == Projectile == Target Aim Type:{0} Movement Type:{1} Now Status:{2} Flight Time:{3} "
        "Delay To Fire:{4} Target Transform:{5} Projectile Object:{6} Speed To Move:{7} Speed To Rotate:{8} "
        "Projectile Object Parent:{9}",
        nameOf(TargetAimType), nameOf(MovementType), nameOf(NowStatus), FlightTime, DelayToFire,
        name(TargetTransform), name(ProjectileTransform), SpeedToMove, SpeedToRotate,
        name(ProjectileTransform ? ProjectileTransform->parent() : nullptr));
}

// Ignores case and takes the first match of the walk, such as "Spine1"; null if no part matches.
Ref<SceneObject> Projectile::FindSpineTransform(SceneObject& root) {
    Ref<SceneObject> spine;
    root.eachInTree([&](SceneObject& part) {
        if (!spine && lowerCase(part.name()).find("spine") != std::string::npos) spine = &part;
    });
    return spine;
}

}  // namespace halvard
