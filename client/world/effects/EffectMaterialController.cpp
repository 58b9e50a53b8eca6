/*
 * Works out tint, brightness and texture placement for a moment of the effect and writes them to
 * the renderer's material. Initialize finds the material and, with particles, takes delay and
 * length from them. From then on each late frame asks StartLifeTime for the time, and UpdateFrame
 * turns it into curve positions and shader values. Simulate leads to the same UpdateFrame with a
 * time from outside, so both paths share shownTime_ and skip a time that is already shown.
 */
#include "client/world/effects/EffectMaterialController.h"

#include <glm/gtc/matrix_transform.hpp>

#include "client/base/Logger.h"
#include "engine/objects/Time.h"
#include "engine/world/Material.h"
#include "engine/world/Particles.h"

namespace halvard {
namespace {

struct LayerNames {
    ShaderProperty texture, matrix;
    std::string_view keyword;
};

// There is no bounds check: layer must stay below 3, in the order of layers(). The table is
// static, so its shader properties are built once.
const LayerNames& namesOfLayer(size_t layer) {
    static const LayerNames names[] = {{"_MainTex", "_1stMatrix", "_1ST_MATRIX_ON"},
                                       {"_SecondTex", "_2ndMatrix", "_2ND_MATRIX_ON"},
                                       {"_ThirdTex", "_3rdMatrix", "_3RD_MATRIX_ON"}};
    return names[layer];
}

// Speeds count in seconds, curves in the 0 to 1 part of the life. An offset of 0.1 with a speed of
// 0.2 is 0.7 after 3 seconds. Curves come second and replace that result; they do not add to it.
Mat4 movedLayer(const TextureAnimationData& data, float seconds, float part) {
    Vec2 offset(0), scale(1);
    float angle = 0;
    if (data.IsUVEnabled) {
        offset = data.UVOffset + data.UVOffsetSpeed * seconds;
        scale = data.UVScale + data.UVScaleSpeed * seconds;
        angle = data.UVAngle + data.UVAngleSpeed * seconds;
    }
    if (data.IsUVOffsetCurveSupported) {
        followCurve(offset.x, data.UOffsetCurve, part);
        followCurve(offset.y, data.VOffsetCurve, part);
    }
    if (data.IsUVRotationCurveSupported) followCurve(angle, data.RotationCurve, part);
    if (data.IsUVScaleCurveSupported && data.UScaleCurve.keys.size() + data.VScaleCurve.keys.size() > 0)
        scale = {data.UScaleCurve.at(part), data.VScaleCurve.at(part)};
    return textureMatrix(offset, angle, scale);
}

Material::Tiling tiledLayer(const TextureAnimationData& data, float part) {
    const Vec2 tiles = data.SheetTiles;
    // Tile counts below 1, such as the default of 0, mean no sheet, which also keeps the divisions
    // below off zero.
    if (data.IsSheetAnimationSupported && tiles.x >= 1 && tiles.y >= 1) {
        // The minus one makes a curve value of 1 land on the last frame. On 4 by 2 tiles a value
        // of 0.5 gives 3.5, cut to frame 3: row 0, column 3, offset 0.75 and 0.5, scale 0.25 and
        // 0.5.
        const float frame = std::trunc(data.FrameOverTime.at(part) * (std::trunc(tiles.x * tiles.y) - 1));
        const float row = std::trunc(frame / tiles.x), column = frame - std::trunc(tiles.x * row);
        return {{column / tiles.x, 1 - (row + 1) / tiles.y}, 1.f / tiles};
    }
    Material::Tiling tiling;
    if (data.IsUVTilingCurveSupported) {
        followCurve(tiling.scale.x, data.UTillingCurve, part);
        followCurve(tiling.scale.y, data.VTillingCurve, part);
    }
    return tiling;
}

}  // namespace

COMPONENT(EffectMaterialController)

Mat4 textureMatrix(Vec2 offset, float degrees, Vec2 scale) {
    constexpr Vec3 centre{0.5f, 0.5f, 0};
    // The matrix acts from its last factor to its first: the centre goes to the origin, then come
    // scale and turn, then the way back plus the offset. Another order would scale and turn about
    // a corner.
    const Mat4 moved = glm::translate(Mat4(1), centre + Vec3(offset, 0));
    return glm::translate(glm::scale(glm::rotate(moved, glm::radians(degrees), {0, 0, 1}), Vec3(scale, 1)),
                          -centre);
}

bool TextureAnimationData::moves() const {
    return IsUVEnabled || IsUVOffsetCurveSupported || IsUVRotationCurveSupported || IsUVScaleCurveSupported;
}

void EffectMaterialController::Initialize() {
    const auto renderer = object()->get<Renderer>();
    TargetMaterial = renderer ? renderer->material() : nullptr;
    if (!TargetMaterial) {
        // Switched off, it no longer tries each frame to animate a material it does not have.
        setEnabled(false);
        return Logger::ErrorFormat("[CustomMsg] [EffectMaterialController::Start] {0} is not found({1})",
                                   renderer ? "Material" : "Renderer", object()->name());
    }
    TargetMaterial->set("_TintColor", Color());
    TargetMaterial->set("_Multiplier", 1.f);
    TargetParticleSystem = object()->get<ParticleSystem>();
    if (TargetParticleSystem) {
        Delay = TargetParticleSystem->startDelay;
        Length = TargetParticleSystem->startLifetime;
    }
    Reset();
}

void EffectMaterialController::Reset() {
    // UpdateFrame refuses negative times, so -1 matches none it accepts and the next one is
    // written for certain.
    shownTime_ = -1;
    for (size_t i = 0; TargetMaterial && i < layers().size(); ++i) {
        const LayerNames& names = namesOfLayer(i);
        if (!TargetMaterial->has(names.texture)) continue;
        TargetMaterial->setKeyword(names.keyword, true);
        TargetMaterial->set(names.matrix, movedLayer(*layers()[i], 0, 0));
        TargetMaterial->setTiling(names.texture, {});
    }
}

void EffectMaterialController::onEnable() {
    // Until Initialize has found the material the call below returns at once, which is why onStart
    // shows time zero again itself.
    mStartTime = Time::now();
    UpdateFrame(0);  // or it would wait out its delay as it last ended
}

void EffectMaterialController::onStart() {
    Initialize();
    UpdateFrame(0);
    const bool isAnimated = IsMultiplierCurveSupported || IsTintColorAnimationSupported ||
                            std::ranges::any_of(layers(), &TextureAnimationData::isAnimated);
    // Time zero has been drawn by now, and without animation no later frame would differ.
    if (!isAnimated) setEnabled(false);
}

float EffectMaterialController::StartLifeTime() const {
    if (TargetParticleSystem) return TargetParticleSystem->time();
    const double time = Time::now() - mStartTime - Delay;
    // With a delay of 0.5 and a loop of 2 seconds, 5 seconds after appearing give 4.5, wrapped to
    // 0.5. fmod keeps the sign, so times within the delay stay negative and UpdateFrame passes
    // over them.
    return float(IsLoop && Length > 0 ? std::fmod(time, Length) : time);
}

void EffectMaterialController::ForceUpdate() {
    UpdateFrame(std::min(StartLifeTime(), Length));  // a fade must reach its end, whatever the frames
}

void EffectMaterialController::UpdateFrame(float time) {
    static const ShaderProperty tintColor("_TintColor"), multiplier("_Multiplier");
    if (!TargetMaterial || Length <= 0 || time < 0 || time > Length || time == shownTime_) return;
    shownTime_ = time;
    Material& material = *TargetMaterial;
    const float part = time / Length;
    if (IsTintColorAnimationSupported) {
        // Channels without keys keep the value of a default Color.
        Color tint;
        followCurve(tint.r, RChannelCurve, part);
        followCurve(tint.g, GChannelCurve, part);
        followCurve(tint.b, BChannelCurve, part);
        followCurve(tint.a, AChannelCurve, part);
        material.set(tintColor, tint);
    }
    // The factor has no starting value, so it may be used only when followCurve says that it has
    // set it.
    if (float factor; IsMultiplierCurveSupported && followCurve(factor, MultiplierCurve, part))
        material.set(multiplier, factor);
    for (size_t i = 0; i < layers().size(); ++i) {
        const TextureAnimationData& data = *layers()[i];
        const LayerNames& names = namesOfLayer(i);
        if (!data.isAnimated() || !material.has(names.texture)) continue;
        material.setTiling(names.texture, tiledLayer(data, part));
        if (data.moves()) material.set(names.matrix, movedLayer(data, time, part));
    }
}

}  // namespace halvard
