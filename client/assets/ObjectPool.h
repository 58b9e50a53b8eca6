#pragma once

// The free objects of one bundle, for the pool manager.

#include <deque>
#include <string>
#include <string_view>

#include "engine/core/SceneObject.h"
#include "engine/core/TextMap.h"

namespace halvard {

class ObjectPool {
public:
    // Free objects lie below the root, which is inactive.
    ObjectPool(std::string assetBundleName, Ref<SceneObject> root)
        : AssetBundleName(std::move(assetBundleName)), root_(std::move(root)) {}

    const std::string AssetBundleName;

    void SetInstantiationLimitation(bool limitation, int32_t limitationCount);

    // The oldest free object of the asset, or a new one; without forceInstantiation only within the limit.
    Ref<SceneObject> Allocate(std::string_view assetName, bool forceInstantiation);
    Ref<SceneObject> GetCachedAsset(std::string_view assetName, bool forceInstantiation = true);

    void Free(const Ref<SceneObject>& gobject, const std::string& assetName);
    void Destroy(const Ref<SceneObject>& gobject, const std::string& assetName);
    void Clear();  // destroys the free objects

private:
    struct PooledAsset {
        std::deque<Ref<SceneObject>> free;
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
