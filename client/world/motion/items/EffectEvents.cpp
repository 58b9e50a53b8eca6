/*
 * Shows pooled effects and lights on an actor, its target or a place. Trigger checks whether the
 * item may show, borrows the object, places it and starts it; later updates cut it loose from its
 * parent, and Stop, End or Reverse give it back. ItemEffect keeps track of who has to return the
 * effect: the item, or the pool after a set time.
 */
#include "client/world/motion/items/EffectEvents.h"

#include "client/assets/SimpleGameObjectPool.h"
#include "client/base/TransformHelper.h"
#include "client/world/effects/EffectMgr.h"
#include "client/world/motion/ActorExtensionProvider.h"
#include "client/world/motion/MotionManager.h"
#include "client/world/units/CharacterParts.h"
#include "engine/objects/Time.h"
#include "engine/world/Environment.h"

namespace halvard {
namespace {

// None if the body lacks it.
Ref<SceneObject> pointOn(const Ref<SceneObject>& body, const std::string& path,
                         bool isFindingComponent = false) {
    // An empty path means the body itself. When the component is looked for, the path is ignored.
    if (!isFindingComponent) return path.empty() ? body : TransformExtension::FindTransform(body, path);
    const auto point = body->inChildren<BoneAttachmentPoint>();
    return point ? point->object() : nullptr;
}

Ref<SceneObject> pointOrBody(const Ref<SceneObject>& body, const std::string& path,
                             bool isFindingComponent = false) {
    const auto point = pointOn(body, path, isFindingComponent);
    return point ? point : body;
}

}  // namespace

COMPONENT(PlayParticleSystem)
COMPONENT(SimulateEffectSystem)
COMPONENT(SetDynamicLight)

Ref<EffectSystem> ItemEffect::take(std::string_view bundle, std::string_view name) {
    // Gives back an effect from an earlier Trigger, so an item holds one at most, and resets
    // until_ so that the new one is owned by the item.
    release();
    object_ = ObjectPoolManager::Instance().Allocate(bundle, name);
    return object_ ? EffectSystem::Setup(object_) : nullptr;
}

// From here on the pool is in charge. Left at time 100 for 3 seconds, the effect can be reached
// through object() until just before 103. With 0 or less it goes back at once.
void ItemEffect::leaveToPool(float seconds) {
    until_ = Time::now() + seconds;
    if (seconds > 0) return ObjectPoolManager::Instance().Free(object_, seconds);
    EffectMgr::DestroyEffect(std::exchange(object_, nullptr));
}

Ref<SceneObject> ItemEffect::object() const {
    return until_ == 0 || Time::now() < until_ ? object_ : nullptr;
}

void ItemEffect::detach() const {
    if (const auto effect = object(); effect && effect->parent()) effect->setParent(nullptr);
}

void ItemEffect::release() {
    const auto effect = std::exchange(object_, nullptr);
    // An effect already left to the pool is only forgotten here; returning it again could take it
    // from whoever has borrowed it since.
    if (std::exchange(until_, 0) == 0) EffectMgr::DestroyEffect(effect);
}

Ref<SceneObject> BaseEffectActionEvent::GetParent() const {
    if (const auto point = pointOn(actor(), TransformPath, IsFindingComponent)) return point;
    Logger::WarningFormat(IsFindingComponent
                              ? "[BaseEffectActionEvent::GetParent] BoneAttachmentPoint is not found({0})"
                              : "[BaseEffectActionEvent::GetParent] Target transform is not found({0}, {1})",
                          actor()->name(), TransformPath);
    return actor();
}

void PlayParticleSystem::Trigger() {
    using enum EffectSystem::EffectPlayType;
    // All conditions are tested before take, so a refused Trigger borrows nothing.
    if (!MotionManager::Instance().CheckPermission(actor())) return;
    if (PlayType == PLAY_WITH_TARGET && !mTarget) return;  // it has died
    if (PlayType == PLAY_WITH_DIRECTION && mDirection == Vec3(0))
        return Logger::Error("[CustomMsg] [PlayParticleSystem::InitializeTransform] Direction is zero.");
    const auto effect = effect_.take(AssetBundleName, EffectName);
    if (!effect)
        return Logger::ErrorFormat(
            "[CustomMsg]  [PlayParticleSystem::Trigger] Effect is not found from AssetBundle({0}, {1})",
            AssetBundleName, EffectName);
    // A projectile's effect is not placed here.
    if (PlayType != PLAY_AS_PROJECTILE) InitializeTransform(*effect->object());
    effect->PlayForward(1);
    // Any other life type leaves the effect with the item, which holds it until Stop or Reverse.
    if (LifeType == EffectSystem::EffectLifeType::CONTROL_BY_SELF) effect_.leaveToPool(DestroyTime);
    // Lets a DetachTime of 0 work at once, even when the track has jumped here by SetTime, which
    // sends no update after Trigger.
    SetTimeTo(0);
}

void PlayParticleSystem::InitializeTransform(SceneObject& effect) const {
    using enum EffectSystem::EffectPlayType;
    const bool isPlaced = PlayType == PLAY_WITH_POSITION;
    // With no parent the offsets count in the world. For a place they are added to it: mPosition
    // (5, 0, 2) and AttachPosition (0, 1, 0) give (5, 1, 2).
    const auto parent = isPlaced || TransformPath.empty()
                            ? nullptr
                            : pointOrBody(PlayType == PLAY_WITH_TARGET ? mTarget : actor(), TransformPath);
    // A direction replaces AttachRotation. Trigger has already turned away a zero one, which
    // points nowhere.
    const Quat rotation =
        PlayType == PLAY_WITH_DIRECTION ? lookRotation(mDirection) : fromEuler(AttachRotation);
    TransformExtension::AttachTo(effect, parent, isPlaced ? mPosition + AttachPosition : AttachPosition,
                                 AttachScale, rotation);
}

void PlayParticleSystem::SetTimeTo(float elapsed) {
    if (DetachTime >= 0 && elapsed >= DetachTime) effect_.detach();
}

// Forgets the target, place and direction as well, so they must be given anew before the next
// play. Reverse keeps them, since time may run forward again.
void PlayParticleSystem::Stop() {
    mTarget = nullptr;
    mPosition = mDirection = Vec3(0);
    effect_.release();
}

void SimulateEffectSystem::SetEffect(const Ref<EffectSystem>& effect) {
    if (!effect) return;
    duration = effect->Duration;
    PlayType = effect->PlayType;
    object()->setName("Simulate " + std::string(ResourceHelper::GetShortcutName(effect->object()->name())));
}

void SimulateEffectSystem::Trigger() {
    using enum EffectSystem::EffectPlayType;
    constexpr float shortestLife = 2.5f, longestLife = 5;
    // A standalone effect hangs on a point of the actor, one with a direction on the actor itself,
    // and all others on the first target. If there is no such target, nothing is shown.
    const auto anchor = PlayType == PLAY_STANDALONE ? pointOrBody(actor(), TransformPath, IsFindingComponent)
                        : PlayType == PLAY_WITH_DIRECTION ? actor()
                                                          : spec().firstTarget();
    if (!anchor || !MotionManager::Instance().mayShow(actor())) return;
    const auto effect = effect_.take(EffectAsset.AssetBundleName, EffectAsset.AssetName);
    if (!effect)
        return Logger::ErrorFormat(
            "[CustomMsg] [SimulateEffectSystem::Trigger] Failed to load a asset.({0}, {1})",
            EffectAsset.AssetBundleName, EffectAsset.AssetName);

    SceneObject& shown = *effect->object();
    TransformExtension::AttachTo(shown, anchor, LocalPosition, LocalScale, fromEuler(LocalRotation));
    // Stands under or over the target at the actor's height: a target at (4, 2, 7) and an actor at
    // height 0 give (4, 0, 7).
    if (PlayType == PLAY_WITH_POSITION)
        shown.setPosition({anchor->position().x, actor()->position().y, anchor->position().z});
    // A negative DetachTime means at once here, whereas for PlayParticleSystem it means never.
    if (DetachTime <= 0 || PlayType == PLAY_WITH_POSITION || PlayType == PLAY_WITH_DIRECTION) Detach();

    const bool controlsItself = LifeType == EffectSystem::EffectLifeType::CONTROL_BY_SELF;
    effect->PlayForward(controlsItself ? 1 : mPlaybackSpeed);
    // DestroyTime counts if it is set, else the duration, and both are held within the limits: a
    // duration of 1 becomes 2.5 seconds, a DestroyTime of 8 becomes 5.
    if (controlsItself)
        effect_.leaveToPool(std::clamp(DestroyTime > 0 ? DestroyTime : duration, shortestLife, longestLife));
}

void SimulateEffectSystem::UpdateTime(float elapsed) {
    if (elapsed >= DetachTime) Detach();
}

// Called on every update past DetachTime, but does its work once, as the effect then has no
// parent. Setting the scale again makes LocalScale hold in the world, whatever the anchor's scale
// was.
void SimulateEffectSystem::Detach() {
    const auto effect = effect_.object();
    if (!effect || !effect->parent()) return;
    effect->setParent(nullptr);
    effect->setLocalScale(LocalScale);
}

void SetDynamicLight::Trigger() {
    // A light still held from an earlier Trigger is used again instead of borrowing a second one.
    if (!mActiveLight) mActiveLight = SimpleGameObjectPool<Light>::Instance().Instantiate();
    mActiveLight->kind = Light::Kind::Point;
    TransformExtension::AttachTo(*mActiveLight->object(), pointOrBody(actor(), TransformPath), LocalPosition,
                                 Vec3(1), noRotation);
}

void SetDynamicLight::UpdateTime(float elapsed) {
    if (!mActiveLight) return;
    Light& light = *mActiveLight;
    if (elapsed >= DetachTime && light.object()->parent()) light.object()->setParent(nullptr);
    // Curves are read by the part of the duration that has gone by: 0.5 of 2 seconds reads them at
    // 0.25. A Range of 3 with a curve value of 1.5 there gives 4.5.
    const float part = elapsed / duration;
    light.range = Range + RangeCurve.at(part);
    light.intensity = Intensity + IntensityCurve.at(part);
    light.color = {StartColor.r + RedCurve.at(part), StartColor.g + GreenCurve.at(part),
                   StartColor.b + BlueCurve.at(part)};
}

void SetDynamicLight::End() {
    // Emptied before the light is freed, so a repeated End does not return it twice, and
    // UpdateTime finds nothing to change.
    if (const auto light = std::exchange(mActiveLight, nullptr))
        SimpleGameObjectPool<Light>::Instance().Free(light->object());
}

}  // namespace halvard
