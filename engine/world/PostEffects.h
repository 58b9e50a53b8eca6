#pragma once

// Pictures that cameras draw into, and what happens to the finished picture. Of the latter only the values
// are kept: nothing is blurred.

#include "engine/content/Texture.h"
#include "engine/core/Layers.h"
#include "engine/objects/Listed.h"

namespace halvard {

inline constexpr int largestTextureSize = 4096;

// A picture for a while; giving it back twice does no harm.
Ref<RenderTexture> temporaryTexture(int width, int height);
void releaseTemporary(const Ref<RenderTexture>& texture);

// Beside a camera.
class PostProcessLayer : public Component {
public:
    Ref<SceneObject> trigger;  // whose place decides which volumes count
    uint32_t volumeLayers = allLayers;
    bool finalCopy = true;
    FIELDS(PostProcessLayer, trigger, volumeLayers, finalCopy)
};

struct DepthOfField {
    bool active = false, enabled = false;
    float focusDistance = 10, aperture = 5.6f, focalLength = 50;
    int kernelSize = 1;  // 0 small, 1 medium ...
    bool overridesFocusDistance = false, overridesAperture = false, overridesFocalLength = false,
         overridesKernelSize = false;
    FIELDS(DepthOfField, active, enabled, focusDistance, aperture, focalLength, kernelSize,
           overridesFocusDistance, overridesAperture, overridesFocalLength, overridesKernelSize)
};

class PostProcessVolume : public Listed<PostProcessVolume> {
public:
    float weight = 1;
    DepthOfField depthOfField;
    FIELDS(PostProcessVolume, weight, depthOfField)
};

}  // namespace halvard
