#pragma once

// What the server tells of fights and of the units in them.

#include <cstdint>

#include "client/base/Event.h"
#include "client/net/protocol/forward/party.h"
#include "engine/core/Rec.h"

namespace halvard {

EVENT(AutoGameModeUpdate)
EVENT(AddReadyUseSkillSlot)  // the skills that wait for their turn are other ones
EVENT(BuffPartyUpdateEvent)
EVENT(ChangePolymorphEvent, uint32_t /*suid*/)  // after any news of a unit
EVENT(TargetShareUpdateEvent, Rec<NotiTargetShare>)
EVENT(TargetShareDieUpdateEvent, Rec<NotiTargetShareDie>)
EVENT(LevelUpUpdate)
EVENT(UpdateLevelOpenContentsInfoEvent)  // a death may have cost a level

}  // namespace halvard
