/*
 * Lends out assets and copies of templates, and keeps what is given back for the next request for
 * the same path. load looks among the free ones first and notes the path of what it makes by id;
 * Free finds the right queue through that note. Delayed returns wait in a list until a call of
 * Update finds them due.
 */
#include "client/assets/SimpleAssetPool.h"

#include <algorithm>

#include "client/assets/ObjectPoolManager.h"
#include "engine/objects/Time.h"
#include "engine/text/Format.h"

namespace halvard {

Ref<Object> SimpleAssetPool::load(std::string_view bundleName, std::string_view assetName, bool asCopy) {
    const std::string path =
        ResourceHelper::FixAssetName(std::string(bundleName).append("/").append(assetName));
    if (auto free = takeFree(path, asCopy)) return free;
    auto asset = UniversalAssetManager::Instance().LoadAsset(bundleName, assetName);
    if (!asset) {
        logError(formatText("[CustomMsg] [SimpleAssetPool::LoadAsset] Failed to load a asset({0}, {1})",
                            bundleName, assetName));
        return nullptr;
    }
    const Ref<Object> made = asCopy ? Ref<Object>(ObjectPoolManager::Instantiate(asset)) : Ref<Object>(asset);
    if (made) paths_[made.id()] = path;
    return made;
}

Ref<Object> SimpleAssetPool::takeFree(std::string_view assetPath, bool asCopy) {
    Queue& free = free_[ResourceHelper::FixAssetName(assetPath)];
    // Assets and copies of one path share a queue, so the class is checked too: who wants a copy
    // must not get the asset itself.
    auto found = std::ranges::find_if(
        free, [&](const Ref<Object>& asset) { return asset && bool(cast<SceneObject>(asset)) == asCopy; });
    if (found == free.end()) return nullptr;
    auto asset = std::move(*found);
    free.erase(found);
    if (asCopy) cast<SceneObject>(asset)->setActive(true);
    return asset;
}

void SimpleAssetPool::Free(const Ref<Object>& asset) {
    // A waiting return is cancelled, or Update would free the object again after it has been lent
    // out anew.
    std::erase_if(delayed_, [&](const Delayed& delayed) { return delayed.asset == asset; });
    if (!asset) return;
    if (!paths_.contains(asset.id())) return destroyNow(asset);
    Queue& free = free_[paths_[asset.id()]];
    // Queued twice, one object could go to two borrowers.
    if (std::ranges::find(free, asset) == free.end()) free.push_back(asset);
    if (auto object = cast<SceneObject>(asset)) {
        object->setActive(false);
        object->setParent(nullptr);
    }
}

void SimpleAssetPool::Free(const Ref<Object>& asset, float delayToDestroy) {
    // The first due time stands: asked with 5 seconds and then with 1, the object still waits for
    // the 5.
    if (asset && std::ranges::find(delayed_, asset, &Delayed::asset) == delayed_.end())
        delayed_.push_back({asset, Time::now() + delayToDestroy});
}

void SimpleAssetPool::Update() {
    auto next =
        std::ranges::find_if(delayed_, [](const Delayed& delayed) { return delayed.due <= Time::now(); });
    // Free erases the entry from delayed_ while it still uses its argument, so it gets a reference
    // of its own.
    if (next != delayed_.end()) Free(Ref(next->asset));
}

// Only copies are destroyed: an asset may have other users, and ends with its bundle.
void SimpleAssetPool::Destroy() {
    for (const auto& [path, free] : std::exchange(free_, {}))
        for (const Ref<Object>& asset : free) {
            paths_.erase(asset.id());
            destroyNow(cast<SceneObject>(asset));
        }
}

}  // namespace halvard
