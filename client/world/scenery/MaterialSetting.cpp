#include "client/world/scenery/MaterialSetting.h"

#include "client/assets/UniversalAssetManager.h"
#include "client/base/Logger.h"
#include "engine/content/Texture.h"
#include "engine/text/Trimmed.h"

namespace halvard {

COMPONENT(MaterialSetting)

std::string MaterialSetting::FixNaming(std::string name) {
    constexpr std::string_view mark = "(Instance)";
    for (size_t place; (place = name.find(mark)) != name.npos;) name.erase(place, mark.size());
    return std::string(trimmed(name));
}

const Renderer::Materials& MaterialSetting::materials() {
    static const Renderer::Materials none;
    if (!Target) Target = object()->get<Renderer>();
    return Target ? Target->materials() : none;
}

bool MaterialSetting::CheckValidation() {
    if (MaterialWrapperDic.size() == materials().size()) return true;
    Logger::Error("[MaterialSetting::CheckValidation] The number of the material doesn't match.");
    return false;
}

void MaterialSetting::Initialize() {
    for (const auto& material : materials()) {
        if (!material) continue;
        const auto wrapper = std::ranges::find(MaterialWrapperDic, FixNaming(material->name()),
                                               &MaterialWrapper::materialName);
        if (wrapper != MaterialWrapperDic.end())
            InitializeMaterial(material, *wrapper);
        else
            Logger::Error("[MaterialSetting::Initialize] The name of the material is not found.");
    }
}

void MaterialSetting::InitializeMaterial(const Ref<Material>& material, const MaterialWrapper& wrapper) {
    if (wrapper.shaderName.empty())
        return Logger::Error("[MaterialSetting::InitializeMaterial] The name of the shader is null or empty");
    const auto shader = findShader(wrapper.shaderName);
    if (!shader)
        return Logger::ErrorFormat("[MaterialSetting::InitializeMaterial] The Shader is not found({0})",
                                   wrapper.shaderName);
    material->shader = shader;
    for (const TextureLink& link : wrapper.TextureDictionary) {
        if (material->has(link.propertyName))
            RequestToLoadAssetAsync(material, link);
        else
            Logger::ErrorFormat(
                "[MaterialSetting::InitializeMaterial] The name of the prpperty is not found(ShaderName:{0}, "
                "PropertyName:{1})",
                wrapper.shaderName, link.propertyName);
    }
}

void MaterialSetting::RequestToLoadAssetAsync(const Ref<Material>& material, const TextureLink& link) {
    if (failedTextures_.contains(link.texture.GetPath())) return;
    auto OnAssetIsLoaded = [this, material, link](const std::string& bundle, const std::string& name,
                                                  const std::string& extension, const Ref<Asset>& asset) {
        if (asset) return material->set(link.propertyName, cast<Texture>(asset));
        failedTextures_.insert(link.texture.GetPath());
        Logger::ErrorFormat("[MeterialSetting] Failed to load an asset asynchronously({0}, {1}, {2})", bundle,
                            name, extension);
    };
    if (!UniversalAssetManager::Instance().GetAssetAsync(bind(this, OnAssetIsLoaded), link.texture))
        failedTextures_.insert(link.texture.GetPath());
}

}  // namespace halvard
