#pragma once

// Changes of skills and quick slots.

#include "client/base/Event.h"

namespace halvard {

EVENT(SkillCoolTimeUpdateEvent)
EVENT(UIQuickSlotUpdateEvent)

}  // namespace halvard
