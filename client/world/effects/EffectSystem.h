#pragma once

// The particles of one effect as a whole, for motions and hits.

#include <vector>

#include "client/assets/AssetSetting.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class ParticleSystem;

class EffectSystem : public Component {
public:
    enum class EffectType { INSTANT, PERMERNENT };
    enum class EffectLifeType { CONTROL_BY_MOTION, CONTROL_BY_SELF };
    enum class EffectPlayType {
        PLAY_STANDALONE,
        PLAY_WITH_TARGET,
        PLAY_WITH_POSITION,
        PLAY_WITH_DIRECTION,
        PLAY_AS_PROJECTILE
    };

    float Duration = 3;  // once it is awake, that of its longest system
    EffectType Type{};
    EffectLifeType LifeType{};
    EffectPlayType PlayType{};
    FIELDS(EffectSystem, Duration, Type, LifeType, PlayType)

    // Makes any object an effect of a motion: rewound, and without a timer.
    static Ref<EffectSystem> Setup(const Ref<SceneObject>& object);

    void Initialize();
    void Reset();
    // Both ignore a negative value.
    void Simulate(float playbackTime);
    void PlayForward(float speed);
    void ChangeScaleMode();  // lets its particles grow with its object

    void onWake() override { Initialize(); }

private:
    template <class Do>
    void each(Do apply);

    std::vector<Ref<ParticleSystem>> EffectSystemItems;
};
NAMES(EffectSystem::EffectType, INSTANT, PERMERNENT)
NAMES(EffectSystem::EffectLifeType, CONTROL_BY_MOTION, CONTROL_BY_SELF)
NAMES(EffectSystem::EffectPlayType, PLAY_STANDALONE, PLAY_WITH_TARGET, PLAY_WITH_POSITION,
      PLAY_WITH_DIRECTION, PLAY_AS_PROJECTILE)

// Hangs an effect below its object, on that object's layer, for good.
class PermanentEffectInitializer : public Component {
public:
    AssetSetting FxAsset;
    Vec3 LocalPosition{0}, LocalRotation{0}, LocalScale{1};
    FIELDS(PermanentEffectInitializer, FxAsset, LocalPosition, LocalRotation, LocalScale)

    Ref<SceneObject> Effect;

    void ResetLayer();  // to the one that the effect came with
    void onStart() override;

private:
    int DefaultLayer = 0;
};

}  // namespace halvard
