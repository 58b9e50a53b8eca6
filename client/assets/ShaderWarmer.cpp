/*
 * Warms up the shader variants from their bundle, which must be loaded beforehand, since GetAsset
 * does not fetch it.
 */
#include "client/assets/ShaderWarmer.h"

#include "client/assets/UniversalAssetManager.h"
#include "engine/world/ShaderVariants.h"

namespace halvard {

void ShaderWarmer::WarmupShaderVariant() {
    const auto asset =
        UniversalAssetManager::Instance().GetAsset(ShaderAssetBundleName, "ShaderVariant", ".shadervariants");
    // A missing asset and one of another class both end in the error.
    if (const auto variants = cast<ShaderVariants>(asset))
        variants->warmUp();
    else
        logError("[ShaderWarmer::WarmupShaderVariant] Failed to load the shader variant collection");
}

}  // namespace halvard
