/*
 * Finds UI templates in two places: in the packaged content by full path under the UI root, and
 * under UIPrefabHandler's name by the name that prefabName makes. InstantiateUI looks only in the
 * first, AllocateUI asks only the pool, and LoadUI tries both in that order.
 */
#include "client/assets/ResourceMgr.h"

#include "client/assets/AssetHandlers.h"
#include "client/assets/ObjectPoolManager.h"

namespace halvard {
namespace {

std::string prefabName(std::string_view path) {
    return ResourceHelper::FixAssetName(ResourceHelper::GetShortName(path));
}

Ref<Template> packagedUI(std::string_view path) {
    return ResourceMgr::Load<Template>(std::string(ResourceMgr::UIRootPath).append(path));
}

}  // namespace

Ref<SceneObject> ResourceMgr::InstantiateUI(std::string_view path) {
    auto packaged = packagedUI(path);
    // The packaged template is one shared object, so the caller gets a clone of its root.
    return packaged ? clone(packaged->root()) : nullptr;
}

Ref<Template> ResourceMgr::LoadUI(std::string_view path) {
    if (auto packaged = packagedUI(path)) return packaged;
    return cast<Template>(
        UniversalAssetManager::Instance().GetAsset(UIPrefabHandler::Name, prefabName(path), ".prefab"));
}

Ref<SceneObject> ResourceMgr::AllocateUI(std::string_view path) {
    return ObjectPoolManager::Instance().Allocate(UIPrefabHandler::Name, prefabName(path));
}

}  // namespace halvard
