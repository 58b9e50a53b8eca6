/*
 * Puts an animation clip, a set of particle systems or a light at a chosen moment of an effect, or
 * lets it run. The clip and the particles are looked up in Initialize, which has to come before
 * the other calls, or these find nothing to act on. The light looks itself up in Reset and then
 * follows its own clock in onFrame.
 */
#include "client/world/effects/EffectItems.h"

#include "client/base/Logger.h"
#include "client/world/effects/EffectSystem.h"
#include "engine/objects/Time.h"
#include "engine/world/ClipPlayer.h"
#include "engine/world/Environment.h"
#include "engine/world/Particles.h"

namespace halvard {

COMPONENT(EffectAnimationItem)
COMPONENT(ParticleSystemItem)
COMPONENT(DynamicLightController)

void EffectAnimationItem::Initialize() {
    EffectAnimation = object()->get<ClipPlayer>();
    // Only the first clip counts. Without clips Length keeps the value it was set up with.
    if (EffectAnimation && !EffectAnimation->clips.empty()) Length = EffectAnimation->clips.front().length;
}

void EffectAnimationItem::Reset() {
    if (EffectAnimation) EffectAnimation->stop();
    Simulate(0);
}

void EffectAnimationItem::Simulate(float time) {
    if (EffectAnimation) EffectAnimation->sample({}, time);
}

void EffectAnimationItem::PlayForward(float) {
    if (!EffectAnimation)
        return Logger::ErrorFormat("[EffectAnimationItem] Animation is null({0})", object()->name());
    EffectAnimation->play();
}

void ParticleSystemItem::Initialize() {
    TargetParticleSystems = object()->allInChildren<ParticleSystem>();
}

void ParticleSystemItem::Reset() {
    // A missing system is reported under the name of the effect above it, if there is one; the
    // other loops pass over it silently.
    for (const auto& system : TargetParticleSystems)
        if (system)
            system->stop();
        else if (const auto effect = object()->inParents<EffectSystem>())
            Logger::ErrorFormat(
                "[CustomMsg]  [ParticleSystemItem::ChangeActive] ParticleSystem is null.({0})",
                effect->object()->name());
}

void ParticleSystemItem::Simulate(float time) {
    for (const auto& system : TargetParticleSystems)
        if (system) system->simulate(time);
}

void ParticleSystemItem::PlayForward(float) {
    for (const auto& system : TargetParticleSystems)
        if (system) system->play();
}

void ParticleSystemItem::ChangePlaybackSpeed(float speed) {
    for (const auto& system : TargetParticleSystems)
        if (system) system->playbackSpeed = speed;
}

void DynamicLightController::ResetTime() {
    mStartTime = Time::now();
}

// Values with a curve start at zero, so the light stays dark through StartDelayTime, while onFrame
// writes nothing. Keys in one colour curve are enough to clear all three channels.
void DynamicLightController::Reset() {
    ResetTime();
    mTargetLight = object()->get<Light>();
    if (!mTargetLight) return;
    if (!LightIntensityCurve.keys.empty()) mTargetLight->intensity = 0;
    if (!LightRangeCurve.keys.empty()) mTargetLight->range = 0;
    if (RedCurve.keys.size() + GreenCurve.keys.size() + BlueCurve.keys.size() > 0)
        mTargetLight->color = {0, 0, 0};
}

void DynamicLightController::onStart() {
    Reset();
    if (!mTargetLight)
        Logger::Error("[CustomMsg]  [DynamicLightController::ResetProperties] Light is not found.");
    if (!mTargetLight || mTargetLight->kind != Light::Kind::Point) setEnabled(false);
}

void DynamicLightController::onFrame() {
    const float part = (float(Time::now() - mStartTime) - StartDelayTime) / LightLifeTime;
    // With a delay of 0.5 and a life of 2, 1.5 seconds after the reset give part 0.5. The negated
    // test also turns away the NaN of a zero life. Past 1 the light keeps the last values written.
    if (!mTargetLight || !(part >= 0 && part <= 1)) return;
    Light& light = *mTargetLight;
    followCurve(light.intensity, LightIntensityCurve, part);
    followCurve(light.range, LightRangeCurve, part);
    followCurve(light.color.r, RedCurve, part);
    followCurve(light.color.g, GreenCurve, part);
    followCurve(light.color.b, BlueCurve, part);
}

}  // namespace halvard
