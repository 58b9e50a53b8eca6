#pragma once

// The projectiles in flight.

#include "client/base/Singletons.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

class ProjectileManager : public LazySingleton<ProjectileManager> {
public:
    void Initialize() {}
    void Clear() { NOT_BUILT("ProjectileManager.Clear"); }
    void Update() { NOT_BUILT("ProjectileManager.Update"); }
};

}  // namespace halvard
