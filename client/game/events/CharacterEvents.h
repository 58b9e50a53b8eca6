#pragma once

// Changes of the character that is logged in.

#include "client/base/Event.h"

namespace halvard {

EVENT(ExpUpdate)
EVENT(UpdateStatus)
EVENT(UpdateTendency)

}  // namespace halvard
