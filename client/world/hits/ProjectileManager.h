#pragma once

// The projectiles in flight:
//
//     auto arrow = ProjectileManager::Instance().CreateProjectile(flight, object, target);
//     arrow->Fire();

#include <vector>

#include "client/base/Singletons.h"

namespace halvard {

class CollisionHitCallback;
class Projectile;
struct Flight;

class ProjectileManager : public LazySingleton<ProjectileManager> {
public:
    void Initialize() { mProjectiles.reserve(60); }

    // It stays listed until it has ended, has failed to fire or is cleared. None without an object.
    Rec<Projectile> CreateProjectile(const Flight& flight, const Ref<SceneObject>& object,
                                     const Ref<SceneObject>& target);
    void Update();  // once a frame
    void Clear();   // ends all
    // The attacker's shots at this receiver fly on, and will show no hit.
    void miss(const Ref<Object>& attacker, const Ref<CollisionHitCallback>& receiver);
    size_t count() const { return mProjectiles.size(); }

private:
    std::vector<Rec<Projectile>> mProjectiles;
};

}  // namespace halvard
