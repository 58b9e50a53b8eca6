#pragma once

#include <string>

#include "engine/core/Log.h"

namespace halvard {

// For developers; players' builds stay silent.
inline void sessionLog(const std::string& text) {
    if (isDevelopmentBuild()) logMessage("[Session] " + text);
}

}  // namespace halvard
