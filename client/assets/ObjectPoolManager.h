#pragma once

// Makes scene objects from bundle assets and takes them back for reuse:
//
//     auto row = ObjectPoolManager::Instance().Allocate("ui_prefabs", "InvenObject");
//     row->setParent(grid, false);
//     ...
//     ObjectPoolManager::Instance().Free(row);
//
// A reused object is named and placed as a new one, at the top level of the scene, and is as active as it was
// when it came back. What else its last user changed, the next one sets anew.

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "client/assets/ObjectPool.h"
#include "client/assets/UniversalAssetManager.h"

namespace halvard {

// Bundle, asset, tag, and the object or nothing.
using ObjectInstantiatedCallback =
    Action<const std::string&, const std::string&, const std::string&, const Ref<SceneObject>&>;

class ObjectPoolManager : public LazySingleton<ObjectPoolManager> {
public:
    static constexpr std::string_view ObjectPoolContainerName = "PoolContainer";

    void Initialize();
    // For tools that run without a LoopUpdater: the component takes its place. Destory() ends all pooled
    // objects and unloads all bundles.
    static void Start(const Ref<Component>& behaviour);
    void Destory();

    // None, with an error in the log, if the asset cannot be had. Without forceInstantiation the limit of the
    // bundle's pool counts.
    Ref<SceneObject> Allocate(std::string_view bundleName, std::string_view assetName,
                              bool forceInstantiation = true);
    Ref<SceneObject> Allocate(const AssetSetting& assetSettings, bool forceInstantiation = true) {
        return Allocate(assetSettings.AssetBundleName, assetSettings.AssetName, forceInstantiation);
    }
    // Loads the asset first. False, without an answer, if the request is refused; otherwise the callback gets
    // the object or nothing, exactly once. A free object is given inside the call.
    bool AllocateAsync(ObjectInstantiatedCallback callback, std::string_view bundleName,
                       std::string_view assetName, std::string_view tag = {},
                       LoadingRequestPriorityLevel priorityLevel = LoadingRequestPriorityLevel::MIDDLE);
    bool AllocateAsync(ObjectInstantiatedCallback callback, const AssetSetting& assetSetting,
                       std::string_view tag = {},
                       LoadingRequestPriorityLevel priorityLevel = LoadingRequestPriorityLevel::MIDDLE) {
        return AllocateAsync(std::move(callback), assetSetting.AssetBundleName, assetSetting.AssetName, tag,
                             priorityLevel);
    }
    bool IsInstantiationRequested(std::string_view assetBundleName, std::string_view assetName) const;

    // Gives an object back, at once or after some seconds of game time. One that was not allocated here is
    // destroyed.
    void Free(const Ref<SceneObject>& gobject, float destructionTime = 0);
    void Destroy(const Ref<SceneObject>& gobject);          // at once
    bool IsPooling(const Ref<SceneObject>& gobject) const;  // allocated here since the last Clear
    // Told of every object that is given back or destroyed.
    std::vector<Action<const Ref<SceneObject>&>> ObjectDestroyedCallback;

    void SetLimitedInstantiationCount(std::string_view assetBundleName, bool isLimitation,
                                      int32_t limitationCount = 20);

    // Lets the next two routines work on the bundle's pool.
    void ActiveAutoDestroy(std::string_view assetBundleName, bool isActive);
    // For as long as it runs, destroys objects that have been free for ten seconds.
    Routine UpdateToDestroyTooOldObjectAsync();
    Routine ClearAsync(std::string_view assetBundleName);  // one free object a frame
    int32_t AllPoolingCount() const;                       // of the assets that have free objects

    // Destroys all free objects, forgets those in use and the pools' settings, and answers with nothing all
    // requests whose owners are still there.
    void Clear();
    void Clear(std::string_view assetBundleName);  // only the free objects of one bundle

    // A copy that belongs to no pool; none, with an error in the log, if the asset is no template.
    static Ref<SceneObject> Instantiate(const Ref<Asset>& asset);

    // The inactive object below which free objects lie.
    const Ref<SceneObject>& RootObjectPool() const { return root_; }

private:
    struct ObjectTag {
        ObjectPool* pool;
        std::string AssetName;
        bool isPooled = false;
        double DestructionTime = 0;  // of a delayed Free; 0 if there is none
    };
    struct ObjectInstantiationRequest : AssetRequest {
        std::string tag;
        ObjectInstantiatedCallback callback;
        enum { Loading, Loaded, Failed } state = Loading;  // of the asset

        bool isFor(std::string_view bundle, std::string_view asset) const {
            return equalIgnoringCase(assetName, asset) && equalIgnoringCase(bundleName, bundle);
        }
        void answer(const Ref<SceneObject>& gobject) const;
    };

    ObjectPool& pool(std::string_view bundleName);
    void track(const Ref<SceneObject>& gobject, ObjectPool& pool, std::string_view assetName);
    bool RequestToLoadAssetAsync(const std::string& bundleName, const std::string& assetName,
                                 LoadingRequestPriorityLevel level);
    void OnAssetLoaded(const std::string& bundleName, const std::string& assetName, bool isLoaded);
    void instantiateInNextFrame();
    void instantiateWaiting();
    std::optional<ObjectInstantiationRequest> takeReadyRequest();
    void destroyUntracked(const Ref<SceneObject>& gobject, std::string_view operation);
    void notifyDestroyed(const Ref<SceneObject>& gobject) const;

    Ref<SceneObject> root_;
    Ref<Component> timer_;
    TextMap<ObjectPool> pools_;                    // by bundle; none is ever removed
    std::unordered_map<int32_t, ObjectTag> tags_;  // by object
    RequestQueues<ObjectInstantiationRequest> requests_;
    bool isInstantiating_ = false;
};

}  // namespace halvard
