#pragma once

// Changes of the saved positions, of the character or of its guild.

#include "client/base/Event.h"

namespace halvard {

EVENT(MemoryUpdateEvent)

}  // namespace halvard
