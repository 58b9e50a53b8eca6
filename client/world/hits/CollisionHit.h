#pragma once

// What a motion or a projectile tells the one that it strikes. A hit is only shown: the server decides all
// outcomes.

#include <optional>
#include <vector>

#include "client/assets/AssetSetting.h"
#include "client/assets/TransformOffsetSetting.h"
#include "client/world/sound/MotionSoundLayer.h"

namespace halvard {

class AudioSource;
class Collider;

// Whom a hit reaches, and as what a receiver counts itself.
enum class CollisionCheckScope { ALL, ENEMY, ALLY, PARTY, SELF, NONE };
NAMES(CollisionCheckScope, ALL, ENEMY, ALLY, PARTY, SELF, NONE)
enum class HitEffectLocation { TOP, MIDDLE, BOTTOM, GROUND, HIT_POINT };
NAMES(HitEffectLocation, TOP, MIDDLE, BOTTOM, GROUND, HIT_POINT)
enum class HitIntensityType { VERY_HEAVY, HEAVY, NORMAL, LIGHT, VERY_LIGHT };
NAMES(HitIntensityType, VERY_HEAVY, HEAVY, NORMAL, LIGHT, VERY_LIGHT)

// What a hit looks and sounds like on each kind of receiver.
struct HitEffectSettings {
    HitEffectLocation EffectLocation = HitEffectLocation::MIDDLE;
    CollisionCheckScope HitScope = CollisionCheckScope::ENEMY;
    MotionSoundLayer SoundLayer = MotionSoundLayer::INGAME;
    AssetSetting EnemyEffect, AllyEffect, PartyEffect;
    AssetSetting EnemySound, AllySound, PartySound;
    FIELDS(HitEffectSettings, EffectLocation, HitScope, SoundLayer, EnemyEffect, AllyEffect, PartyEffect,
           EnemySound, AllySound, PartySound)

    bool IsOk() const { return EnemyEffect.IsOk() || AllyEffect.IsOk() || PartyEffect.IsOk(); }
    std::string_view MainAssetName() const;
    std::string GetPath(CollisionCheckScope scope) const;

    // None for a scope that has none.
    const AssetSetting* effectFor(CollisionCheckScope scope) const;
    const AssetSetting* soundFor(CollisionCheckScope scope) const;
};

struct CollisionHit {
    enum class AttackType { BLOW, PROJECTILE, DASH };

    AttackType attackType = AttackType::BLOW;
    HitIntensityType hitIntensity = HitIntensityType::NORMAL;
    bool isCritical = false, isMiss = false;
    Ref<Object> attacker;  // a unit; in the previewer an object
    Ref<SceneObject> attackerTM, targetTM;
    uint32_t mid = 0;              // the skill
    uint32_t payload = 0;          // the ability that its projectile calls
    int32_t primitivePayload = 0;  // the direction of the attack

    std::vector<Ref<Collider>> hitColliders;
    Vec3 hitDirection{0}, hitPoint{0};  // zero while not known
    std::optional<TransformOffsetSetting> transformSetting;
    Rec<HitEffectSettings> hitEffect;  // shared, since a shot may outlive its motion
    Ref<AudioSource> targetAudioSource;

    bool CheckHitScope(CollisionCheckScope scope) const;
    // Where the line from the attacker to the target meets a collider that was touched. Sets hitDirection.
    Vec3 GetHitPoint(const SceneObject& target, float maxDistance);

    // Effect and sound at a point. Unless it is forced, a pool at its limit shows nothing.
    void AttachHitEffect(CollisionCheckScope scope, Vec3 point, bool forceInstantiation);
    // The effect, or else a pooled one of the caller's, where the target was hit.
    void AttachHitEffect(CollisionCheckScope scope, const SceneObject& target,
                         Ref<SceneObject> defaultEffect = nullptr);
};
NAMES(CollisionHit::AttackType, BLOW, PROJECTILE, DASH)

}  // namespace halvard
