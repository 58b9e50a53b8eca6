#include "engine/render/WorldRenderer.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

namespace halvard {
namespace {

const char* vertexSource = R"(
uniform mat4 toWorld, toScreen;
uniform vec4 tiling;
layout(location = 0) in vec3 place;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 at;
out vec3 worldPlace, worldNormal;
out vec2 textureAt;
void main() {
    vec4 world = toWorld * vec4(place, 1.0);
    gl_Position = toScreen * world;
    worldPlace = world.xyz;
    worldNormal = mat3(toWorld) * normal;
    textureAt = at * tiling.zw + tiling.xy;
})";

const char* fragmentSource = R"(
uniform sampler2D picture;
uniform vec4 color;
uniform vec3 eye, sunDirection, sunColor, ambient, fogColor;
uniform vec2 fogRange;
uniform float lit;
in vec3 worldPlace, worldNormal;
in vec2 textureAt;
out vec4 result;
void main() {
    vec4 base = texture(picture, textureAt) * color;
    float facing = max(dot(normalize(worldNormal), -sunDirection), 0.0);
    base.rgb *= mix(vec3(1.0), ambient + sunColor * facing, lit);
    float fog = clamp((distance(eye, worldPlace) - fogRange.x) / max(fogRange.y - fogRange.x, 0.001), 0.0, 1.0);
    result = vec4(mix(base.rgb, fogColor, fog), base.a);
})";

constexpr int firstTransparent = 3000;  // queue

}  // namespace

WorldRenderer::WorldRenderer(TextureStore& textures)
    : textures_(textures), program_(vertexSource, fragmentSource) {
    const uint8_t white[] = {255, 255, 255, 255};
    white_ = gl::makeTexture(GL_RGBA, 1, 1, GL_RGBA, white);
}

void WorldRenderer::draw() {
    shapes_.dropUnused();
    drawCameras([this](Camera& camera) { draw(camera); });
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

void WorldRenderer::draw(Camera& camera) {
    glBindFramebuffer(GL_FRAMEBUFFER, camera.target ? textures_.target(camera.target) : 0);
    const Rect pixels = camera.pixels();
    const Vec2 size = pixels.size();
    glViewport(int(pixels.min.x), int(pixels.min.y), int(size.x), int(size.y));
    glEnable(GL_SCISSOR_TEST);
    glScissor(int(pixels.min.x), int(pixels.min.y), int(size.x), int(size.y));
    const Color back = camera.background;
    glClearColor(back.r, back.g, back.b, back.a);
    glDepthMask(GL_TRUE);
    if (camera.clear != Camera::Clear::Nothing)
        glClear(GL_DEPTH_BUFFER_BIT | (camera.clear == Camera::Clear::Depth ? 0 : GL_COLOR_BUFFER_BIT));
    glDisable(GL_SCISSOR_TEST);

    glEnable(GL_DEPTH_TEST);
    glEnable(GL_BLEND);
    glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
    glUseProgram(program_);
    program_.set("toScreen", camera.projection() * camera.view());
    program_.set("eye", camera.object()->position());
    light();
    for (const Item& item : seen(camera)) draw(item, camera);
    glDepthMask(GL_TRUE);
}

std::vector<WorldRenderer::Item> WorldRenderer::seen(const Camera& camera) const {
    const Frustum frustum = camera.frustum();
    std::vector<Item> items;
    for (Renderer* renderer : Renderer::allRunning()) {
        if (!(camera.layers >> renderer->object()->layer & 1)) continue;
        const Box bounds = renderer->worldBounds();
        if (!frustum.sees(bounds)) continue;
        const float distance = glm::distance(bounds.center(), camera.object()->position());
        for (const auto& material : renderer->sharedMaterials())
            items.push_back({renderer, material, material ? material->renderQueue() : 2000, distance});
        if (renderer->sharedMaterials().empty()) items.push_back({renderer, nullptr, 2000, distance});
    }
    // What lies behind a transparent thing has to be there before it.
    std::sort(items.begin(), items.end(), [](const Item& a, const Item& b) {
        if (a.queue != b.queue) return a.queue < b.queue;
        if (a.renderer->sortingOrder != b.renderer->sortingOrder)
            return a.renderer->sortingOrder < b.renderer->sortingOrder;
        return a.queue < firstTransparent ? a.distance < b.distance : a.distance > b.distance;
    });
    return items;
}

void WorldRenderer::draw(const Item& item, const Camera& camera) {
    const Shape& shape = shapes_.get(*item.renderer, camera);
    if (!shape.count) return;
    static const ShaderProperty baseColor("_BaseColor"), baseMap("_BaseMap");
    const Material* material = item.material.get();
    Ref<Texture> picture = material ? material->get<Ref<Texture>>(baseMap) : nullptr;
    Color color = material && material->find(baseColor) ? material->get<Color>(baseColor) : Color();
    bool lit = !material || !material->shader || material->shader->program != Shader::Program::Unlit;
    bool inWorld = false;
    if (auto* sprite = dynamic_cast<const SpriteRenderer*>(item.renderer)) {
        picture = sprite->picture;
        color = sprite->color;
        lit = false;
    } else if (auto* line = dynamic_cast<const LineRenderer*>(item.renderer)) {
        color = line->startColor;
        lit = false;
        inWorld = line->inWorld;
    }
    const auto* skinned = dynamic_cast<const SkinnedMeshRenderer*>(item.renderer);
    const SceneObject& place = skinned && skinned->rootBone ? *skinned->rootBone : *item.renderer->object();
    const auto tiling = material ? material->tiling(baseMap) : Material::Tiling();
    program_.set("toWorld", inWorld ? Mat4(1) : place.toWorld());
    program_.set("tiling", Vec4(tiling.offset, tiling.scale));
    program_.set("color", Vec4(color.r, color.g, color.b, color.a));
    program_.set("lit", lit ? 1.0f : 0.0f);
    glDepthMask(item.queue < firstTransparent);
    glBindTexture(GL_TEXTURE_2D, picture ? textures_.get(picture) : GLuint(white_));
    glBindVertexArray(shape.array);
    glDrawElements(GL_TRIANGLES, shape.count, GL_UNSIGNED_INT, nullptr);
}

void WorldRenderer::light() {
    program_.set("sunDirection", glm::normalize(Vec3(0.4f, -1, 0.6f)));
    program_.set("sunColor", Vec3(0.75f));
    program_.set("ambient", Vec3(0.4f));
    program_.set("fogColor", Vec3(0));
    program_.set("fogRange", Vec2(1e6f, 2e6f));
}

}  // namespace halvard
