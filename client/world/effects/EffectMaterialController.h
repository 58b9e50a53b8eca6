#pragma once

// Animates its renderer's own material over the life of an effect, each time that appears: tint, brightness,
// and up to three pictures. Curves run from 0 to 1 over Length; with particles on the object, those give the
// time.

#include <array>

#include "client/world/effects/EffectItems.h"

namespace halvard {

class Material;

struct TextureAnimationData {
    bool IsUVEnabled = false;  // at constant speeds, per second
    Vec2 UVOffset{0}, UVOffsetSpeed{0}, UVScale{1}, UVScaleSpeed{0};
    float UVAngle = 0, UVAngleSpeed = 0;  // degrees

    bool IsUVOffsetCurveSupported = false, IsUVRotationCurveSupported = false,
         IsUVScaleCurveSupported = false, IsUVTilingCurveSupported = false;
    Curve UOffsetCurve, VOffsetCurve, RotationCurve, UScaleCurve, VScaleCurve, UTillingCurve, VTillingCurve;

    bool IsSheetAnimationSupported = false;  // frames run from the top left
    Vec2 SheetTiles{0};                      // columns and rows
    Curve FrameOverTime;
    FIELDS(TextureAnimationData, IsUVEnabled, UVOffset, UVOffsetSpeed, UVScale, UVScaleSpeed, UVAngle,
           UVAngleSpeed, IsUVOffsetCurveSupported, IsUVRotationCurveSupported, IsUVScaleCurveSupported,
           IsUVTilingCurveSupported, UOffsetCurve, VOffsetCurve, RotationCurve, UScaleCurve, VScaleCurve,
           UTillingCurve, VTillingCurve, IsSheetAnimationSupported, SheetTiles, FrameOverTime)

    bool moves() const;
    bool isAnimated() const { return moves() || IsUVTilingCurveSupported || IsSheetAnimationSupported; }
};

class EffectMaterialController : public AbstractEffectSystemItem {
public:
    bool IsLoop = false;
    bool IsMultiplierCurveSupported = false, IsTintColorAnimationSupported = false;
    Curve MultiplierCurve, RChannelCurve, GChannelCurve, BChannelCurve, AChannelCurve;
    TextureAnimationData MainTextureData, SecondTextureData, ThirdTextureData;
    FIELDS(EffectMaterialController, IsLoop, IsMultiplierCurveSupported, IsTintColorAnimationSupported,
           MultiplierCurve, RChannelCurve, GChannelCurve, BChannelCurve, AChannelCurve, MainTextureData,
           SecondTextureData, ThirdTextureData)

    void Initialize() override;
    void Reset() override;
    void Simulate(float time) override { UpdateFrame(time - Delay); }
    void PlayForward(float time) override { Simulate(time); }
    void ForceUpdate();           // to its own time
    float StartLifeTime() const;  // seconds since the end of the delay

    void onEnable() override;
    void onStart() override;
    void onLateFrame() override { ForceUpdate(); }

private:
    std::array<const TextureAnimationData*, 3> layers() const {
        return {&MainTextureData, &SecondTextureData, &ThirdTextureData};
    }
    void UpdateFrame(float time);

    Ref<Material> TargetMaterial;
    Ref<ParticleSystem> TargetParticleSystem;
    double mStartTime = 0;
    float shownTime_ = -1;  // what the material shows; most effects have come to their end and stay
};

// Moves the places of a picture, and turns and scales them about its centre.
Mat4 textureMatrix(Vec2 offset, float degrees, Vec2 scale);

}  // namespace halvard
