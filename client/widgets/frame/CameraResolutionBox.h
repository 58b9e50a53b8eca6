#pragma once

// Black bars for screens that are much narrower or wider than the design.

#include "engine/objects/Component.h"

namespace halvard {

// Narrows the camera on its object, of the world or of the UI, to 16:9 while the screen's width by height
// lies outside 1.7 to 2.3.
class CameraResolutionBox : public Component {
public:
    static float GetLetterBoxScale(int width, int height);  // width by height; -1 if that needs no bars
    void SetResolutionBox();

    void onEnable() override { SetResolutionBox(); }
    void onFrame() override { SetResolutionBox(); }

private:
    bool boxEnable = false;
};

}  // namespace halvard
