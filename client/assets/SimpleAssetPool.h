#pragma once

// Assets and copies of templates for previews and other tools that run without the pool manager.

#include <deque>
#include <string>
#include <unordered_map>
#include <vector>

#include "client/assets/AssetSetting.h"
#include "client/base/Singletons.h"
#include "engine/core/TextMap.h"

namespace halvard {

class SimpleAssetPool : public LazySingleton<SimpleAssetPool> {
public:
    void Initialize() {}

    // The asset, or as a SceneObject a copy of its template: a free one if there is any. None if there is
    // none of that class.
    template <class T>
    Ref<T> LoadAsset(std::string_view bundleName, std::string_view assetName) {
        return cast<T>(load(bundleName, assetName, std::is_same_v<T, SceneObject>));
    }
    template <class T>
    Ref<T> LoadAsset(const AssetSetting& assetSettings) {
        return LoadAsset<T>(assetSettings.AssetBundleName, assetSettings.AssetName);
    }
    // Only one that is free, by "bundle/asset".
    template <class T>
    Ref<T> LoadAsset(std::string_view assetPath) {
        return cast<T>(takeFree(assetPath, std::is_same_v<T, SceneObject>));
    }

    // What was not loaded here is destroyed.
    void Free(const Ref<Object>& asset);
    // By an Update after these seconds; each call gives back at most one.
    void Free(const Ref<Object>& asset, float delayToDestroy);
    void Update();

    void Destroy();  // all that is free

private:
    using Queue = std::deque<Ref<Object>>;
    struct Delayed {
        Ref<Object> asset;
        double due;
    };

    Ref<Object> load(std::string_view bundleName, std::string_view assetName, bool asCopy);
    Ref<Object> takeFree(std::string_view assetPath, bool asCopy);

    TextMap<Queue> free_;                             // by path in lower case
    std::unordered_map<int32_t, std::string> paths_;  // by id, of all that was loaded here
    std::vector<Delayed> delayed_;
};

}  // namespace halvard
