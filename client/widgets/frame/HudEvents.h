#pragma once

// What screens tell the HUD, and it its parts.

#include "client/base/Event.h"

namespace halvard {

// A screen needs the room of the HUD's right and lower groups.
enum class eHUD_UIChangeType { NpcShop, Storage, Shop, MakingItem };
EVENT(HUD_UIChange, eHUD_UIChangeType)
EVENT(HUD_UIChangeEnd)

EVENT(ChattingSettingUpdateEvent)  // the filter of the chat
EVENT(StopHPDyingEffectEvent)

}  // namespace halvard
