/*
 * Holds the warm-up entry point, whose body is a NOT_BUILT marker.
 */
#include "client/world/ShaderWarmer.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void ShaderWarmer::WarmupShaderVariant() {
    NOT_BUILT("ShaderWarmer.WarmupShaderVariant");
}

}  // namespace halvard
