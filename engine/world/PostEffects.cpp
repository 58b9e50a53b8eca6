/*
 * Makes a new render texture for each request and destroys it at once on release, keeping none for
 * reuse.
 */
#include "engine/world/PostEffects.h"

#include "engine/objects/SceneObject.h"

namespace halvard {

COMPONENT(PostProcessLayer)
COMPONENT(PostProcessVolume)

Ref<RenderTexture> temporaryTexture(int width, int height) {
    return new RenderTexture("temporary", width, height);
}

void releaseTemporary(const Ref<RenderTexture>& texture) {
    destroyNow(texture);
}

}  // namespace halvard
