#pragma once

// Changes of what the character owns.

#include "client/base/Event.h"

namespace halvard {

EVENT(InventoryUpdateEvent)
EVENT(EquipmentDataUpdateEvent)
EVENT(MoneyUpdate)
EVENT(PresetUpdateEvent)

}  // namespace halvard
