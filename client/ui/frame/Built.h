#pragma once

// Some screens are still to come. Whoever leads to one asks here first, and then leaves the game as it is.

#include <string_view>

#include "engine/core/SceneObject.h"

namespace halvard {

bool isBuilt(std::string_view screenClass);  // if not, tells the player, and the log names it

template <class Screen>
bool isBuilt() {
    return isBuilt(classInfo<Screen>().name);
}

}  // namespace halvard
