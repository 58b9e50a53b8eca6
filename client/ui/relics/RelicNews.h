#pragma once

#include <cstdint>

#include "engine/objects/Action.h"

namespace halvard::WarPossessionHelper {

// Asks for the state of the relics, unless that was done in the last seconds. It calls back at once with true
// if what is held is fresh, and with false if the character has no part in the war.
void OnGetServerHolyThingList(uint32_t RefreshSecond, Action<bool> CallBack);

}  // namespace halvard::WarPossessionHelper
