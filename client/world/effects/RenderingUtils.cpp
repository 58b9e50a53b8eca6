#include "client/world/effects/RenderingUtils.h"

#include "client/assets/UniversalAssetManager.h"
#include "client/base/Logger.h"
#include "client/game/rules/settings/Settings.h"
#include "client/world/effects/EffectMgr.h"
#include "engine/content/Assets.h"
#include "engine/content/Texture.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

namespace halvard::RenderingUtils {
namespace {

constexpr std::string_view shaderBundle = "shaders";

struct ShaderFile {
    std::string_view name, file;
    bool isRecovered = true;
};

constexpr ShaderFile shaderFiles[] = {
    {CHARACTER_SHADER_NAME, "CharacterLit"},
    {"HLSL/Character/Lit(Array)", "CharacterLitArray", false},
    {"HLSL/Character/Lit(High Quality)", "CharacterHighLit", false},
    {"HLSL/Character/Lit(High Quality)(Array)", "CharacterHighLitArray", false},
    {"HLSL/Character/Lit(Mid Quality)", "CharacterMidLit", false},
    {"HLSL/Character/Lit(Mid Quality)(Array)", "CharacterMidArrayLit", false},
    {"HLSL/Character/Lit(Low Quality)", "CharacterLowLit", false},
    {"HLSL/Character/Lit(Low Quality)(Array)", "CharacterLowArrayLit", false},
    {HAIR_SHADER_NAME, "HairLit"},
    {"HLSL/Environment/Props Lit", "EnvironmentLit"},
    {"HLSL/Environment/Terrain/2 Textures", "TerrainLit_2Tex"},
    {"HLSL/Environment/Terrain/3 Textures", "TerrainLit_3Tex"},
    {"HLSL/Environment/Terrain/4 Textures", "TerrainLit_4Tex"},
    {"HLSL/Nature/Grass Lit", "GrassLit"},
    {"HLSL/Nature/Tree Lit", "TreeLit"},
    {PARTICLE_SHADER_NAME, "ParticlesUnlit"},
    {"HLSL/Unlit", "Unlit"},
    {"Quorvel/FX/Particle_Basic", "Particle_Basic"},
    {"Unlit/WaterFoamShader", "WaterFoamShader"},
    {"Unlit/WaterShaderGrab", "WaterShaderGrab"}};

const ShaderFile* fileOfShader(std::string_view name) {
    const auto found = std::ranges::find(shaderFiles, name, &ShaderFile::name);
    return found == std::end(shaderFiles) ? nullptr : found;
}

Ref<Shader> loadShaderFile(std::string_view bundle, const ShaderFile& file) {
    const auto shader =
        cast<Shader>(UniversalAssetManager::Instance().GetAsset(bundle, file.file, ".shader"));
    if (shader) shader->setName(std::string(file.name));
    return shader;
}

bool isOpaque(const Ref<Material>& material) {
    return material && material->renderQueue() < TRANSPARENT_RENDER_QUEUE;
}

// As materials number them.
enum BlendFactor { Zero = 0, One = 1, DstColor = 2, SrcAlpha = 5, OneMinusSrcAlpha = 10 };

void setBlend(Material& material, std::pair<BlendFactor, BlendFactor> factors) {
    material.set("_SrcBlend", int(factors.first));
    material.set("_DstBlend", int(factors.second));
}

}  // namespace

void ChangeMaterialSurfaceType(const Ref<Material>& material, SurfaceType surface, BlendMode blend) {
    constexpr int queueOffsetRange = 50;
    constexpr std::pair<BlendFactor, BlendFactor> factorsOfMode[] = {
        {SrcAlpha, OneMinusSrcAlpha}, {One, OneMinusSrcAlpha}, {One, One}, {DstColor, Zero}};
    if (!material)
        return Logger::Error("[CustomMsg]  [RenderingUtils::ChangeMaterialSurfaceType] The material is null");

    const bool opaque = surface == SurfaceType::Opaque;
    const bool hasHoles = opaque && material->get<float>("_AlphaClip") == 1;
    const int queue = hasHoles ? ALPHATEST_RENDER_QUEUE
                      : opaque ? GEOMETRY_RENDER_QUEUE
                               : TRANSPARENT_RENDER_QUEUE;
    const int offset =
        material->has("_QueueOffset") ? queueOffsetRange - material->get<int>("_QueueOffset") : 0;
    material->setRenderQueue(queue + offset);
    material->setTag("RenderType", hasHoles ? "TransparentCutout" : opaque ? "Opaque" : "Transparent");
    material->setKeyword("_ALPHATEST_ON", hasHoles);
    material->setKeyword("_ALPHAPREMULTIPLY_ON", !opaque && blend == BlendMode::Premultiply);
    material->setKeyword("_ALPHAMODULATE_ON", !opaque && blend == BlendMode::Multiply);
    material->setPassEnabled("ShadowCaster", opaque);
    material->set("_ZWrite", int(opaque));
    material->set("_Surface", float(surface));
    if (opaque) return setBlend(*material, {One, Zero});
    material->set("_Blend", float(blend));
    if (size_t(blend) < std::size(factorsOfMode)) setBlend(*material, factorsOfMode[size_t(blend)]);
}

void InitializeMaterial(Materials materials) {
    constexpr std::string_view modeNames[] = {"Alpha", "Premultiply", "Additive", "Multiply"};
    for (const auto& material : materials) {
        if (!material || isOpaque(material)) continue;
        const int blend = material->get<int>("_Blend");
        Logger::MessageFormat(
            "[CustomMsg]  [InitializeMaterial] CurrentRenderQueue:{0}, BlendMode:{1}({2})",
            material->renderQueue(),
            size_t(blend) < std::size(modeNames) ? std::string(modeNames[blend]) : std::to_string(blend),
            material->name());
        ChangeMaterialSurfaceType(material, SurfaceType::Transparent, BlendMode(blend));
    }
}

void InitializeMaterial(SceneObject& object) {
    for (const auto& renderer : object.allInChildren<Renderer>()) InitializeMaterial(renderer->materials());
}

void SetupDissolve(Materials materials, Color dissolveColor) {
    for (const auto& material : materials) {
        if (!isOpaque(material)) continue;
        material->set("_DisolveGuide", resource<Texture>("Shaders/ShaderTexture/dissolveguide"));
        material->set("_BurnRamp", resource<Texture>("Shaders/ShaderTexture/burnramp"));
        material->set("_DissolveColor", dissolveColor);
    }
}

void ActiveDissolve(Materials materials, bool isActive, bool enableAlphaTest) {
    for (const auto& material : materials) {
        if (!isOpaque(material)) continue;
        material->setKeyword("_DISSOLVE_ON", isActive);
        material->set("_AlphaClip", float(isActive && enableAlphaTest));
        ChangeMaterialSurfaceType(material, SurfaceType::Opaque, BlendMode::Alpha);
    }
}

void ApplyDissolveStrength(Materials materials, float strength) {
    static const ShaderProperty amount("_DissolveAmount");
    for (const auto& material : materials) {
        if (!isOpaque(material)) continue;
        material->setKeyword("_DISSOLVE_ON", true);
        material->set(amount, strength);
    }
}

void ActiveRimLighting(Materials materials, bool isActive) {
    for (const auto& material : materials)
        if (material) material->setKeyword("_RIMLIGHTING_ON", isActive);
}

void ApplyRimIntensity(Materials materials, Color color, float power, float intensity) {
    static const ShaderProperty rimColor("_RimColor"), rimPower("_RimPower"), rimIntensity("_RimIntensity");
    for (const auto& material : materials) {
        if (!material) continue;
        material->set(rimColor, color);
        material->set(rimPower, power);
        material->set(rimIntensity, intensity);
    }
}

void ActiveCharacterStatusColor(const Ref<Material>& material, bool isActive, Color statusColor) {
    if (!material) return;
    material->set("_SetStatus", float(isActive));
    material->set("_StatusColor", statusColor);
}

void receiveShadows(Materials materials) {
    for (const auto& material : materials) {
        const std::string name = material && material->shader ? material->shader->name() : "";
        const bool isHair = name == HAIR_SHADER_NAME;
        if (isHair || name.find(CHARACTER_SHADER_NAME) != name.npos)
            material->setKeyword("_RECEIVE_SHADOWS_OFF", isHair || get(Setting::QualityBtn4) <= 1);
    }
}

void SetActiveRenderers(std::span<const Ref<Renderer>> renderers, bool isActive) {
    for (const auto& renderer : renderers)
        if (renderer) renderer->setEnabled(isActive);
}

std::string_view GetShaderFileName(std::string_view shaderName) {
    const ShaderFile* file = fileOfShader(shaderName);
    return file ? file->file : "";
}

std::string_view GetShaderName(std::string_view fileName) {
    for (const ShaderFile& file : shaderFiles)
        if (equalIgnoringCase(file.file, fileName)) return file.name;
    return "";
}

Ref<Shader> LoadShader(std::string_view shaderName) {
    const ShaderFile* file = fileOfShader(shaderName);
    return file ? loadShaderFile(shaderBundle, *file) : nullptr;
}

void RecoverShader(Materials materials) {
    for (const auto& material : materials) {
        const ShaderFile* file =
            material && material->shader ? fileOfShader(material->shader->name()) : nullptr;
        if (!file || !file->isRecovered) continue;
        const auto bundle =
            file->name == PARTICLE_SHADER_NAME ? EffectMgr::EFFECT_ASSETBUNDLE_NAME : shaderBundle;
        if (const auto shader = loadShaderFile(bundle, *file)) material->shader = shader;
    }
}

void ChangeShaderQuality(SceneObject& model, int qualityLevel) {
    constexpr std::string_view array = "(Array)";
    constexpr struct {
        std::string_view suffix;
        int bonesPerVertex;
    } levels[] = {{"", 0}, {"(High Quality)", 0}, {"(Mid Quality)", 2}, {"(Low Quality)", 1}};
    const auto& level = levels[size_t(qualityLevel) < std::size(levels) ? qualityLevel : 0];

    for (const auto& renderer : model.allInChildren<Renderer>()) {
        renderer->setEnabled(true);
        receiveShadows(renderer->materials());
        for (const auto& material : renderer->materials()) {
            const std::string name = material && material->shader ? material->shader->name() : "";
            if (name.find(CHARACTER_SHADER_NAME) == name.npos) continue;
            if (const auto skin = cast<SkinnedMeshRenderer>(renderer))
                skin->bonesPerVertex = level.bonesPerVertex;
            std::string variant = std::string(CHARACTER_SHADER_NAME).append(level.suffix);
            if (name.find(array) != name.npos) variant += array;
            if (variant == name) continue;
            if (const auto shader = LoadShader(variant)) material->shader = shader;
        }
    }
}

}  // namespace halvard::RenderingUtils
