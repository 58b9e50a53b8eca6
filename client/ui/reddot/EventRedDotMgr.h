#pragma once

// The badges of events, of products on offer and of the phone number event.

#include "engine/core/NotBuilt.h"

namespace halvard::EventRedDotMgr {

inline void Refresh() {
    NOT_BUILT("EventRedDotMgr.Refresh");
}

}  // namespace halvard::EventRedDotMgr
