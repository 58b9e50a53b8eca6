/*
 * Swaps the materials of an obstacle for see-through copies and keeps the originals to put them
 * back. An entry in mTransparentObstacles means that the obstacle is faded now, and its enabled
 * flag tells whether the current look has named it. PreLookup clears the flags,
 * TryToMakeTransparent sets them or adds entries, and PostLookup restores and drops the rest. The
 * transparent shader is loaded at the first fade and then shared by the copies.
 */
#include "client/world/camera/ObstacleTransparentMaker.h"

#include "client/assets/UniversalAssetManager.h"
#include "client/base/Logger.h"
#include "engine/text/LowerCase.h"

namespace halvard {
namespace {

bool canFade(const Ref<Material>& material) {
    constexpr std::string_view shaders[] = {"HLSL/Environment/Props Lit", "HLSL/Nature/Grass Lit",
                                            "HLSL/Nature/Tree Lit"};
    // One unsuitable or empty material slot keeps the whole obstacle solid. TryToMakeTransparent
    // relies on this check when it dereferences the materials.
    return material && material->shader && lowerCase(material->name()).find("default") == std::string::npos &&
           std::ranges::find(shaders, material->shader->name()) != std::end(shaders);
}

bool CheckMaterial(const Ref<Renderer>& renderer) {
    return std::ranges::all_of(renderer->sharedMaterials(), canFade);
}

Ref<Material> CreateMaterial(const Material& source, const Ref<Shader>& shader) {
    Ref<Material> copy = new Material(source.name(), shader);
    const bool isCutOut = source.keyword("_ALPHATEST_ON");
    // Properties that the source lacks keep the shader's own defaults.
    for (const char* property : {"_BaseMap", "_BaseColor"})
        if (source.has(property)) copy->set(property, *source.find(property));
    copy->setKeyword("_ALPHATEST_ON", isCutOut);
    if (isCutOut) copy->set("_Cutoff", source.get<float>("_Cutoff"));
    copy->set("_AlphaStrength", 0.9f);
    return copy;
}

}  // namespace

void ObstacleTransparentMaker::PreLookup() {
    for (auto& [obstacle, faded] : mTransparentObstacles) faded.enabled = false;
}

void ObstacleTransparentMaker::TryToMakeTransparent(const Ref<SceneObject>& obstacle) {
    // A faded obstacle is only marked. Going on would store the see-through copies as its
    // originals, and canFade would no longer know their shader.
    if (auto known = mTransparentObstacles.find(obstacle); known != mTransparentObstacles.end()) {
        known->second.enabled = true;
        return;
    }
    const auto renderers = obstacle->allInChildren<Renderer>();
    if (!std::ranges::all_of(renderers, CheckMaterial)) return;
    // Fetched before the entry is made, so a failed load leaves no obstacle listed as faded.
    const auto shader = GetTransparentShader();
    if (!shader) return;

    TransparentObject& faded = mTransparentObstacles[obstacle];
    for (const auto& renderer : renderers) {
        Renderer::Materials materials = renderer->sharedMaterials();
        // The originals are saved before the swap. The copies belong to this renderer, so other
        // objects that share the materials stay solid.
        faded.originalMaterials.emplace_back(renderer, materials);
        for (auto& material : materials) material = CreateMaterial(*material, shader);
        renderer->setMaterials(std::move(materials));
    }
}

void ObstacleTransparentMaker::PostLookup() {
    std::erase_if(mTransparentObstacles, [](const auto& entry) {
        if (!entry.second.enabled) entry.second.restore();
        return !entry.second.enabled;
    });
}

void ObstacleTransparentMaker::TryToRestore(const Ref<SceneObject>& obstacle) {
    if (auto faded = mTransparentObstacles.extract(obstacle)) faded.mapped().restore();
}

void ObstacleTransparentMaker::ClearAll() {
    // With all marks cleared, PostLookup finds nothing named and restores every entry.
    PreLookup();
    PostLookup();
}

void ObstacleTransparentMaker::TransparentObject::restore() const {
    for (const auto& [renderer, materials] : originalMaterials)
        if (renderer) renderer->setMaterials(materials);
}

Ref<Shader> ObstacleTransparentMaker::GetTransparentShader() {
    // A failed load is not remembered, so the next obstacle tries again.
    if (mTransparentShader) return mTransparentShader;
    mTransparentShader =
        cast<Shader>(UniversalAssetManager::Instance().GetAsset("shaders", "Transparent", ".shader"));
    if (mTransparentShader)
        mTransparentShader->setName("HLSL/Transparent");
    else
        Logger::Error("ObstacleTransparentMaker.GetTransparentShader() : Transprent Shader has null");
    return mTransparentShader;
}

}  // namespace halvard
