#pragma once

// The course of a fight in the arena.

#include "client/base/Event.h"

namespace halvard {

EVENT(ChangeMonsterWarInfo)  // the next race begins
EVENT(UpdateMonsterWarChangeNickname)
EVENT(ChangeMonsterWarBuffCnt)
EVENT(MonsterWardSendBuffEffect)  // the player's own cheers took part
EVENT(ChangeMonsterWarBuffValue)
EVENT(MonsterWarEndGame)

}  // namespace halvard
