/*
 * Moves a preview character frame by frame and lets a dummy show the hits it takes. Motions are
 * cloned from prefabs into a dictionary under their lower-case names, and playing, target data and
 * projectiles all look them up there. A timed move or a turn is stored in walk_ or mLookAt and
 * enables the component; onFrame then carries it out and disables the component once both are
 * empty. Steps of a walk pass through FindWalkablePosition, and MovementListener hears of
 * arrivals, stops and obstacles. Initialize has to come first, since it gathers the renderers and
 * motions that the rest works on.
 */
#include "client/world/input/CECharacterController.h"

#include <glm/geometric.hpp>

#include "client/base/TransformHelper.h"
#include "client/world/effects/EffectHelpers.h"
#include "client/world/effects/RenderingUtils.h"
#include "client/world/motion/items/ProjectileLauncher.h"
#include "engine/audio/Audio.h"
#include "engine/content/Template.h"
#include "engine/objects/Time.h"
#include "engine/text/LowerCase.h"
#include "engine/world/Animator.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

namespace halvard {

COMPONENT(CECharacterController)
COMPONENT(PreviewHitObject)

void CECharacterController::Initialize() {
    mColliders = object()->allInChildren<Collider>();
    const auto meshes = object()->allInChildren<MeshRenderer>();
    for (const auto& mesh : meshes) mesh->probes = mesh->receivesShadows = false;
    mRenderers.assign(meshes.begin(), meshes.end());
    // A repeated call gathers colliders and renderers afresh but keeps the motions already cloned.
    if (mMotionDic.empty()) InitializeMotion();
}

void CECharacterController::InitializeMotion() {
    for (const auto& old : object()->allInChildren<TimelineMotion>(true))
        if (old) destroyNow(old->object());
    for (const auto& prefab : MotionPrefabs) {
        const auto motion = prefab ? clone(prefab->root())->get<TimelineMotion>() : nullptr;
        if (!motion) {
            Logger::ErrorFormat(
                "[CustomMsg] [CECharacterController::InitializeMotion] Motion Prefab is null({0})",
                object()->name());
            continue;
        }
        // IsMotionPlaying compares this object's name with the name asked for, so the clone has to
        // carry the name of its prefab.
        motion->object()->setName(prefab->root()->name());
        TransformHelper::Attach(object(), motion->object());
        motion->SetActor(object());
        // Prefabs whose names differ only in case share one key, and the later one takes the
        // entry.
        mMotionDic[lowerCase(prefab->root()->name())] = motion;
    }
}

void CECharacterController::SetActive(bool active) {
    mIsVisible = active;
    if (const auto animator = object()->get<Animator>()) animator->setEnabled(active);
    RenderingUtils::SetActiveRenderers(mRenderers, active);
    // An Inactive motion is left alone, so coming into view does not start one that was not under
    // way.
    if (!PlayingMotion || PlayingMotion->State() == TimelineMotion::CutMotionState::Inactive) return;
    active ? PlayingMotion->Play() : PlayingMotion->Pause();
}

void CECharacterController::UpdateBounds() {
    // Without renderers the last box stays as it was.
    if (!mRenderers.empty()) mNowBounds = CollisionHelper::MergeBounds(mRenderers);
}

Ref<TimelineMotion> CECharacterController::FindMotion(std::string_view name) const {
    if (const auto found = mMotionDic.find(lowerCase(name)); found != mMotionDic.end()) return found->second;
    Logger::ErrorFormat(
        "[CustomMsg]  [CECharacterController::FindMotion] The motion is not found(object:{0} Motion:{1})",
        object()->name(), name);
    return nullptr;
}

// An unknown name ends the current motion too, since FindMotion gives null and null becomes
// PlayingMotion. Out of view the motion is chosen but not played.
void CECharacterController::PlayMotion(std::string_view name) {
    const auto motion = FindMotion(name);
    if (motion != PlayingMotion) StopMotion();
    PlayingMotion = motion;
    if (motion && mIsVisible) motion->Play();
}

void CECharacterController::StopMotion() {
    if (PlayingMotion) PlayingMotion->Stop();
}

bool CECharacterController::IsMotionPlaying(std::string_view name) const {
    return IsMotionPlaying() && equalIgnoringCase(PlayingMotion->object()->name(), name);
}

void CECharacterController::InjectTargetDataIntoMotion(std::string_view name, TimelineMotion::Objects targets,
                                                       std::span<const Vec3> positions,
                                                       std::span<const Vec3> directions) {
    if (name.empty()) return;
    if (const auto motion = FindMotion(name)) return motion->SetTarget(targets, positions, directions);
    Logger::ErrorFormat("[CustomMsg] [CECharacter::InjectTargetDataIntoMotion] The motion is not found({0})",
                        name);
}

std::vector<Rec<Projectile>> CECharacterController::GetProjectile(std::string_view name) const {
    const auto motion = FindMotion(name);
    return motion ? ProjectileLauncher::ConvertToProjectile(motion->GetProjectiles())
                  : std::vector<Rec<Projectile>>();
}

void CECharacterController::SetPosition(Vec3 position) {
    // NaN in one coordinate makes the whole sum NaN, so a single test covers all three.
    if (!std::isnan(position.x + position.y + position.z)) object()->setPosition(position);
}

void CECharacterController::MovePosition(Vec3 destination, float duration, bool look) {
    const Vec3 way = destination - object()->position();
    if (nearlyEqual(way, Vec3(0))) return;
    if (look) LookAt(way);
    // The jump is checked for walkable ground as a step would be, and it reports ARRIVAL before
    // this call returns.
    if (duration <= 0) return arriveAt(FindWalkablePosition(destination));
    // A way of 6 in 2 seconds gives a speed of 3. The direction keeps the full length of the way,
    // as walk() cuts each step down to the stride.
    walk_ = Walk{way, glm::length(way) / duration, destination, Time::now() + duration};
    setEnabled(true);
}

void CECharacterController::MoveDirection(Vec3 direction, float speed, bool look) {
    // Without a destination there is no arrival: the walk goes on until it is stopped or replaced.
    walk_ = Walk{direction, speed};
    if (look) LookAt(direction);
    setEnabled(true);
}

void CECharacterController::MoveDirection(float degrees, float speed, bool look) {
    MoveDirection(fromEuler({0, degrees, 0}) * Vec3(0, 0, 1), speed, look);
}

void CECharacterController::ChangeSpeed(float speed) {
    if (walk_ && std::exchange(walk_->speed, speed) != speed) UpdateTimeToArrive();
}

void CECharacterController::ChangeDestination(Vec3 destination, bool look) {
    if (!walk_ || walk_->destination == destination) return;
    // A walk that has only a direction gets no destination here. It turns towards the place and
    // would go on past it.
    if (walk_->destination) walk_->destination = destination;
    walk_->direction = destination - object()->position();
    UpdateTimeToArrive();
    if (look) LookAt(walk_->direction);
}

// Needs a walk in progress, which both callers check. With 6 left to go at a speed of 3, arrival
// is 2 seconds from now.
void CECharacterController::UpdateTimeToArrive() {
    if (walk_->destination)
        walk_->arrival =
            Time::now() + glm::distance(*walk_->destination, object()->position()) / walk_->speed;
}

void CECharacterController::StopToMove() {
    walk_.reset();
    // A turn that is still under way is completed at once, not dropped.
    if (const auto rotation = std::exchange(mLookAt, std::nullopt)) object()->setRotation(*rotation);
    MovementListener(MovementResult::STOP);
}

void CECharacterController::LookAt(Quat rotation) {
    mLookAt = rotation;
    setEnabled(true);
}

void CECharacterController::LookAt(Vec3 direction) {
    // A vertical direction has no heading, so it leaves the current turn unchanged.
    if (direction.x != 0 || direction.z != 0) LookAt(lookRotation(direction * Vec3(1, 0, 1)));
}

// Out of view or without a delegate the place is taken as it is. If the delegate finds none, the
// detailed check without path guide answers with the present position, which walk() reads as an
// obstacle; otherwise x and z are kept and only the probed height is used.
Vec3 CECharacterController::FindWalkablePosition(Vec3 next) const {
    if (!DelegationToFindWalkablePosition || !mIsVisible) return next;
    Vec3 walkable = next, probe = next;
    if (DelegationToFindWalkablePosition(object()->position(), next, walkable, probe)) return walkable;
    return DetailPositionCheckEnabled && !PathGuideEnabled ? object()->position()
                                                           : Vec3(next.x, probe.y, next.z);
}

void CECharacterController::arriveAt(Vec3 place) {
    SetPosition(place);
    // The walk is cleared before the listener is called, so a new walk that the listener starts is
    // not wiped out.
    walk_.reset();
    MovementListener(MovementResult::ARRIVAL);
}

void CECharacterController::walk() {
    if (walk_->destination && Time::now() > walk_->arrival) return arriveAt(*walk_->destination);
    const float stride = walk_->speed * Time::frame();
    const Vec3 here = object()->position(), next = FindWalkablePosition(here + walk_->direction * stride);
    // The place may lie further off than one stride, because the direction need not have length 1;
    // moveTowards limits the step.
    if (!nearlyEqual(next, here)) return SetPosition(moveTowards(here, next, stride));
    // Time spent before an obstacle is added to the arrival, or the character would be set down at
    // the destination too early. This comes before the listener, which may end the walk.
    walk_->arrival += Time::frame();
    MovementListener(MovementResult::STOP_BY_OBSTACLE);
}

void CECharacterController::onFrame() {
    constexpr float turnsPerSecond = 36;
    if (walk_) walk();
    if (mLookAt && nearlyEqual(object()->rotation(), *mLookAt)) mLookAt.reset();
    // Each frame covers a share of the angle that is left: at 60 frames a second 36 / 60 = 0.6, so
    // 90 degrees shrink to 36 and then to 14.4.
    if (mLookAt) object()->setRotation(slerp(object()->rotation(), *mLookAt, Time::frame() * turnsPerSecond));
    if (!walk_ && !mLookAt) setEnabled(false);
}

void CECharacterController::setKeyword(std::string_view keyword, bool on) {
    for (const auto& renderer : mRenderers)
        if (const auto material = renderer ? renderer->material() : nullptr)
            material->setKeyword(keyword, on);
}

void CECharacterController::ChangeShader(std::string_view name) {
    const auto shader = findShader(name);
    if (!shader)
        return Logger::ErrorFormat(
            "[CustomMsg] [CECharacterController::ChangeShader] Shader is not found({0})", name);
    for (const auto& renderer : mRenderers)
        if (const auto material = renderer ? renderer->material() : nullptr) material->shader = shader;
}

void PreviewHitObject::OnHit(CollisionHit hit) {
    using enum HitEffectLocation;
    if (!hit.hitEffect)
        return Logger::ErrorFormat("[CustomMsg] [PreviewHitObject::OnHit] HitEffectSettings is null({0})",
                                   object()->name());
    const auto renderer = object()->inChildren<Renderer>();
    // Without a renderer the box shrinks to the object's position, so top, bottom and centre
    // coincide.
    const Box box = renderer ? renderer->worldBounds() : Box::around(object()->position(), Vec3(0));
    const HitEffectLocation location = hit.hitEffect->EffectLocation;
    Vec3 point = box.center();
    // For a box from y = 1 to y = 3, TOP gives 3, BOTTOM 1, GROUND 0 and the other locations the
    // centre, 2.
    point.y = location == TOP ? box.max.y : location == BOTTOM ? box.min.y : location == GROUND ? 0 : point.y;
    if (location == HIT_POINT) hit.AttachHitEffect(CollisionScope, *object());
    hit.targetAudioSource = object()->getOrAdd<AudioSource>();
    hit.AttachHitEffect(CollisionScope, point, true);
    if (CollisionScope == CollisionCheckScope::ENEMY) shake(hit.hitDirection * 2.f);
}

void PreviewHitObject::shake(Vec3 range) {
    constexpr float seconds = 0.25f;
    const auto wander = object()->getOrAdd<SmoothRandomPosition>();
    // The shaking is centred on the place taken in onStart, not on the current one, so repeated
    // hits do not make the dummy drift.
    wander->StandardPosition = mInitialPosition;
    wander->Range = range;
    wander->setEnabled(true);
    Logger::Message("[Hit]");
    // A new hit restarts the time. Hits at 0 and 0.1 seconds end the shaking at 0.35; the first
    // timer would otherwise end it at 0.25.
    cancel("rest");
    after(seconds, "rest", [this, wander] {
        wander->setEnabled(false);
        object()->setPosition(mInitialPosition);
    });
}

}  // namespace halvard
