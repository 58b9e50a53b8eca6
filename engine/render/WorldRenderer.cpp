#include "engine/render/WorldRenderer.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/world/Environment.h"
#include "engine/world/Material.h"
#include "engine/world/Particles.h"

namespace halvard {
namespace {

const char* worldVertexSource = R"(
uniform mat4 toWorld, toScreen;
uniform vec4 tiling;
layout(location = 0) in vec3 place;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 at;
layout(location = 3) in vec4 tint;
out vec3 worldPlace, worldNormal;
out vec2 textureAt;
out vec4 vertexColor;
void main() {
    vec4 world = toWorld * vec4(place, 1.0);
    gl_Position = toScreen * world;
    worldPlace = world.xyz;
    worldNormal = mat3(toWorld) * normal;
    textureAt = at * tiling.zw + tiling.xy;
    vertexColor = tint;
})";

const char* worldFragmentSource = R"(
uniform sampler2D picture;
uniform vec4 color;
uniform vec3 eye, sunDirection, sunColor, ambient, fogColor;
uniform vec2 fogRange;
uniform vec4 lampPlaces[4];  // with their range
uniform vec3 lampColors[4];
uniform float lit;
in vec3 worldPlace, worldNormal;
in vec2 textureAt;
in vec4 vertexColor;
out vec4 result;
void main() {
    vec4 base = texture(picture, textureAt) * color * vertexColor;
    vec3 normal = normalize(worldNormal);
    vec3 light = ambient + sunColor * max(dot(normal, -sunDirection), 0.0);
    for (int i = 0; i < 4; ++i) {
        vec3 way = lampPlaces[i].xyz - worldPlace;
        float near = max(1.0 - length(way) / max(lampPlaces[i].w, 0.001), 0.0);
        light += lampColors[i] * near * near * max(dot(normal, normalize(way)), 0.0);
    }
    base.rgb *= mix(vec3(1.0), light, lit);
    float fog = clamp((distance(eye, worldPlace) - fogRange.x) / max(fogRange.y - fogRange.x, 0.001), 0.0, 1.0);
    result = vec4(mix(base.rgb, fogColor, fog), base.a);
})";

constexpr int firstTransparent = 3000;  // queue

Vec3 vector(Color color) {
    return {color.r, color.g, color.b};
}

}  // namespace

WorldRenderer::WorldRenderer(TextureStore& textures)
    : textures_(textures), program_(worldVertexSource, worldFragmentSource) {
    const uint8_t white[] = {255, 255, 255, 255};
    white_ = gl::makeTexture(GL_RGBA, 1, 1, GL_RGBA, white);

    constexpr int side = 32;
    std::vector<uint8_t> glow(side * side * 4, 255);
    for (int i = 0; i < side * side; ++i) {
        const float distance = glm::length(Vec2(i % side, i / side) / (side / 2.0f - 0.5f) - 1.0f);
        glow[size_t(i) * 4 + 3] = uint8_t(255 * std::max(1 - distance, 0.0f));
    }
    spark_ = gl::makeTexture(GL_RGBA, side, side, GL_RGBA, glow.data());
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
    light(camera);
    for (const Item& item : seen(camera)) draw(item, camera);
    glDepthMask(GL_TRUE);
}

std::vector<WorldRenderer::Item> WorldRenderer::seen(const Camera& camera) const {
    const Frustum frustum = camera.frustum();
    std::vector<Item> items;
    for (Renderer* renderer : Renderer::allRunning()) {
        if (!(camera.layers & layerBit(renderer->object()->layer))) continue;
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
    const bool solid = dynamic_cast<const MeshRenderer*>(item.renderer) != nullptr;
    const bool lit =
        solid && (!material || !material->shader || material->shader->program == Shader::Program::Lit);
    if (auto* sprite = dynamic_cast<const SpriteRenderer*>(item.renderer)) picture = sprite->picture;
    const auto* line = dynamic_cast<const LineRenderer*>(item.renderer);
    const auto* skinned = dynamic_cast<const SkinnedMeshRenderer*>(item.renderer);
    const SceneObject& place = skinned && skinned->rootBone ? *skinned->rootBone : *item.renderer->object();
    const auto tiling = material ? material->tiling(baseMap) : Material::Tiling();
    program_.set("toWorld", line && line->inWorld ? Mat4(1) : place.toWorld());
    program_.set("tiling", Vec4(tiling.offset, tiling.scale));
    program_.set("color", Vec4(color.r, color.g, color.b, color.a));
    program_.set("lit", lit ? 1.0f : 0.0f);
    glDepthMask(item.queue < firstTransparent);
    glBindTexture(GL_TEXTURE_2D,
                  picture ? textures_.get(picture)
                          : GLuint(dynamic_cast<const ParticleRenderer*>(item.renderer) ? spark_ : white_));
    glBindVertexArray(shape.array);
    glDrawElements(GL_TRIANGLES, shape.count, GL_UNSIGNED_INT, nullptr);
}

void WorldRenderer::light(const Camera& camera) {
    auto shining = [](const Light& light) { return vector(light.color) * light.intensity; };
    const auto suns = lightsOf(Light::Kind::Directional, 0);
    program_.set("sunDirection", suns.empty() ? Vec3(0, -1, 0) : suns[0]->object()->forward());
    program_.set("sunColor", suns.empty() ? Vec3(0) : shining(*suns[0]));

    const Vec3 eye = camera.object()->position();
    auto lamps = lightsOf(Light::Kind::Point, 0);
    std::sort(lamps.begin(), lamps.end(), [&](const auto& a, const auto& b) {
        return glm::distance(a->object()->position(), eye) < glm::distance(b->object()->position(), eye);
    });
    for (size_t i = 0; i < 4; ++i) {
        const std::string place = "[" + std::to_string(i) + "]";
        const Light* lamp = i < lamps.size() ? lamps[i].get() : nullptr;
        program_.set(("lampPlaces" + place).c_str(),
                     lamp ? Vec4(lamp->object()->position(), lamp->range) : Vec4(0));
        program_.set(("lampColors" + place).c_str(), lamp ? shining(*lamp) : Vec3(0));
    }

    const Environment& air = environment();
    program_.set("ambient", vector(air.ambient == Ambient::Gradient ? air.equatorColor : air.ambientLight) *
                                air.ambientIntensity);
    program_.set("fogColor", vector(air.fogColor));
    program_.set("fogRange", air.fog ? Vec2(air.fogStart, air.fogEnd) : Vec2(1e6f, 2e6f));
}

}  // namespace halvard
