#pragma once

// For programs without a window. To look at a screen from within its test:
//
//     writeImage("shop.png", screenshot());

#include "engine/content/Texture.h"

namespace halvard {

// What a window of the engine's screen size would show now. Needs neither a display nor a graphics card.
Image screenshot();

}  // namespace halvard
