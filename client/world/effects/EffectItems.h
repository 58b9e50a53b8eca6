#pragma once

// Parts of an effect that can be rewound, shown at a time and played.

#include <string>
#include <vector>

#include "engine/core/Curve.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class ClipPlayer;
class Light;
class ParticleSystem;

class AbstractEffectSystemItem : public Component {
public:
    float Length = 0, Delay = 0;  // seconds
    FIELDS(AbstractEffectSystemItem, Length, Delay)

    float EndTime() const { return Delay + Length; }

    virtual void Initialize() {}
    virtual void Reset() = 0;
    virtual void Simulate(float time) = 0;
    virtual void PlayForward(float /*time*/) {}
    virtual void ChangePlaybackSpeed(float /*speed*/) {}
};

// The usual clip of the player on its object.
class EffectAnimationItem : public AbstractEffectSystemItem {
public:
    FIELDS(EffectAnimationItem)

    void Initialize() override;
    void Reset() override;
    void Simulate(float time) override;
    void PlayForward(float time) override;

private:
    Ref<ClipPlayer> EffectAnimation;
};

// The particles on and below its object.
class ParticleSystemItem : public AbstractEffectSystemItem {
public:
    FIELDS(ParticleSystemItem)

    void Initialize() override;
    void Reset() override;
    void Simulate(float time) override;
    void PlayForward(float time) override;
    void ChangePlaybackSpeed(float speed) override;

private:
    std::vector<Ref<ParticleSystem>> TargetParticleSystems;
};

// Leads the point light on its object along curves over 0 to 1, each time it appears. A value whose curve has
// no keys stays as it is.
class DynamicLightController : public AbstractEffectSystemItem {
public:
    float LightLifeTime = 1, StartDelayTime = 0;
    Curve LightIntensityCurve, LightRangeCurve, RedCurve, GreenCurve, BlueCurve;
    FIELDS(DynamicLightController, LightLifeTime, StartDelayTime, LightIntensityCurve, LightRangeCurve,
           RedCurve, GreenCurve, BlueCurve)

    void ResetTime();
    void Reset() override;
    void Simulate(float) override { onFrame(); }

    void onEnable() override { Reset(); }
    void onStart() override;
    void onFrame() override;

private:
    Ref<Light> mTargetLight;
    double mStartTime = 0;
};

// Sets a value from a curve that has keys, and tells whether it has.
inline bool followCurve(float& value, const Curve& curve, float time) {
    if (!curve.keys.empty()) value = curve.at(time);
    return !curve.keys.empty();
}

}  // namespace halvard
