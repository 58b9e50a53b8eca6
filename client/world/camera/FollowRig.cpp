/*
 * Keeps a camera rig behind a moving target. Callers change the wanted Distance, Rotation and
 * Tilt; onLateFrame limits distance and tilt, eases them into eased_, lets walls shorten the
 * result and then places the object. The followed point is eased separately in
 * mCurrentFollowPosition, so the camera trails a moving target a little. Scenery in the way is
 * handed to mTransparentMaker, whose looks are closed and reopened on a timer. Without a target
 * the rig stands still.
 */
#include "client/world/camera/FollowRig.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "client/assets/ObjectPoolManager.h"
#include "client/world/scenery/SceneryTags.h"
#include "engine/audio/Audio.h"
#include "engine/objects/Time.h"
#include "engine/world/Collider.h"
#include "engine/world/Environment.h"

namespace halvard {
namespace {

// The parts of the remaining way that are covered per second.
constexpr float tiltEasing = 4, followEasing = 9.5f, turnEasing = 20;

float lerpAngle(float from, float to, float factor) {
    return lerp(from, from + std::remainder(to - from, 360.f), factor);
}

}  // namespace

COMPONENT(FollowRig)

void FollowRig::onWake() {
    // The next user of a pooled prop must not get it faded.
    ObjectPoolManager::Instance().ObjectDestroyedCallback.push_back(
        bind(this, [this](const Ref<SceneObject>& prop) {
            // Obstacles are kept by the object that holds the collider, which may be a child of
            // the prop, so the whole tree is searched.
            prop->eachInTree([this](SceneObject& part) { mTransparentMaker.TryToRestore(&part); });
        }));
}

void FollowRig::onStart() {
    _initialLookAt = LookAt;
    initial_ = eased_ = {Distance, Rotation, Tilt};
}

void FollowRig::Follow(const Ref<SceneObject>& target, bool snap) {
    // Listeners still find the old target through FollowTarget() here. This also fires when the
    // same target is followed again.
    if (_followTarget) OnEndFollow(_followTarget);
    _followTarget = target;
    if (!target) return;
    if (auto listener = object()->inChildren<AudioListener>(true)) listener->ear = target;
    if (snap) LookAt = target->position();
    OnBeginFollow(target);
}

void FollowRig::JumpTo(Vec3 position, bool snap) {
    EndFollow();
    LookAt = position;
    if (!snap) return;
    // Must include the offset, because UpdateCamera eases this value towards
    // GetFollowTargetPosition, which has it too.
    mCurrentFollowPosition = position + LookAtOffset;
    object()->setEuler({eased_.tilt, eased_.rotation, 0});
}

Vec3 FollowRig::GetFollowTargetPosition() const {
    return _followTarget ? _followTarget->position() + LookAtOffset : Vec3(0);
}

void FollowRig::ResetToInitialValues(bool includePosition, bool snap) {
    if (includePosition) LookAt = _initialLookAt;
    Distance = initial_.distance;
    Rotation = initial_.rotation;
    Tilt = initial_.tilt;
    if (snap) eased_ = initial_;
}

void FollowRig::SetDistance(bool save, float distance) {
    // At 16, SetDistance(true, 8) keeps 16 and sets 8. A further SetDistance(true, 6) is ignored,
    // so the saved 16 is not lost; SetDistance(false) brings it back and empties the store.
    if (save && !SaveDistance) SaveDistance = std::exchange(Distance, distance);
    if (!save && SaveDistance) Distance = *std::exchange(SaveDistance, std::nullopt);
}

float FollowRig::GetHeightAt(float x, float z) const {
    if (GetTerrainHeight) return GetTerrainHeight(x, z);
    if (!TerrainHeightViaPhysics) return 0;
    const float height = MaxBounds.y - MinBounds.y + 1;
    const auto hit = rayCast(Ray({x, height, z}, {0, -1, 0}), height, TerrainPhysicsLayerMask);
    return hit ? hit->point.y : 0;
}

void FollowRig::onFrame() {
    if (ShowDebugCameraTarget == _lastDebugCamera || !_targetRenderer) return;
    _targetRenderer->setEnabled(_lastDebugCamera = ShowDebugCameraTarget);
}

void FollowRig::onLateFrame() {
    constexpr float MinShadowDistance = 25, MaxShadowDistance = 55;
    if (!_followTarget) return;
    LookAt = _followTarget->position();
    // Should the limits ever cross, the minimum wins.
    Tilt = std::max(MinTilt, std::min(Tilt, MaxTilt));
    Distance = std::max(MinDistance, std::min(Distance, MaxDistance));
    // Equal limits would divide by zero. With limits of 5 and 16, a distance of 10.5 gives 0.5 and
    // so a shadow distance of 40.
    const float zoomedIn =
        MaxDistance > MinDistance ? (MaxDistance - Distance) / (MaxDistance - MinDistance) : 0;
    quality().shadowDistance = lerp(MaxShadowDistance, MinShadowDistance, zoomedIn);

    if (FollowBehind) {
        const Vec3 back = -_followTarget->forward();
        // The clamp keeps a rounding error from making acos return NaN. A target that faces +x has
        // back.x = -1 and back.z = 0, so the angle is 90 and the turn -90 + 180 = 90, plus the
        // offset.
        const float angle = glm::degrees(std::acos(std::clamp(back.z, -1.f, 1.f)));
        Rotation = FollowRotationOffset + (back.x > 0 ? angle : -angle) + 180;
    }
    // The turn is taken over whole; the slerp in UpdateCamera smooths it.
    eased_ = {lerp(eased_.distance, Distance, Time::smoothFrame() * ZoomDampening), Rotation,
              lerpAngle(eased_.tilt, Tilt, Time::smoothFrame() * tiltEasing)};
    // Has to run between the easing and UpdateCamera, since it shortens the eased distance for
    // this frame. Once the wall is gone, the camera eases out again from there.
    if (TargetVisbilityViaPhysics) keepTargetInSight();
    UpdateCamera();
}

void FollowRig::keepTargetInSight() {
    constexpr float wallGap = 0.1f;
    // Points from the followed point back to where the camera was placed last.
    const Ray sight(GetFollowTargetPosition() + Vec3(0, 1, 0), object()->position() - mCurrentFollowPosition);
    for (const Hit& hit : sphereCastAll(sight, CameraRadius, Distance))
        if (hit.collider->object()->tag == NAVI_WALL_TAG && hit.collider->object() != _followTarget)
            eased_.distance = std::min(eased_.distance, hit.distance - wallGap);

    fadeWhatHidesTarget();
    fSphereCastTime += Time::frame();
    // Fading starts at once, but coming back waits for this timer.
    if (fSphereCastTime <= fSphereCastMaximumTime) return;
    fSphereCastTime = 0;
    // This order matters: PostLookup restores what the past interval did not name, then PreLookup
    // clears the marks for the next. The other way round, each interval would restore everything.
    mTransparentMaker.PostLookup();
    mTransparentMaker.PreLookup();
}

void FollowRig::fadeWhatHidesTarget() {
    constexpr float partRadius = 0.35f;
    for (const float height : {0.4f, 1.1f, 1.8f}) {  // legs, chest and head
        const Vec3 part = _followTarget->position() + Vec3(0, height, 0), way = object()->position() - part;
        for (const Hit& hit : sphereCastAll({part, way}, partRadius, glm::length(way))) {
            const Ref<SceneObject> obstacle = hit.collider->object();
            const std::string& tag = obstacle->tag;
            if (tag == NAVI_PROP_TAG || tag == TREE_TAG || tag == DECO_TAG)
                mTransparentMaker.TryToMakeTransparent(obstacle);
        }
    }
}

void FollowRig::UpdateCamera() {
    constexpr float mMinDistance = 1.95f;
    const Quat rotation = slerp(object()->rotation(), fromEuler({eased_.tilt, eased_.rotation, 0}),
                                Time::smoothFrame() * turnEasing);
    mCurrentFollowPosition =
        lerp(mCurrentFollowPosition, GetFollowTargetPosition(), Time::smoothFrame() * followEasing);
    // Set before the position, which is measured along the new forward direction. However near a
    // wall is, the camera stays at least 1.95 from the followed point.
    object()->setRotation(rotation);
    object()->setPosition(mCurrentFollowPosition -
                          object()->forward() * std::max(eased_.distance, mMinDistance));
}

}  // namespace halvard
