/*
 * Hands out pooled effects and takes them back, by a countdown on the effect or by a direct call.
 * GetEffect clears what the last user left and keeps the countdown still; Init starts it, and
 * onFrame runs it down. The timed end and the direct calls meet in DestroyEffect, which chooses
 * between the pool and real destruction. The touch mark stands apart: one object is kept and moved
 * from place to place.
 */
#include "client/world/effects/EffectMgr.h"

#include <glm/geometric.hpp>

#include "client/assets/ObjectPoolManager.h"
#include "client/base/Logger.h"
#include "client/base/TransformHelper.h"
#include "client/services/Hud.h"
#include "client/world/units/CharacterParts.h"
#include "engine/objects/Time.h"
#include "engine/world/Navigation.h"
#include "engine/world/Particles.h"

namespace halvard {
namespace {

constexpr Vec3 parkingPlace{99999};

}  // namespace

COMPONENT(EffectDestroyObj)

void EffectDestroyObj::Init(float Delay) {
    DestroyDelay = Delay;
    Active = true;
    for (const auto& system : object()->allInChildren<ParticleSystem>(true)) {
        system->play(false);
        system->scaling = ParticleSystem::Scaling::Hierarchy;
    }
}

// Active goes off before the object is handed over, so onFrame cannot give the same effect back
// twice.
void EffectDestroyObj::DestroyEffectImmediate() {
    DestroyDelay = 0;
    Active = false;
    EffectMgr::DestroyEffect(object());
}

void EffectDestroyObj::SetEffectSpeed(float Speed) {
    for (const auto& system : object()->allInChildren<ParticleSystem>(true)) system->playbackSpeed = Speed;
}

void EffectDestroyObj::onFrame() {
    // The time is counted down only while Active is on. With 0.01 left, a frame of 0.02 takes it
    // below zero and the effect goes. DestroyEffect only sets the time to zero, so it takes hold
    // here, at the next frame.
    if (Active && (DestroyDelay -= Time::frame()) <= 0) DestroyEffectImmediate();
}

void EffectDestroyObj::onDisable() {
    // Whoever gave it back, its time must not run on for the next owner.
    if (object()->parent() == ObjectPoolManager::Instance().RootObjectPool()) Active = false;
    // The effect is not given back here. If Active is still on when it is shown again, its first
    // frame finds no time left and does that.
    if (!IsDisableDistroy) return;
    object()->setLocalPosition(parkingPlace);
    DestroyDelay = 0;
}

Ref<EffectDestroyObj> EffectMgr::GetEffect(std::string_view EffectName) {
    const auto effect = ObjectPoolManager::Instance().Allocate(EFFECT_ASSETBUNDLE_NAME, EffectName);
    if (!effect) {
        Logger::ErrorFormat("[ERROR] EffectName {0}", EffectName);
        return nullptr;
    }
    effect->setPosition(parkingPlace);
    effect->setLocalScale(Vec3(1));
    // A reused object may already have a timer with Active still on, so it is kept and stopped
    // until Init starts it.
    const auto timer = effect->getOrAdd<EffectDestroyObj>();
    timer->Active = false;
    return timer;
}

Ref<EffectDestroyObj> EffectMgr::SpawnEffectBase(std::string_view EffectName, Vec3 position, Vec3 size,
                                                 const Ref<SceneObject>& Parent) {
    const auto effect = GetEffect(EffectName);
    if (effect) TransformExtension::AttachTo(*effect->object(), Parent, position, size, noRotation);
    return effect;
}

Ref<EffectDestroyObj> EffectMgr::SpawnUIEffect(std::string_view EffectName, Vec3 position, Vec3 size,
                                               int Depth, const Ref<SceneObject>& Parent) {
    const auto effect = SpawnEffectBase(EffectName, position, size, Parent);
    if (effect) effect->InitUI(5, Depth);
    return effect;
}

Ref<SceneObject> EffectMgr::Instantiate(std::string_view effectName, Vec3 position, float size,
                                        const Ref<SceneObject>& parent) {
    const auto effect = ObjectPoolManager::Instance().Allocate(EFFECT_ASSETBUNDLE_NAME, effectName);
    if (!effect) return nullptr;
    // With a parent the given position is ignored.
    TransformExtension::AttachTo(*effect, parent, parent ? Vec3(0) : position, Vec3(size), noRotation);
    if (const auto lift = effect->get<LinkTopOffset>(); lift && parent) lift->SetPosition();
    return effect;
}

void EffectMgr::SpawnMapTouchEffect(Vec3 position) {
    constexpr int walkableAreas = 0b1001;
    constexpr Vec3 lift{0, 0.15f, 0};
    if (UIHideHelper::isPlayingUIHide) return;
    // The mark is kept between touches. If none could be had, the next touch tries again.
    if (!MapTouchEffectObj)
        MapTouchEffectObj =
            ObjectPoolManager::Instance().Allocate(EFFECT_ASSETBUNDLE_NAME, "Effect_Ground_Tourch");
    if (!MapTouchEffectObj) return;
    // The search for ground reaches as far as the touch is from this manager's own object. If none
    // is found the touched place itself is used; ground at height 2 puts the mark at 2.15.
    const float reach = glm::distance(position, object()->position());
    // The mark may still be showing from the last touch; off and on again lets its behaviours
    // start over through onEnable.
    MapTouchEffectObj->setActive(false);
    MapTouchEffectObj->setPosition(nearestGround(position, reach, walkableAreas).value_or(position) + lift);
    MapTouchEffectObj->setActive(true);
}

void EffectMgr::FreeMapTouchEffect() {
    // The member is emptied as the mark is handed back, so the next touch takes a new one from the
    // pool.
    DestroyEffect(std::exchange(MapTouchEffectObj, nullptr));
}

void EffectMgr::DestroyEffect(const Ref<SceneObject>& object) {
    if (!object) return;
    auto& pool = ObjectPoolManager::Instance();
    if (!pool.IsPooling(object)) return destroy(object);  // it has outlived the pools of its scene
    object->setLocalPosition(parkingPlace);
    pool.Free(object);
}

void EffectMgr::EffectObjDestroyImmediate(const Ref<SceneObject>& parent) {
    if (!parent) return;
    // This goes through the timers, not straight to DestroyEffect, so that each countdown is
    // stopped as well.
    for (const auto& effect : parent->allInChildren<EffectDestroyObj>(true)) effect->DestroyEffectImmediate();
}

}  // namespace halvard
