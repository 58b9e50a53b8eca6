/*
 * Fits the viewport of the cameras on an object to the shape of the screen. The size is asked
 * again each frame, so a change of it is followed.
 */
#include "client/widgets/frame/CameraResolutionBox.h"

#include "client/widgets/frame/UIMgr.h"
#include "engine/objects/Engine.h"
#include "engine/ui/UiRoot.h"
#include "engine/world/Camera.h"

namespace halvard {

COMPONENT(CameraResolutionBox)

float CameraResolutionBox::GetLetterBoxScale(int width, int height) {
    // Whole numbers keep the limits exact: 1700 by 1000 still fits, 2300 by 1000 does not.
    const bool fits = width * 10 >= height * 17 && width * 10 < height * 23;
    return fits || width <= 0 || height <= 0 ? -1 : float(width) / float(height);
}

void CameraResolutionBox::SetResolutionBox() {
    const float aspect =
        UIMgr::IgnoreLetterBox ? -1 : GetLetterBoxScale(engine().screenWidth, engine().screenHeight);
    // The frame in which the bars end goes on, to restore the full viewport.
    if (!std::exchange(boxEnable, aspect > 0) && !boxEnable) return;
    // 2400 by 1000 gives 1.35 and a width of about 0.74; 4:3 gives 0.75, which becomes the height.
    const float wider = boxEnable ? aspect / (16.0f / 9) : 1;
    const Rect viewport = Rect::around(Vec2(0.5f), wider < 1 ? Vec2(1, wider) : Vec2(1 / wider, 1));
    if (auto camera = object()->get<UiCamera>()) camera->viewport = viewport;
    if (auto camera = object()->get<Camera>()) camera->viewport = viewport;
}

}  // namespace halvard
