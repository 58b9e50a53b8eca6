/*
 * Keeps, for each asset of one bundle, a queue of free objects and what is needed to hand them out
 * like new ones. Allocate first tries the queue and then clones the asset, which it gets from
 * UniversalAssetManager; Free puts an object back at the end of the queue with the current time.
 * CheckAndDestroy relies on that order to find the objects that have been free too long.
 */
#include "client/assets/ObjectPool.h"

#include <algorithm>

#include "client/assets/ObjectPoolManager.h"
#include "client/base/Logger.h"
#include "engine/objects/Time.h"

namespace halvard {

// The count applies to each asset of the bundle by itself, not to their sum, and objects already
// handed out stay out.
void ObjectPool::SetInstantiationLimitation(bool limitation, int32_t limitationCount) {
    isLimited_ = limitation;
    limit_ = limitationCount;
}

int32_t ObjectPool::AllPoolingCount() const {
    // Counts assets, not objects: queues of 3, 0 and 1 free objects give 2.
    return int32_t(
        std::ranges::count_if(assets_, [](const auto& asset) { return !asset.second.free.empty(); }));
}

Ref<SceneObject> ObjectPool::Allocate(std::string_view assetName, bool forceInstantiation) {
    auto cached = GetCachedAsset(assetName, forceInstantiation);
    return cached ? cached : InstantiateObject(std::string(assetName), forceInstantiation);
}

Ref<SceneObject> ObjectPool::GetCachedAsset(std::string_view assetName, bool forceInstantiation) {
    auto found = assets_.find(assetName);
    if (found == assets_.end() || found->second.free.empty()) return nullptr;
    PooledAsset& asset = found->second;
    // With 6 made and 2 free, 4 count as in use, so a limit of 4 refuses even though free objects
    // are there.
    const int32_t inUse = asset.instantiated - int32_t(asset.free.size());
    if (isLimited_ && !forceInstantiation && inUse >= limit_) return nullptr;

    auto object = std::move(asset.free.front().pooledObject);
    // The entry goes before the check below, so an object that was destroyed while it lay here is
    // dropped and cannot block the queue.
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
    // The parent changes last, so the object leaves the inactive root with its name and place
    // already set.
    object->setParent(nullptr, false);
    return object;
}

// Each object holds one reference to its asset.
Ref<SceneObject> ObjectPool::InstantiateObject(const std::string& assetName, bool forceInstantiation) {
    if (!forceInstantiation && assets_[assetName].instantiated >= limit_) return nullptr;
    auto& assets = UniversalAssetManager::Instance();
    auto asset = assets.GetAsset(AssetBundleName, assetName, ".prefab");
    if (!asset) {
        Logger::ErrorFormat("[ObjectPool::CreateObject] Failed to load asset.({0}, {1})", AssetBundleName,
                            assetName);
        return nullptr;
    }
    // Instantiate names the copy after the asset, so the folder part has to go before the copy is
    // made.
    asset->setName(std::string(ResourceHelper::GetShortName(assetName)));
    auto object = ObjectPoolManager::Instantiate(asset);
    if (!object) {
        // No object came of it, so the reference that GetAsset took is given back.
        assets.ReleaseAsset(AssetBundleName, assetName);
        return nullptr;
    }
    // Reached only once the copy exists, so a failed load or copy changes neither the count nor
    // the stored placement.
    PooledAsset& pooled = assets_[assetName];
    ++pooled.instantiated;
    pooled.position = object->localPosition();
    pooled.rotation = object->localRotation();
    pooled.scale = object->localScale();
    return object;
}

void ObjectPool::Free(const Ref<SceneObject>& gobject, const std::string& assetName) {
    gobject->setParent(root_, false);
    assets_[assetName].free.push_back({gobject, Time::now()});
}

void ObjectPool::Destroy(const Ref<SceneObject>& gobject, const std::string& assetName) {
    destroyNow(gobject);
    UniversalAssetManager::Instance().ReleaseAsset(AssetBundleName, assetName);
}

void ObjectPool::ReserveAsset(const std::string& assetName, int32_t bookingCount) {
    // Checked once, before the loop: with 5 free objects a booking of 3 still goes through and
    // leaves 8, while with 6 nothing is made.
    if (assets_[assetName].free.size() > MaxReservedCount) return;
    for (; bookingCount > 0; --bookingCount)
        if (auto object = InstantiateObject(assetName, true)) Free(object, assetName);
}

void ObjectPool::CheckAndDestroy() {
    if (!AutoDestroy) return;
    for (auto& [name, asset] : assets_)
        while (!asset.free.empty() && Time::now() > asset.free.front().lastFreeTime + MaxTimeToStore) {
            destroy(asset.free.front().pooledObject);
            asset.free.pop_front();
            UniversalAssetManager::Instance().ReleaseAsset(AssetBundleName, name);
        }
}

void ObjectPool::Clear() {
    // The map is emptied before the first object goes, so code that runs during destruction and
    // comes back to this pool finds no half-cleared queue.
    for (auto& [name, asset] : std::exchange(assets_, {}))
        for (auto& entry : asset.free) destroy(entry.pooledObject);
}

Routine ObjectPool::ClearAsync() {
    if (!AutoDestroy) co_return;
    std::vector<Ref<SceneObject>> objects;
    // All free objects leave the queues before the first wait; otherwise one could be handed out
    // between frames and then destroyed in use, or the map could change under the loop.
    for (auto& [name, asset] : assets_)
        for (auto& entry : std::exchange(asset.free, {})) objects.push_back(std::move(entry.pooledObject));
    for (const auto& object : objects) {
        destroyNow(object);
        co_await nextFrame();
    }
}

}  // namespace halvard
