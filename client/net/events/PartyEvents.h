#pragma once

// Changes of the party.

#include "client/base/Event.h"

namespace halvard {

EVENT(RefreshHudParty)

}  // namespace halvard
