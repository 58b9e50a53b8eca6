#pragma once

// Makes scene objects from bundle assets and takes them back for reuse:
//
//     auto row = ObjectPoolManager::Instance().Allocate("ui_prefabs", "InvenObject");
//     row->setParent(grid, false);
//     ...
//     ObjectPoolManager::Instance().Free(row);
//
// A reused object lies at the top level of the scene, named and placed as a new one, and is as active as it
// was when it came back; everything else its users set anew. The oldest free object is reused first.

#include <string>
#include <string_view>
#include <vector>

#include "client/app/Singletons.h"
#include "client/assets/UniversalAssetManager.h"

namespace halvard {

// Bundle, asset, tag, and the object or nothing.
using ObjectInstantiatedCallback =
    Action<const std::string&, const std::string&, const std::string&, const Ref<SceneObject>&>;

class ObjectPoolManager : public LazySingleton<ObjectPoolManager> {
public:
    ObjectPoolManager();
    ~ObjectPoolManager();

    void Initialize();
    void AttachMainLoop(Ref<Component> mainLoop);  // the component whose routines do the delayed work

    // None, with an error in the log, if the asset cannot be had. Without forceInstantiation the limit of the
    // bundle's pool counts.
    Ref<SceneObject> Allocate(std::string_view bundleName, std::string_view assetName,
                              bool forceInstantiation = true);
    Ref<SceneObject> Allocate(const AssetSetting& assetSettings, bool forceInstantiation = true);
    // Loads the asset first. False, without an answer, if the request is refused; otherwise the callback gets
    // the object or nothing, exactly once. A free object is given inside the call.
    bool AllocateAsync(ObjectInstantiatedCallback callback, std::string_view bundleName,
                       std::string_view assetName, std::string_view tag = {},
                       LoadingRequestPriorityLevel priorityLevel = LoadingRequestPriorityLevel::MIDDLE);
    bool AllocateAsync(ObjectInstantiatedCallback callback, const AssetSetting& assetSetting,
                       std::string_view tag = {},
                       LoadingRequestPriorityLevel priorityLevel = LoadingRequestPriorityLevel::MIDDLE);
    bool IsInstantiationRequested(std::string_view assetBundleName, std::string_view assetName) const;

    // Gives an object back, after some seconds of game time if told so. One that was not allocated here is
    // destroyed.
    void Free(Ref<SceneObject> gobject, float destructionTime = 0);
    void Destroy(Ref<SceneObject> gobject);                 // at once
    bool IsPooling(const Ref<SceneObject>& gobject) const;  // allocated here since the last Clear
    // Told of every object that is given back or destroyed.
    std::vector<Action<const Ref<SceneObject>&>> ObjectDestroyedCallback;

    void SetLimitedInstantiationCount(std::string_view assetBundleName, bool isLimitation,
                                      int32_t limitationCount = 20);

    // Destroys all free objects, forgets those in use and answers all requests with nothing.
    void Clear();
    void Clear(std::string_view assetBundleName);  // only the free objects of one bundle
};

}  // namespace halvard
