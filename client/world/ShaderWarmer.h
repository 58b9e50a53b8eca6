#pragma once

// Compiles the shaders of the content before anything is drawn with them.

namespace halvard {

class ShaderWarmer {
public:
    static void WarmupShaderVariant();
};

}  // namespace halvard
