#pragma once

#include "client/base/Event.h"

namespace halvard {

// Which events and offers are on, or the badges on them, have changed.
EVENT(LiveEventsUpdate)

}  // namespace halvard
