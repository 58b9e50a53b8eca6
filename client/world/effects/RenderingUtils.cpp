#include "client/world/effects/RenderingUtils.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void RenderingUtils::SetupDissolve(Materials, Color) {
    NOT_BUILT("RenderingUtils.SetupDissolve");
}

void RenderingUtils::ActiveDissolve(Materials, bool, bool) {
    NOT_BUILT("RenderingUtils.ActiveDissolve");
}

void RenderingUtils::ApplyDissolveStrength(Materials, float) {
    NOT_BUILT("RenderingUtils.ApplyDissolveStrength");
}

void RenderingUtils::ActiveRimLighting(Materials, bool) {
    NOT_BUILT("RenderingUtils.ActiveRimLighting");
}

void RenderingUtils::ApplyRimIntensity(Materials, Color, float, float) {
    NOT_BUILT("RenderingUtils.ApplyRimIntensity");
}

void RenderingUtils::ChangeShaderQuality(SceneObject&, int) {
    NOT_BUILT("RenderingUtils.ChangeShaderQuality");
}

}  // namespace halvard
