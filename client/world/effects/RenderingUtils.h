#pragma once

// Switches the features of our shaders on materials. Missing materials and renderers are skipped.

#include <span>
#include <string_view>

#include "engine/core/Math.h"
#include "engine/objects/Object.h"

namespace halvard {

class Material;
class Renderer;
class SceneObject;
class Shader;

namespace RenderingUtils {

using Materials = std::span<const Ref<Material>>;

inline constexpr int BACKGROUND_RENDER_QUEUE = 1000, GEOMETRY_RENDER_QUEUE = 2000,
                     ALPHATEST_RENDER_QUEUE = 2450, TRANSPARENT_RENDER_QUEUE = 3000,
                     OVERLAY_RENDER_QUEUE = 4000;
inline constexpr std::string_view CHARACTER_SHADER_NAME = "HLSL/Character/Lit",
                                  HAIR_SHADER_NAME = "HLSL/Character/Hair Lit",
                                  PARTICLE_SHADER_NAME = "HLSL/Particles/Unlit";

enum class SurfaceType { Opaque, Transparent };
enum class BlendMode { Alpha, Premultiply, Additive, Multiply };

void ChangeMaterialSurfaceType(const Ref<Material>& material, SurfaceType surface, BlendMode blend);
// Gives transparent materials the blend that their "_Blend" names.
void InitializeMaterial(Materials materials);
void InitializeMaterial(SceneObject& object);

// These leave transparent materials alone.
void SetupDissolve(Materials materials, Color dissolveColor);
void ActiveDissolve(Materials materials, bool isActive, bool enableAlphaTest);
void ApplyDissolveStrength(Materials materials, float strength);  // 1 is gone

void ActiveRimLighting(Materials materials, bool isActive);
void ApplyRimIntensity(Materials materials, Color color, float power, float intensity);
void ActiveCharacterStatusColor(const Ref<Material>& material, bool isActive, Color statusColor);
void receiveShadows(Materials materials);  // as the settings ask; hair never does
void SetActiveRenderers(std::span<const Ref<Renderer>> renderers, bool isActive);

// Empty, or none, for a shader that is not ours.
std::string_view GetShaderFileName(std::string_view shaderName);
std::string_view GetShaderName(std::string_view fileName);
Ref<Shader> LoadShader(std::string_view shaderName);

// Both keep the old shader where the new one cannot be loaded.
void RecoverShader(Materials materials);                         // takes the same one from its bundle
void ChangeShaderQuality(SceneObject& model, int qualityLevel);  // 0 is the best, 3 the plainest

}  // namespace RenderingUtils
}  // namespace halvard
