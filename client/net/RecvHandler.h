#pragma once

// Hands the game server's messages to those who wait for them.

#include <string>
#include <vector>

#include "engine/core/NotBuilt.h"

namespace halvard::RecvHandler {

// The latest requests and answers, in development mode.
inline std::vector<std::string> CallResNames() {
    NOT_BUILT("RecvHandler.CallResNames");
    return {};
}

}  // namespace halvard::RecvHandler
