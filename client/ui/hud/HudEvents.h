#pragma once

// What screens tell the HUD.

#include "client/base/Event.h"

namespace halvard {

EVENT(HUD_UIChangeEnd)

}  // namespace halvard
