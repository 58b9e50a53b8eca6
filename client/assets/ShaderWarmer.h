#pragma once

// Compiles the shaders of the content before anything is drawn with them.

#include <string_view>

namespace halvard {

class ShaderWarmer {
public:
    static constexpr std::string_view ShaderAssetBundleName = "shaders",
                                      ParticleShaderName = "ParticlesUnlit",
                                      CharacterShaderName = "CharacterLit", HairShaderName = "HairLit";

    static void WarmupShaderVariant();
};

}  // namespace halvard
