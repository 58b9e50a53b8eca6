#pragma once

// Draws a whole frame: what the world's cameras see, films, and the UI roots over it all, the oldest first.

#include "engine/render/FilmRenderer.h"
#include "engine/render/UiRenderer.h"
#include "engine/render/WorldRenderer.h"

namespace halvard {

// Needs a Window, which must outlive it. Raises an error if the font is missing.
class FrameRenderer {
public:
    FrameRenderer();

    void draw();                                                   // at the engine's screen size
    void keepPicturesOnCard() { textures_.forgetsPixels = true; }  // when no other renderer will draw them

private:
    TextureStore textures_;
    Painter painter_;
    WorldRenderer world_;
    FilmRenderer films_;
    UiRenderer ui_;
};

}  // namespace halvard
