/*
 * Logs at message level; NOT_BUILT limits this to once per place of use.
 */
#include "engine/core/NotBuilt.h"

#include <string>

#include "engine/core/Log.h"

namespace halvard {

void reportNotBuilt(std::string_view operation) {
    logMessage("not built yet: " + std::string(operation));
}

}  // namespace halvard
