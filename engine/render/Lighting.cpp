/*
 * Works out what the programs need to know about light for one camera, and keeps the depth texture
 * into which the sun's view is drawn. The constructor goes in a fixed order: matrix and eye come
 * first, because fog, lamps and shadows are computed from them, and the sun's values are set
 * before addShadows() puts numbers into their spare fourth parts. Afterwards on() tells for a
 * single box which of the lights may matter. Shadow casters are drawn between beginDrawing() and
 * endDrawing().
 */
#include "engine/render/Lighting.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/objects/SceneObject.h"
#include "engine/render/Surface.h"
#include "engine/world/Camera.h"

namespace halvard {
namespace {

Vec4 shine(Color color, float intensity = 1) {
    return {Vec3(color.r, color.g, color.b) * intensity, 0};
}

// The oldest one that lights something which the camera sees.
const Light* sunOf(const Camera& camera) {
    const Light* sun = nullptr;
    for (const Light* light : Light::allRunning())
        if (light->kind == Light::Kind::Directional && light->layers & camera.layers &&
            (!sun || light->id() < sun->id()))
            sun = light;
    return sun;
}

}  // namespace

Lighting::Lighting(const Camera& camera) {
    view.toScreen = camera.projection() * camera.view();
    view.eye = Vec4(camera.object()->position(), 1);
    addAir(camera);
    addLamps(camera);
    const Light* sun = sunOf(camera);
    if (!sun) return;
    // A light shines along its forward axis, so the way to the sun is the opposite. Both lines set
    // w to 0; addShadows() has to come after them.
    view.towardsSun = Vec4(-sun->object()->forward(), 0);
    view.sunColor = shine(sun->color, sun->intensity);
    if (sun->shadows != Light::Shadows::None && quality().shadowDistance > 0) addShadows(camera, *sun);
}

void Lighting::addAir(const Camera& camera) {
    const Environment& air = environment();
    const bool graded = air.ambient == Ambient::Gradient;
    view.fromAbove = shine(graded ? air.skyColor : air.ambientLight, air.ambientIntensity);
    view.fromAround = shine(graded ? air.equatorColor : air.ambientLight, air.ambientIntensity);
    view.fromBelow = shine(graded ? air.groundColor : air.ambientLight, air.ambientIntensity);
    view.fogColor = shine(air.fogColor);
    view.zenithColor = shine(air.zenithColor);
    if (!air.fog) return;
    // The fog is whole where the view ends, so that the land meets the sky without an edge.
    const float end = std::min(air.fogEnd, camera.farPlane), start = std::min(air.fogStart, end * 0.8f);
    // The dot product of this plane with a point (x, y, z, 1) is the amount of fog, measured along
    // the view's axis. With a start of 50 and an end of 250, a point 150 ahead gets (150 - 50) /
    // 200 = 0.5. The lower bound avoids a division by zero.
    const Vec3 ahead = camera.object()->forward();
    view.fogPlane = Vec4(ahead, -glm::dot(ahead, Vec3(view.eye)) - start) / std::max(end - start, 0.001f);
}

void Lighting::addLamps(const Camera& camera) {
    const Frustum frustum(view.toScreen);
    std::vector<std::pair<float, const Light*>> lamps;
    for (const Light* light : Light::allRunning()) {
        const Vec3 place = light->object()->position();
        if (light->kind == Light::Kind::Point && light->layers & camera.layers && light->range > 0 &&
            light->intensity > 0 && frustum.sees(place, light->range))
            lamps.emplace_back(glm::distance(place, Vec3(view.eye)), light);
    }
    // The nearest come first, and those beyond mostLamps are left out. Places are filled without a
    // gap and with ranges above 0, since on() stops at the first that has none.
    std::sort(lamps.begin(), lamps.end());
    for (size_t i = 0; i < std::min(lamps.size(), ViewValues::mostLamps); ++i) {
        const Light& lamp = *lamps[i].second;
        view.lampPlaces[i] = Vec4(lamp.object()->position(), lamp.range);
        view.lampColors[i] = shine(lamp.color, lamp.intensity);
    }
}

// The map covers a ball before the camera. It keeps its size and moves by whole texels, or edges would crawl.
void Lighting::addShadows(const Camera& camera, const Light& sun) {
    constexpr int smallest = 512, largest = 4096;
    constexpr float tallestCaster = 60;
    // A size set at the light wins; otherwise quality 0 to 3 gives 512, 1024, 2048 or 4096.
    const int wanted =
        sun.shadowMapSize > 0 ? sun.shadowMapSize : smallest << std::clamp(quality().shadowResolution, 0, 3);
    shadowMapSize = std::min(wanted, largest);
    softShadows = sun.shadows == Light::Shadows::Soft;

    // A distance of 42 gives 25.2, so a radius of 26; with 2048 texels, each covers 52 / 2048,
    // about 0.025. The ball's middle lies 0.6 radii ahead of the eye, so it reaches 0.4 radii
    // behind it and 1.6 ahead.
    const float radius = std::ceil(quality().shadowDistance * 0.6f),
                texel = 2 * radius / float(shadowMapSize);
    const Quat toSun = glm::conjugate(sun.object()->rotation());
    const Vec3 middle =
        glm::round(toSun * (Vec3(view.eye) + camera.object()->forward() * radius * 0.6f) / texel) * texel;
    const Vec3 low = middle - radius, high = middle + radius;
    // The depth range is longer than the ball, so that things up to 60 nearer to the sun still
    // cast shadows into it.
    toShadowMap =
        glm::orthoLH_NO(low.x, high.x, low.y, high.y, low.z - tallestCaster, high.z + tallestCaster) *
        glm::mat4_cast(toSun);
    // Screen coordinates from -1 to 1 become 0 to 1, as reading the map and comparing depths need
    // them.
    view.toShadows = glm::scale(glm::translate(Mat4(1), Vec3(0.5f)), Vec3(0.5f)) * toShadowMap;
    view.towardsSun.w = texel;
    view.sunColor.w = sun.shadowStrength;
}

// A lamp counts if the point of the box closest to it is within its range. The box is shadowed if,
// seen by the sun, it touches the cube that the map covers.
Features Lighting::on(const Box& bounds) const {
    Features features = 0;
    for (size_t i = 0; i < ViewValues::mostLamps && view.lampPlaces[i].w > 0; ++i) {
        const Vec4 lamp = view.lampPlaces[i];
        features |= featureBit(Feature::Lamps, glm::distance(bounds.closest(lamp), Vec3(lamp)) < lamp.w);
    }
    if (shadowMapSize && bounds.transformed(toShadowMap).overlaps({Vec3(-1), Vec3(1)}))
        features |= featureBit(Feature::Shadowed);
    return features;
}

// Call it only with a shadowMapSize above 0: a fresh map would otherwise make no target and bind
// framebuffer 0.
void ShadowMap::beginDrawing(const Lighting& lighting) {
    if (std::exchange(size_, lighting.shadowMapSize) != lighting.shadowMapSize) {
        depths_ = gl::makeTexture(GL_DEPTH_COMPONENT16, size_, size_, GL_DEPTH_COMPONENT, nullptr,
                                  GL_UNSIGNED_SHORT);
        // With comparison on, a lookup returns whether a depth passes, and linear filtering blends
        // the answers of neighbouring texels, which softens the edge.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
        target_ = gl::make<gl::Framebuffer>(glGenFramebuffers);
        glBindFramebuffer(GL_FRAMEBUFFER, target_);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, depths_, 0);
    }
    glBindTexture(GL_TEXTURE_2D, depths_);
    for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, lighting.softShadows ? GL_LINEAR : GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, target_);
    glViewport(0, 0, size_, size_);
    glClear(GL_DEPTH_BUFFER_BIT);
    glEnable(GL_POLYGON_OFFSET_FILL);
    // Depths are pushed away from the sun a little, or lit surfaces would shadow themselves in
    // stripes.
    glPolygonOffset(1, 4);
}

// The map's framebuffer and viewport remain set; the caller has to set its own before drawing on.
void ShadowMap::endDrawing() {
    glDisable(GL_POLYGON_OFFSET_FILL);
    glActiveTexture(GL_TEXTURE0 + Surface::Shadows);
    glBindTexture(GL_TEXTURE_2D, depths_);
    glActiveTexture(GL_TEXTURE0);
}

}  // namespace halvard
