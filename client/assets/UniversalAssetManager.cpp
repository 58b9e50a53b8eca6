#include "client/assets/UniversalAssetManager.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

UniversalAssetManager::UniversalAssetManager() = default;
UniversalAssetManager::~UniversalAssetManager() = default;

void UniversalAssetManager::Initialize() {}

Ref<Asset> UniversalAssetManager::GetAsset(std::string_view, std::string_view, std::string_view) {
    NOT_BUILT("UniversalAssetManager.GetAsset");
    return nullptr;
}

bool UniversalAssetManager::GetAssetAsync(AssetLoadedCallback, std::string_view, std::string_view,
                                          std::string_view, LoadingRequestPriorityLevel) {
    NOT_BUILT("UniversalAssetManager.GetAssetAsync");
    return false;
}

}  // namespace halvard
