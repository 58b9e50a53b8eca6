/*
 * Caps the rows that the camera on the same object draws, going by the screen's size and the
 * quality setting. beforeCull works the cap out anew, so a changed setting or screen counts from
 * the next cull; onDisable lifts it.
 */
#include "client/world/camera/CameraRenderPineline.h"

#include "client/game/rules/settings/Settings.h"
#include "engine/objects/Engine.h"

namespace halvard {

COMPONENT(CameraRenderPineline)

int32_t CameraRenderPineline::reducedHeight(int32_t width, int32_t height, int32_t quality) {
    constexpr struct {
        int32_t rows;
        float expectedPart;  // of a large screen
    } steps[] = {{480, 0.6f}, {720, 0.8f}, {900, 1}, {1080, 1}};
    constexpr int32_t largeFrom = 1100;
    const float aspect = float(width) / float(height);
    const bool isLarge = height > largeFrom && aspect >= 1.7f && aspect < 2.3f;
    // A 2560 by 1440 screen has an aspect of 1.78: quality 0 gives 480 rows, quality 3 gives 1080.
    // A negative quality turns huge as size_t and so ends here too.
    if (!isLarge || size_t(quality) >= std::size(steps)) return 0;
    const auto [rows, expectedPart] = steps[quality];
    return rows < int32_t(float(height) * expectedPart) ? rows : 0;
}

int32_t CameraRenderPineline::GetScaleDownSize(int32_t size) {
    for (int32_t height : {1080, 720, 480})
        if (size > height) return height;
    return 360;
}

void CameraRenderPineline::beforeCull() {
    object()->get<Camera>()->mostRows =
        reducedHeight(engine().screenWidth, engine().screenHeight, get(Setting::QualityBtn1));
}

void CameraRenderPineline::onDisable() {
    if (auto camera = object()->get<Camera>()) camera->mostRows = 0;
}

}  // namespace halvard
