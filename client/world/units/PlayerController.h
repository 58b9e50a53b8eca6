#pragma once

// Steers the main character, by hand or by itself.

#include "client/base/Singletons.h"
#include "engine/core/Math.h"

namespace halvard {

class PlayerController : public Immortal<PlayerController> {
public:
    Vec3 ReadyMoveTargetPos{0};  // where it walks as soon as it can; zero for nowhere

    void ResetTarget(bool SendPacket);
};

}  // namespace halvard
