#pragma once

// On a world camera: on large screens it draws a smaller picture, as the graphics quality asks, which is then
// scaled up.

#include "engine/world/Camera.h"

namespace halvard {

class CameraRenderPineline : public Component, public CameraWatcher {
public:
    // The rows of the picture for a screen and a quality from 0 to 3; 0 for all that the screen has.
    static int32_t reducedHeight(int32_t width, int32_t height, int32_t quality);
    static int32_t GetScaleDownSize(int32_t size);  // the next lower usual height

    void beforeCull() override;
    void onDisable() override;
};

}  // namespace halvard
