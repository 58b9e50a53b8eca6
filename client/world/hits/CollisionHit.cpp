/*
 * Shows the effect of a hit and plays its sound, chosen by how the one who is hit stands to the
 * attacker: enemy, ally or party. CheckHitScope() decides whether the hit counts for that scope at
 * all, and the settings then give the asset, if a usable one is set. Effects are borrowed from the
 * object pool and handed back with a delay. The hit point and direction are kept in the object
 * between calls, so what GetHitPoint() or an earlier effect leaves there influences the next one.
 */
#include "client/world/hits/CollisionHit.h"

#include "client/assets/ObjectPoolManager.h"
#include "client/world/effects/EffectSystem.h"
#include "client/world/sound/SimultaneousOutputAudioManager.h"
#include "engine/audio/Audio.h"
#include "engine/world/Collider.h"

namespace halvard {
namespace {

const AssetSetting* assetOfScope(CollisionCheckScope scope, const AssetSetting& enemy,
                                 const AssetSetting& ally, const AssetSetting& party) {
    using enum CollisionCheckScope;
    // A scope other than these three, such as ALL, has no asset of its own and gives null.
    const AssetSetting* asset = scope == ENEMY   ? &enemy
                                : scope == ALLY  ? &ally
                                : scope == PARTY ? &party
                                                 : nullptr;
    return asset && asset->IsOk() ? asset : nullptr;
}

void playHitSound(const AssetSetting& sound, MotionSoundLayer layer, const Ref<AudioSource>& source) {
    const auto clip = motionSound(sound, "[CollisionHit::OnHit] HitSound is null");
    const auto volume = volumeOf(layer);
    // The turn is asked for last, so a sound that could not be played anyway does not use one up.
    if (clip && source && volume && SimultaneousOutputAudioManager::Instance().takeTurn(sound))
        source->playOnce(clip, *volume);
}

}  // namespace

// The first name that is set, in the order enemy, ally, party; empty if there is none.
std::string_view HitEffectSettings::MainAssetName() const {
    for (const AssetSetting* effect : {&EnemyEffect, &AllyEffect})
        if (!effect->AssetName.empty()) return effect->AssetName;
    return PartyEffect.AssetName;
}

std::string HitEffectSettings::GetPath(CollisionCheckScope scope) const {
    const AssetSetting* effect = effectFor(scope);
    return effect ? effect->GetPath() : "";
}

const AssetSetting* HitEffectSettings::effectFor(CollisionCheckScope scope) const {
    return assetOfScope(scope, EnemyEffect, AllyEffect, PartyEffect);
}

const AssetSetting* HitEffectSettings::soundFor(CollisionCheckScope scope) const {
    return assetOfScope(scope, EnemySound, AllySound, PartySound);
}

// A reach of ALLY includes the party, but a reach of PARTY does not include other allies. False
// without settings, which lets callers use hitEffect once this has returned true.
bool CollisionHit::CheckHitScope(CollisionCheckScope scope) const {
    using enum CollisionCheckScope;
    if (!hitEffect) return false;
    const CollisionCheckScope reach = hitEffect->HitScope;
    return reach == ALL || reach == scope || (reach == ALLY && scope == PARTY);
}

// Zero means that there was nothing to cast from or against. Otherwise the first collider in the
// list that the ray meets decides, even if a later one is nearer, and the target's own position
// stands in when it meets none.
Vec3 CollisionHit::GetHitPoint(const SceneObject& target, float maxDistance) {
    if (hitColliders.empty() || !attackerTM) return Vec3(0);
    const Ray ray(attackerTM->position(), target.position() - attackerTM->position());
    hitDirection = ray.direction();
    for (const auto& collider : hitColliders)
        if (const auto contact = collider ? collider->rayCast(ray, maxDistance) : std::nullopt)
            return contact->point;
    return target.position();
}

void CollisionHit::AttachHitEffect(CollisionCheckScope scope, Vec3 point, bool forceInstantiation) {
    constexpr float lifetime = 2.5f;
    const AssetSetting* asset = CheckHitScope(scope) ? hitEffect->effectFor(scope) : nullptr;
    if (!asset) return;
    auto& pool = ObjectPoolManager::Instance();
    const auto effect = pool.Allocate(*asset, forceInstantiation);
    if (!effect)
        return Logger::MessageFormat("[CollisionHit::AttachHitEffect] There is no hit effect({0})",
                                     asset->GetPath());

    hitPoint = point;
    const TransformOffsetSetting offset =
        transformSetting.value_or(TransformOffsetSetting{.LocalEuler = hitDirection});
    // Only the attacker's turn about the vertical axis is taken over, so his leaning does not tilt
    // the effect.
    const float yaw = transformSetting && attackerTM ? attackerTM->euler().y : 0;
    effect->setPosition(point + offset.LocalPosition);
    effect->setRotation(fromEuler({0, yaw, 0}) * fromEuler(offset.LocalEuler));
    effect->setLocalScale(offset.LocalScale);
    pool.Free(effect, lifetime);
    // Reached only when the effect was shown: a scope without a usable effect stays silent even if
    // it has a sound.
    if (const AssetSetting* sound = hitEffect->soundFor(scope))
        playHitSound(*sound, hitEffect->SoundLayer, targetAudioSource);
}

void CollisionHit::AttachHitEffect(CollisionCheckScope scope, const SceneObject& target,
                                   Ref<SceneObject> defaultEffect) {
    constexpr float farthest = 50;
    if (!CheckHitScope(scope)) return;
    // A point that is already stored is kept; zero stands for none.
    if (hitPoint == Vec3(0)) hitPoint = GetHitPoint(target, farthest);
    // GetHitPoint() gives zero without colliders or an attacker, and the target's position has to
    // do.
    if (hitPoint == Vec3(0)) hitPoint = target.position();

    auto& pool = ObjectPoolManager::Instance();
    const AssetSetting* asset = hitEffect->effectFor(scope);
    // The default replaces only an effect that is not set. If the pool fails to supply one that
    // is, nothing is shown.
    const auto effect = asset ? pool.Allocate(*asset) : defaultEffect;
    if (!effect) return;
    effect->setPosition(hitPoint);
    const auto system = effect->get<EffectSystem>();
    if (system) system->PlayForward(1);
    // An effect goes back after its own duration, or after 1 if it has no EffectSystem to tell it.
    pool.Free(effect, system ? system->Duration : 1);
}

}  // namespace halvard
