#pragma once

// The projectiles in flight.

#include "client/base/Singletons.h"

namespace halvard {

class ProjectileManager : public LazySingleton<ProjectileManager> {
public:
    void Initialize() {}
    void Clear();
    void Update();
};

}  // namespace halvard
