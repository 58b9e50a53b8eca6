/*
 * Keeps the list of shots and steps each of them once per update. A shot is listed when created
 * but stays still until its caller fires it. Ended shots are removed only at the end of Update, so
 * hits may create or clear shots meanwhile.
 */
#include "client/world/hits/ProjectileManager.h"

#include "client/world/hits/Projectile.h"
#include "engine/objects/Time.h"

namespace halvard {

Rec<Projectile> ProjectileManager::CreateProjectile(const Flight& flight, const Ref<SceneObject>& object,
                                                    const Ref<SceneObject>& target) {
    if (!object) {
        Logger::Error("[ProjectileManager::CreateProjectile] Projectile Object is null.");
        return nullptr;
    }
    const auto projectile = mProjectiles.emplace_back(makeRec<Projectile>(flight));
    projectile->Initialize(object);
    projectile->SetTarget(target);
    return projectile;
}

void ProjectileManager::Update() {
    const double now = Time::now();
    bool hasEnded = false;
    // An index survives growth of the list, which would invalidate iterators.
    for (size_t i = 0; i < mProjectiles.size(); ++i) {  // a hit may add others
        Projectile& projectile = *mProjectiles[i];
        projectile.step(now);
        if (!projectile.isOver()) continue;
        // A shot that failed to fire still holds its object, since step skips it.
        projectile.Clear();
        hasEnded = true;
    }
    // A shot that failed behind the index still has its object and waits for the next update.
    if (hasEnded)
        std::erase_if(mProjectiles,
                      [](const auto& shot) { return shot->isOver() && !shot->ProjectileTransform; });
}

void ProjectileManager::miss(const Ref<Object>& attacker, const Ref<CollisionHitCallback>& receiver) {
    // Each hit copies AttackHitInfo on arrival, so the mark works until then.
    for (const auto& shot : mProjectiles)
        if (shot->AttackHitInfo.attacker == attacker && shot->HitCallback == receiver)
            shot->AttackHitInfo.isMiss = true;
}

// They leave the list at the next update, since a hit may have led here.
void ProjectileManager::Clear() {
    // Loops over a copy, so changes to the list cannot disturb it.
    for (const auto& projectile : std::vector(mProjectiles)) projectile->Clear();
}

}  // namespace halvard
