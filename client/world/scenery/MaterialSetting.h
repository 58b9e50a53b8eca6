#pragma once

// Gives the materials of a renderer their shaders, and textures from other bundles, by the materials' names.

#include <set>

#include "client/assets/AssetSetting.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

namespace halvard {

struct TextureLink {
    std::string propertyName;
    AssetSetting texture;
    FIELDS(TextureLink, propertyName, texture)
};

struct MaterialWrapper {
    std::string materialName, shaderName;
    std::vector<TextureLink> TextureDictionary;
    FIELDS(MaterialWrapper, materialName, shaderName, TextureDictionary)
};

struct MaterialSetting : Component {
    Ref<Renderer> Target;  // without one, that on its object
    std::vector<MaterialWrapper> MaterialWrapperDic;
    FIELDS(MaterialSetting, Target, MaterialWrapperDic)

    void Initialize();  // the textures come later
    void InitializeMaterial(const Ref<Material>& material, const MaterialWrapper& wrapper);
    bool CheckValidation();                          // each material has its wrapper
    static std::string FixNaming(std::string name);  // without "(Instance)"

    void onStart() override { Initialize(); }

private:
    const Renderer::Materials& materials();
    void RequestToLoadAssetAsync(const Ref<Material>& material, const TextureLink& link);

    std::set<std::string> failedTextures_;  // are not asked for again
};

}  // namespace halvard
