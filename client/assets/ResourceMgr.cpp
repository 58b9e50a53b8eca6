#include "client/assets/ResourceMgr.h"

#include "client/assets/AssetHandlers.h"
#include "client/assets/ObjectPoolManager.h"
#include "engine/content/Assets.h"

namespace halvard {
namespace {

std::string prefabName(std::string_view path) {
    return ResourceHelper::FixAssetName(ResourceHelper::GetShortName(path));
}

}  // namespace

Ref<Template> ResourceMgr::LoadUI(std::string_view path) {
    if (auto packaged = resource<Template>("UI/" + std::string(path))) return packaged;
    return cast<Template>(
        UniversalAssetManager::Instance().GetAsset(UIPrefabHandler::Name, prefabName(path), ".prefab"));
}

Ref<SceneObject> ResourceMgr::AllocateUI(std::string_view path) {
    return ObjectPoolManager::Instance().Allocate(UIPrefabHandler::Name, prefabName(path));
}

}  // namespace halvard
