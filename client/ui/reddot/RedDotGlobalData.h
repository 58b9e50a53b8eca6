#pragma once

#include "engine/core/NotBuilt.h"

namespace halvard {

// Which letters the character has read.
class RedDotGlobalData {
public:
    void Reset() { NOT_BUILT("RedDotGlobalData.Reset"); }
};

}  // namespace halvard
