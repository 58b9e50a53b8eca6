/*
 * Builds a frame from back to front, world, films, then widgets, on one cleared screen; the shared
 * textures are swept last, after each renderer has had its turn to ask for them.
 */
#include "engine/render/FrameRenderer.h"

#include "engine/objects/Engine.h"
#include "engine/platform/Folders.h"

namespace halvard {

FrameRenderer::FrameRenderer()
    : painter_(textures_), world_(textures_, painter_), ui_(fontFile(), textures_, painter_) {
    ui_.standIns = true;
}

void FrameRenderer::draw() {
    const int width = engine().screenWidth, height = engine().screenHeight;
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    painter_.beginFrame();
    world_.draw();
    films_.draw();
    for (const auto& root : findAll<UiRoot>()) ui_.draw(*root, width, height);
    textures_.dropUnused();
}

}  // namespace halvard
