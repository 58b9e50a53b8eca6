#pragma once

// Steers the main character, by hand or by itself.

#include "client/base/Singletons.h"
#include "engine/core/Math.h"

namespace halvard {

class Unit;

class PlayerController : public Immortal<PlayerController> {
public:
    Vec3 ReadyMoveTargetPos{0};  // where it walks as soon as it can; zero for nowhere

    void ResetTarget(bool SendPacket);
    // These are false if they are refused.
    bool SetTarget(const Ref<Unit>& unit, bool isAuto, bool isAttackButton);
    bool MovePosition(Vec3 position);
    // False for a holy thing of the player's own guild.
    bool CheckAttackTargetByMyHolything(const Ref<Unit>& unit, bool isAuto, bool showMessage);
};

}  // namespace halvard
