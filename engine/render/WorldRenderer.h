#pragma once

// Draws what the world's cameras see.

#include "engine/core/Rect.h"
#include "engine/render/Lighting.h"
#include "engine/render/Painter.h"

namespace halvard {

class WorldRenderer {
public:
    WorldRenderer(TextureStore& textures, Painter& painter) : textures_(textures), painter_(painter) {}

    void draw();

private:
    void draw(const Camera& camera);
    void gather(const Camera& camera, const Lighting& lighting);
    void drawShadows(const Lighting& lighting);
    void drawView(const Camera& camera, const Lighting& lighting, GLuint target, const Rect& pixels);

    TextureStore& textures_;
    Painter& painter_;
    ShadowMap shadows_;
    std::vector<Painter::Draw> seen_, casters_;
    Ref<RenderTexture> view_;  // of a camera that cannot draw into the window itself
};

}  // namespace halvard
