/*
 * Draws the world for one camera after another. For each, gather collects the renderers it sees
 * and those that cast shadows, drawShadows fills the shadow map, and drawView paints the seen ones
 * into the camera's texture, the window or a picture in between. The shadow map has to be drawn
 * before the view that uses it. The two lists hold only for the camera under way.
 */
#include "engine/render/WorldRenderer.h"

#include <glm/geometric.hpp>
#include <glm/matrix.hpp>

#include "engine/ui/Panel.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Renderer.h"

namespace halvard {
namespace {

// With room for the limbs of a body to swing.
Box reachOf(const Renderer& renderer) {
    const Box bounds = renderer.worldBounds();
    if (renderer.kind() != Renderer::Kind::SkinnedMesh) return bounds;
    // Half the diagonal, at least 1 unit, is added on every side: a box of 3 by 4 by 0 grows by
    // 2.5.
    const float room = std::max(glm::length(bounds.size()) * 0.5f, 1.f);
    return {bounds.min - room, bounds.max + room};
}

}  // namespace

void WorldRenderer::draw() {
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    drawCameras([this](Camera& camera) { draw(camera); });
    // A camera may leave its texture's frame buffer bound; what is drawn next goes to the window.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

void WorldRenderer::draw(const Camera& camera) {
    const Lighting lighting(camera);
    gather(camera, lighting);
    if (lighting.shadowMapSize) drawShadows(lighting);

    const Rect pixels = camera.pixels();
    if (camera.target) {
        drawView(camera, lighting, textures_.target(camera.target), pixels);
        return textures_.finish(camera.target);
    }
    // Copying the picture in between replaces all that lies beneath it, so a camera that keeps the
    // colours already there has to draw straight into the window.
    const bool coversAll = camera.clear == Camera::Clear::Sky || camera.clear == Camera::Clear::Color;
    const bool isStretched = camera.mostRows > 0 && pixels.size().y > float(camera.mostRows);
    // The window has one sample for each pixel.
    if (!coversAll || (!isStretched && textures_.samples == 1)) return drawView(camera, lighting, 0, pixels);

    // Keeps the proportions: 1920 by 1080 with at most 720 rows becomes 1280 by 720.
    const int height = isStretched ? camera.mostRows : std::max(int(pixels.size().y), 1),
              width = std::max(roundToInt(float(height) * pixels.size().x / pixels.size().y), 1);
    if (!view_ || view_->width() != width || view_->height() != height)
        view_ = new RenderTexture("view", width, height);
    drawView(camera, lighting, textures_.target(view_), {Vec2(0), Vec2(width, height)});
    textures_.finish(view_);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    // Reads from the buffer that finish left bound. The scissor test would cut this copy too, but
    // drawView has turned it off.
    glBlitFramebuffer(0, 0, width, height, int(pixels.min.x), int(pixels.min.y), int(pixels.max.x),
                      int(pixels.max.y), GL_COLOR_BUFFER_BIT, GL_LINEAR);
}

void WorldRenderer::gather(const Camera& camera, const Lighting& lighting) {
    const Frustum view(lighting.view.toScreen), sun(lighting.toShadowMap);
    painter_.forgetMaterials();  // the camera's watchers may have changed them
    seen_.clear();
    casters_.clear();
    for (const Renderer* renderer : Renderer::allRunning()) {
        if (!(camera.layers & layerBit(renderer->object()->layer))) continue;
        const Box bounds = reachOf(*renderer);
        const bool seen = view.sees(bounds);
        // Tested apart from the camera's view, as a thing outside it can still throw a shadow into
        // it.
        const bool casts =
            lighting.shadowMapSize && renderer->castsShadows && renderer->isMesh() && sun.sees(bounds);
        // Effects inside a UI root are left to the UI's own drawing.
        if ((!seen && !casts) || (isUiEffect(*renderer) && renderer->object()->inParents<UiRoot>())) continue;
        if (renderer->kind() == Renderer::Kind::SkinnedMesh)
            if (auto animator = renderer->object()->inParents<Animator>()) animator->onSeen();
        if (seen)
            painter_.add(seen_, *renderer, lighting.on(bounds),
                         glm::distance(bounds.center(), Vec3(lighting.view.eye)));
        if (casts) painter_.add(casters_, *renderer, featureBit(Feature::DepthOnly));
    }
    // drawView relies on this order, with the draws that blend at the end.
    Painter::sort(seen_);
    Painter::sort(casters_);
}

void WorldRenderer::drawShadows(const Lighting& lighting) {
    shadows_.beginDrawing(lighting);
    painter_.setView({.toScreen = lighting.toShadowMap}, {});
    painter_.paint(casters_);
    shadows_.endDrawing();
}

void WorldRenderer::drawView(const Camera& camera, const Lighting& lighting, GLuint target,
                             const Rect& pixels) {
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    for (auto area : {glViewport, glScissor})
        area(int(pixels.min.x), int(pixels.min.y), int(pixels.size().x), int(pixels.size().y));
    const Color back = camera.background;
    glClearColor(back.r, back.g, back.b, back.a);
    // Clearing ignores the viewport but obeys the scissor, so a camera with part of the window
    // clears only that part.
    glEnable(GL_SCISSOR_TEST);
    if (camera.clear != Camera::Clear::Nothing)
        glClear(GL_DEPTH_BUFFER_BIT | (camera.clear == Camera::Clear::Depth ? 0 : GL_COLOR_BUFFER_BIT));
    glDisable(GL_SCISSOR_TEST);

    const SceneObject& eye = *camera.object();
    painter_.setView(lighting.view, {eye.position(), eye.right(), eye.up()});
    // The sky comes after the opaque things, which spare it most of its pixels.
    const auto blended =
        std::find_if(seen_.begin(), seen_.end(), [](const auto& draw) { return draw.surface->blends(); });
    // If nothing blends, this range holds everything and the last one is empty.
    painter_.paint({seen_.begin(), blended});
    // A zenith colour of all zeros leaves the background colour in place of the sky.
    if (camera.clear == Camera::Clear::Sky && lighting.view.zenithColor != Vec4(0))
        painter_.paintSky(glm::inverse(lighting.view.toScreen));
    painter_.paint({blended, seen_.end()});
}

}  // namespace halvard
