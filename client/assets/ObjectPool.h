#pragma once

// The free objects of one bundle, for the pool manager.

#include <deque>
#include <string>
#include <string_view>

#include "engine/core/TextMap.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class ObjectPool {
public:
    static constexpr float MaxTimeToStore = 10;  // seconds
    static constexpr size_t MaxReservedCount = 5;

    // Free objects lie below the root, which is inactive.
    ObjectPool(std::string assetBundleName, Ref<SceneObject> root)
        : AssetBundleName(std::move(assetBundleName)), root_(std::move(root)) {}

    std::string AssetBundleName;
    bool AutoDestroy = false;  // lets CheckAndDestroy and ClearAsync work

    void SetInstantiationLimitation(bool limitation, int32_t limitationCount);
    int32_t AllPoolingCount() const;  // of the assets that have free objects

    // The oldest free object of the asset, or a new one; without forceInstantiation only within the limit.
    Ref<SceneObject> Allocate(std::string_view assetName, bool forceInstantiation);
    Ref<SceneObject> GetCachedAsset(std::string_view assetName, bool forceInstantiation = true);

    void Free(const Ref<SceneObject>& gobject, const std::string& assetName);
    void Destroy(const Ref<SceneObject>& gobject, const std::string& assetName);
    // Makes free objects ahead of need, unless more than MaxReservedCount are there.
    void ReserveAsset(const std::string& assetName, int32_t bookingCount);

    // These destroy free objects: those older than MaxTimeToStore, all, and all with one a frame.
    void CheckAndDestroy();
    void Clear();
    Routine ClearAsync();

private:
    struct PoolingObject {
        Ref<SceneObject> pooledObject;
        double lastFreeTime;
    };
    struct PooledAsset {
        std::deque<PoolingObject> free;  // the oldest first
        int32_t instantiated = 0;
        // Where a new object lies.
        Vec3 position{0};
        Quat rotation = noRotation;
        Vec3 scale{1};
    };

    Ref<SceneObject> InstantiateObject(const std::string& assetName, bool forceInstantiation);

    Ref<SceneObject> root_;
    TextMap<PooledAsset> assets_;
    bool isLimited_ = false;
    int32_t limit_ = 15;
};

}  // namespace halvard
