#include "client/assets/ObjectPool.h"

#include "client/app/Logger.h"
#include "client/assets/ObjectPoolManager.h"

namespace halvard {

void ObjectPool::SetInstantiationLimitation(bool limitation, int32_t limitationCount) {
    isLimited_ = limitation;
    limit_ = limitationCount;
}

Ref<SceneObject> ObjectPool::Allocate(std::string_view assetName, bool forceInstantiation) {
    auto cached = GetCachedAsset(assetName, forceInstantiation);
    return cached ? cached : InstantiateObject(std::string(assetName), forceInstantiation);
}

Ref<SceneObject> ObjectPool::GetCachedAsset(std::string_view assetName, bool forceInstantiation) {
    auto found = assets_.find(assetName);
    if (found == assets_.end() || found->second.free.empty()) return nullptr;
    PooledAsset& asset = found->second;
    const int32_t inUse = asset.instantiated - int32_t(asset.free.size());
    if (isLimited_ && !forceInstantiation && inUse >= limit_) return nullptr;

    auto object = std::move(asset.free.front());
    asset.free.pop_front();
    if (!object) {
        Logger::WarningFormat(
            "[ObjectPool::GetCachedAsset] Pooling object is null. it must be destroy somewhere({0}, {1})",
            AssetBundleName, assetName);
        return nullptr;
    }
    object->setName(std::string(ResourceHelper::GetShortName(assetName)));
    object->setLocalPosition(asset.position);
    object->setLocalRotation(asset.rotation);
    object->setLocalScale(asset.scale);
    object->setParent(nullptr, false);
    return object;
}

Ref<SceneObject> ObjectPool::InstantiateObject(const std::string& assetName, bool forceInstantiation) {
    PooledAsset& pooled = assets_[assetName];
    if (!forceInstantiation && pooled.instantiated >= limit_) return nullptr;
    auto asset = UniversalAssetManager::Instance().GetAsset(AssetBundleName, assetName, ".prefab");
    if (!asset) return nullptr;
    asset->setName(std::string(ResourceHelper::GetShortName(assetName)));
    auto object = ObjectPoolManager::Instantiate(asset);
    if (!object) return nullptr;
    ++pooled.instantiated;
    pooled.position = object->localPosition();
    pooled.rotation = object->localRotation();
    pooled.scale = object->localScale();
    return object;
}

void ObjectPool::Free(const Ref<SceneObject>& gobject, const std::string& assetName) {
    gobject->setParent(root_, false);
    assets_[assetName].free.push_back(gobject);
}

void ObjectPool::Destroy(const Ref<SceneObject>& gobject, const std::string& assetName) {
    destroyNow(gobject);
    UniversalAssetManager::Instance().ReleaseAsset(AssetBundleName, assetName);
}

void ObjectPool::Clear() {
    for (auto& [name, asset] : std::exchange(assets_, {}))
        for (auto& object : asset.free) destroy(object);
}

}  // namespace halvard
