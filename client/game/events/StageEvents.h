#pragma once

// The way into a stage.

#include "client/base/Event.h"

namespace halvard {

EVENT(SceneLodingComplete)  // the server knows that the stage stands

}  // namespace halvard
