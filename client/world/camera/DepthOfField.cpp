// The part of CameraManager that blurs the background of a close-up.

#include <glm/geometric.hpp>

#include "client/world/camera/CameraManager.h"
#include "client/world/camera/FollowRig.h"
#include "engine/world/PostEffects.h"

namespace halvard {

void CameraManager::StartDofEffect() {
    // A call while the routine still runs changes nothing, so there is one routine at a time.
    if (dof_.done() && running()) dof_ = start(UpdateDofAsync());
}

void CameraManager::StopDofEffect() {
    // StartDofEffect does not set this again: after a stop, restarting the routine alone brings no
    // blur back.
    IsDofSchedulerActivated = false;
    ActiveDepthOfField(false);
    stop(dof_);
}

Routine CameraManager::UpdateDofAsync() {
    constexpr float nearest = 4.85f, farthest = 5.5f;
    for (;; co_await seconds(0.25f)) {
        // Without a rig the distance is 0, which lies below nearest and so counts as no close-up.
        const float distance =
            FollowRig ? glm::distance(FollowRig->object()->position(), FollowRig->GetFollowTargetPosition())
                      : 0;
        const bool isCloseUp =
            IsDofSchedulerActivated && ZoomOutPer <= 0 && distance >= nearest && distance <= farthest;
        ActiveDepthOfField(isCloseUp);
        if (!isCloseUp && MainCamera()) _MainCamera->depthTexture = false;
        // A close-up turns the vertex animation off, unless the shadow keyword is on; then it
        // stays as it was.
        if (!isCloseUp || !shaderGlobals().keyword("_VERTEX_ANIMATION_SHADOW"))
            shaderGlobals().setKeyword("_VERTEX_ANIMATION", !isCloseUp);
    }
}

void CameraManager::ActiveDepthOfField(bool isActive) {
    const auto layer = PostProcessLayerForMainCamera();
    if (!layer || !_MainCamera->enabled()) return;
    for (PostProcessVolume* volume : PostProcessVolume::allRunning()) {
        if (volume->weight <= 0 || !(layer->volumeLayers & layerBit(volume->object()->layer))) continue;
        DepthOfField& blur = volume->depthOfField;
        blur.active = blur.enabled = isActive;
        blur.overridesFocusDistance = blur.overridesAperture = blur.overridesKernelSize = isActive;
        blur.overridesFocalLength = false;
        if (isActive) {
            blur.focusDistance = 4.5f;
            // Chosen from the aperture before the step below. From 3.5 the first pass gives kernel
            // 0 and aperture 1.25, the second kernel 1 and aperture 1.025. Switching off goes back
            // to 3.5.
            blur.kernelSize = blur.aperture <= 1.5f ? 1 : 0;
        }
        blur.aperture = isActive ? lerp(1.f, blur.aperture, 0.1f) : 3.5f;
    }
}

}  // namespace halvard
