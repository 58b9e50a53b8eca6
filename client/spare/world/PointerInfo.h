#pragma once

// A touch, with its ray into the world.

#include "engine/world/Geometry.h"

namespace halvard {

enum class INPUT_EVENT { NO_CHANGE, PRESS, RELEASE, CLICK, DOUBLECLICK, DRAG };

struct POINTER_INFO {
    INPUT_EVENT evt;
    Ray ray;
};

}  // namespace halvard
