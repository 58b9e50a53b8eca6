#include "client/world/hits/ProjectileManager.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void ProjectileManager::Clear() {
    NOT_BUILT("ProjectileManager.Clear");
}

void ProjectileManager::Update() {
    NOT_BUILT("ProjectileManager.Update");
}

}  // namespace halvard
