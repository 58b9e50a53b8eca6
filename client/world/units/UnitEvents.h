#pragma once

// What units tell.

#include <cstdint>

#include "client/base/Event.h"

namespace halvard {

EVENT(CreatePlayerUnitEvent, uint32_t /*suid*/)  // not of the main character
EVENT(CreateEnemyUnitEvent, uint32_t /*suid*/)
EVENT(DeleteUnitEvent, uint32_t /*suid*/)        // it is about to go
EVENT(TargetUnitUpdateEvent, uint32_t /*suid*/)  // the main character's selected target; 0 for none
EVENT(OnUnitNameUITendencyUpdate, uint32_t /*suid*/)
EVENT(MainPlayerMoveUpdate)   // into another cell of the grid
EVENT(SleepModeBattleActive)  // another player has hit the main character

}  // namespace halvard
