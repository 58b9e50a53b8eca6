#pragma once

// Compiles the shaders of the content before anything is drawn with them.

#include "engine/core/NotBuilt.h"

namespace halvard {

class ShaderWarmer {
public:
    static void WarmupShaderVariant() { NOT_BUILT("ShaderWarmer.WarmupShaderVariant"); }
};

}  // namespace halvard
