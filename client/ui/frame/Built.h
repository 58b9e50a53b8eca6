#pragma once

// Some screens are still to come. Whoever leads to one asks here first, and then leaves the game as it is.

#include <string_view>

#include "engine/core/SceneObject.h"

namespace halvard {

// If not, the log names it, and a player who has asked for it is told.
bool isBuilt(std::string_view screenClass, bool wasTapped = true);

template <class Screen>
bool isBuilt() {
    return isBuilt(classInfo<Screen>().name);
}

}  // namespace halvard
