#pragma once

// Settings of the whole game that the content brings.

#include "engine/core/NotBuilt.h"

namespace halvard {

class GlobalGameParameterSettings {
public:
    static void Load() { NOT_BUILT("GlobalGameParameterSettings.Load"); }
};

}  // namespace halvard
