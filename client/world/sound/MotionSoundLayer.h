#pragma once

// Whose volume a sound of a motion follows. Only INGAME and DIRECTION are heard.

#include "engine/core/Reflect.h"

namespace halvard {

enum class MotionSoundLayer { INGAME, UI, DIRECTION, All };
NAMES(MotionSoundLayer, INGAME, UI, DIRECTION, All)

}  // namespace halvard
