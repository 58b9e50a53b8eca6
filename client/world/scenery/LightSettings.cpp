/*
 * Feeds the sun and its shadows to the shaders from frame to frame, scaled by the quality setting,
 * and switches the shader keyword for lamps near the camera. An enabled instance registers itself
 * in staticRef, which the query about shadows reads. Separate functions save the global
 * environment, put a fixed gradient lighting in its place and restore it.
 */
#include "client/world/scenery/LightSettings.h"

#include <glm/geometric.hpp>
#include <glm/gtc/color_space.hpp>

#include "client/base/Logger.h"
#include "client/game/rules/settings/Settings.h"
#include "client/world/camera/CameraManager.h"
#include "engine/objects/Time.h"
#include "engine/world/Material.h"

namespace halvard {
namespace {

struct ShadowStep {
    int resolution, mapSize;
    bool isAnimated = false;  // shadows sway with their trees
};

ShadowStep shadowStep() {
    constexpr ShadowStep steps[] = {{0, 1024}, {1, 2048}, {3, 4096}, {3, 4096, true}};
    // The cast makes a negative setting very large, so it gets the same fallback as one past the
    // end of the table.
    const auto quality = size_t(get(Setting::QualityBtn4));
    return quality < std::size(steps) ? steps[quality] : ShadowStep{1, 1024};
}

struct EnvironmentBackup : Environment {};

}  // namespace

COMPONENT(LightSettings)

void LightSettings::Initialize() {
    if (!staticRef) staticRef = findOne<LightSettings>();
}

void LightSettings::onEnable() {
    staticRef = this;
    mMainDirectionalLight = object()->get<halvard::Light>();
}

void LightSettings::onDisable() {
    // If another instance has been enabled since, that one keeps its place.
    if (staticRef == this) staticRef = nullptr;
}

void LightSettings::onFrame() {
    if (!mMainDirectionalLight)
        if (auto suns = lightsOf(Light::Kind::Directional, 0); !suns.empty()) mMainDirectionalLight = suns[0];
    // Without a sun the call goes through once, just for its error message; the flag keeps later
    // frames from repeating it.
    if (mMainDirectionalLight || !std::exchange(hasReportedNoSun_, true))
        SetupDirectionalLight(mMainDirectionalLight);
    if (mMainDirectionalLight) SetupRenderingProperties();
    if (!IsOctreeEnable && Time::now() >= nextCull_) CullLight();
}

void LightSettings::SetupDirectionalLight(const Ref<halvard::Light>& light) {
    if (!light) return Logger::Error("[LightSettings::SetupDirectionalLight] Directional Light is null");
    const Vec3 toLight = -light->object()->forward();
    const Vec3 color = Vec3(light->color.r, light->color.g, light->color.b) * light->intensity;
    ShaderValues& globals = shaderGlobals();
    globals.set("_MainLightPosition", Vec4(toLight, 0));
    globals.set("_LightDirection", Vec4(toLight, 1));
    globals.set("_MainLightColor", Vec4(glm::convertSRGBToLinear(color), light->intensity));
    globals.set("_ShadowBias", Vec4(0));
    globals.set("_MainLightShadowParams", Vec4(light->shadowStrength, 1, 0, 0));
    const ShadowStep step = shadowStep();
    quality().shadowResolution = step.resolution;
    // SetupRenderingProperties works out its texel sizes from this value, so it has to run after
    // this method.
    light->shadowMapSize = step.mapSize;
}

void LightSettings::SetupRenderingProperties() {
    // Without a graphics card the sun's shadows double the cost of a frame, so the lowest quality has none.
    Light::Shadows& shadows = mMainDirectionalLight->shadows;
    // The mode is noted before it may be overwritten with None, so that the sun gets its shadows
    // back when the quality rises again.
    if (shadows != Light::Shadows::None) sunShadows_ = shadows;
    shadows = get(Setting::QualityBtn4) == 0 ? Light::Shadows::None : sunShadows_;

    ShaderValues& globals = shaderGlobals();
    globals.setKeyword("_MAIN_LIGHT_SHADOWS", shadows != Light::Shadows::None);
    globals.setKeyword("_SHADOWS_SOFT", true);
    globals.setKeyword("_VERTEX_ANIMATION_SHADOW", shadowStep().isAnimated);

    const auto size = float(mMainDirectionalLight->shadowMapSize);
    // Half a texel, so that the four offsets lie diagonally around a sample: a map of 1024 gives
    // 1/2048.
    const float half = 0.5f / size;
    globals.set("_MainLightShadowmapSize", Vec4(1 / size, 1 / size, size, size));
    globals.set("_MainLightShadowOffset0", Vec4(-half, -half, 0, 0));
    globals.set("_MainLightShadowOffset1", Vec4(half, -half, 0, 0));
    globals.set("_MainLightShadowOffset2", Vec4(-half, half, 0, 0));
    globals.set("_MainLightShadowOffset3", Vec4(half, half, 0, 0));
}

// Asks for the remembered mode, so the lowest quality, which turns off only the current one, does
// not change the answer. Without an instance the answer is yes.
bool LightSettings::hasSunShadows() {
    return !staticRef || staticRef->sunShadows_ != Light::Shadows::None;
}

// Units choose their shaders by whether there are lamps around.
void LightSettings::CullLight() {
    constexpr float range = 100;
    nextCull_ = Time::now() + 0.1;
    const auto camera = CameraManager::instance()->MainCamera();
    const bool hasLamps = std::ranges::any_of(lightsOf(Light::Kind::Point, 0), [&](const auto& lamp) {
        return !camera || glm::distance(lamp->object()->position(), camera->object()->position()) <= range;
    });
    shaderGlobals().setKeyword("_ADDITIONAL_LIGHTS", hasLamps);
}

bool LightSettings::CheckValidLight(const Ref<halvard::Light>& light) {
    constexpr float MINIMUM_LIGHT_INTENSITY = 0.055f;
    return light && light->running() && light->intensity > MINIMUM_LIGHT_INTENSITY;
}

// The first valid light with shadows wins at once, however dim; only without one does the
// brightest count, and the earlier of two equals. Intensities 0.5 and 2 without shadows and then
// 0.3 with them give the third.
Ref<Light> LightSettings::JudgeMainDirectionalLight() const {
    Ref<halvard::Light> brightest;
    for (const auto& light : subLights) {
        if (!CheckValidLight(light)) continue;
        if (light->shadows != Light::Shadows::None) return light;
        if (!brightest || light->intensity > brightest->intensity) brightest = light;
    }
    return brightest;
}

void LightSettings::LightUp(bool isOn) {
    if (Light) Light->setEnabled(isOn);
    for (const auto& light : subLights)
        if (light) light->setEnabled(isOn);
}

void EnvironmentLighting::backupEnvironment() {
    onlyInstance<EnvironmentBackup>() = {environment()};
}

void EnvironmentLighting::restoreEnvironment() {
    const Environment present = std::exchange(environment(), onlyInstance<EnvironmentBackup>());
    // The fog and the zenith colour keep their present values, so changes made to them since the
    // backup, such as by a blend of fog, are not undone.
    environment().fog = present.fog;
    environment().fogColor = present.fogColor;
    environment().fogStart = present.fogStart;
    environment().fogEnd = present.fogEnd;
    environment().zenithColor = present.zenithColor;
}

void EnvironmentLighting::setUICharEnvironment() {
    // There is one backup, so a second call before a restore would save this lighting in place of
    // the scene's.
    backupEnvironment();
    Environment& light = environment();
    light.ambient = Ambient::Gradient;
    light.skyColor = rgb(152, 150, 149);
    light.equatorColor = rgb(86, 68, 61);
    light.groundColor = rgb(19, 12, 12);
    light.ambientIntensity = 1;
    light.reflectionIntensity = 0;
}

}  // namespace halvard
