/*
 * Draws one frame into an offscreen window of the engine's screen size and hands back its picture.
 */
#include "engine/render/Screenshot.h"

#include "engine/objects/Engine.h"
#include "engine/render/FrameRenderer.h"
#include "engine/render/Window.h"

namespace halvard {

Image screenshot() {
    // Comes first and outlives the renderer, which needs the window's graphics context.
    const Window window({.width = engine().screenWidth, .height = engine().screenHeight, .offscreen = true});
    FrameRenderer().draw();
    return window.picture();
}

}  // namespace halvard
