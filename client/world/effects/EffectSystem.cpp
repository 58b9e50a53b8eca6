#include "client/world/effects/EffectSystem.h"

#include "client/assets/ObjectPoolManager.h"
#include "client/base/Logger.h"
#include "client/base/TransformHelper.h"
#include "client/world/effects/EffectMgr.h"
#include "engine/world/Particles.h"

namespace halvard {

COMPONENT(EffectSystem)
COMPONENT(PermanentEffectInitializer)

template <class Do>
void EffectSystem::each(Do apply) {
    for (const auto& system : EffectSystemItems)
        if (system) apply(*system);
}

Ref<EffectSystem> EffectSystem::Setup(const Ref<SceneObject>& object) {
    if (!object) {
        Logger::Error("[CustomMsg] [EffectSystem:Setup] Parameter is null.");
        return nullptr;
    }
    if (const auto timer = object->get<EffectDestroyObj>()) destroyNow(timer);
    const auto effect = object->getOrAdd<EffectSystem>();
    effect->Initialize();
    effect->Reset();
    return effect;
}

void EffectSystem::Initialize() {
    EffectSystemItems = object()->allInChildren<ParticleSystem>();
    Duration = 0;
    each([&](ParticleSystem& system) { Duration = std::max(Duration, system.duration); });
}

void EffectSystem::Reset() {
    Simulate(0);
}

void EffectSystem::Simulate(float playbackTime) {
    if (playbackTime >= 0) each([&](ParticleSystem& system) { system.simulate(playbackTime, false); });
}

void EffectSystem::PlayForward(float speed) {
    if (speed < 0) return;
    each([&](ParticleSystem& system) {
        system.playbackSpeed = speed;
        system.play(false);
    });
}

void EffectSystem::ChangeScaleMode() {
    if (nearlyEqual(object()->localScale(), Vec3(1))) return;
    each([](ParticleSystem& system) { system.scaling = ParticleSystem::Scaling::Hierarchy; });
}

void PermanentEffectInitializer::onStart() {
    if (!FxAsset.IsOk()) return Logger::Error("[PermanentEffectInitializer::Start] Asset is wrong.");
    Effect = ObjectPoolManager::Instance().Allocate(FxAsset);
    if (!Effect) return;
    TransformExtension::AttachTo(*Effect, object(), LocalPosition, LocalScale, fromEuler(LocalRotation));
    DefaultLayer = Effect->layer;
    Effect->eachInTree([&](SceneObject& part) { part.layer = object()->layer; });
}

void PermanentEffectInitializer::ResetLayer() {
    if (Effect) Effect->eachInTree([&](SceneObject& part) { part.layer = DefaultLayer; });
}

}  // namespace halvard
