#pragma once

// Changes of skills, buffs and quick slots.

#include <cstdint>

#include "client/base/Event.h"

namespace halvard {

EVENT(SkillCoolTimeUpdateEvent)
EVENT(SkillDataUpdateEvent)
EVENT(BuffUpdateEvent)
EVENT(UIQuickSlotUpdateEvent)
EVENT(QuickPotionEffectEnable, uint32_t /*the potion*/)

}  // namespace halvard
