#pragma once

// Draws small frames and tells which colours lie where: exact values are the driver's business.

#include "engine/render/Screenshot.h"
#include "tests/engine/ui/UiTest.h"

namespace halvard {

struct RenderTest : UiTest {
    static constexpr Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1}, black{0, 0, 0, 1};
    Ref<Texture> shot;

    void take() { shot = new Texture("shot", screenshot()); }
    // The strong ones of "rgb", at a place in the UI.
    std::string colorAt(int x, int y) const {
        const auto pixel = shot->pixel(640 + x, 360 + y);
        std::string strong;
        for (size_t i = 0; i < 3; ++i)
            if (pixel[i] > 127) strong += "rgb"[i];
        return strong;
    }
};

}  // namespace halvard
