#pragma once

// The one way to assets, by bundle and name; "resources" is what is packaged with the client.
//
//     auto sound = cast<AudioClip>(UniversalAssetManager::Instance().GetAsset("sound_ui", "Click", ".ogg"));
//     ...
//     UniversalAssetManager::Instance().ReleaseAsset("sound_ui", "Click");
//
// Each asset handed out is a counted reference; a bundle of which nothing is held any more is unloaded. Names
// are taken in any case. Every accepted request is answered exactly once: at the latest, with nothing, when
// its bundle cannot be had or the scene changes.

#include <array>
#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/app/Singletons.h"
#include "client/assets/AssetSetting.h"
#include "engine/core/Action.h"
#include "engine/core/Routine.h"
#include "engine/core/TextMap.h"
#include "engine/data/BundleCache.h"
#include "engine/data/BundleManifest.h"

namespace halvard {

class AssetBundle;
class AssetBundleHandler;
class BaseAssetHandler;

// In the order in which requests are served.
enum class LoadingRequestPriorityLevel { HIGHEST, HIGHER, HIGH, MIDDLE, LOW, LOWER, LOWEST };
NAMES(LoadingRequestPriorityLevel, HIGHEST, HIGHER, HIGH, MIDDLE, LOW, LOWER, LOWEST)

// Bundle, asset, extension, and the loaded asset or nothing. Who keeps the asset takes it with GetAsset.
using AssetLoadedCallback =
    Action<const std::string&, const std::string&, const std::string&, const Ref<Asset>&>;

// A bundle, or the manifest, on its way; routines await it.
struct AssetBundleLoadingAsyncOperation {
    std::string assetBundleName;
    bool UnloadAsset = false;  // only for the cache on the device
    bool isDone = false;
    bool isNetworkError = false, isHttpError = false;  // of the last try
    std::string error;                                 // empty if the bundle came
    std::optional<BundleRequest> request;              // the try under way

    bool done() const { return isDone; }
    float progress() const { return isDone ? 1 : request ? request->progress() : 0; }
};

class UniversalAssetManager : public LazySingleton<UniversalAssetManager> {
public:
    using Operation = std::shared_ptr<AssetBundleLoadingAsyncOperation>;

    UniversalAssetManager();
    ~UniversalAssetManager();

    void Initialize();
    // The component whose routines load bundles and assets. Without one only the direct ways work.
    void AttachMainLoop(Ref<Component> mainLoop);

    // Assets

    // Loads the asset at once if its bundle is loaded. None, with an error in the log, if it cannot be had.
    Ref<Asset> GetAsset(std::string_view bundleName, std::string_view assetName,
                        std::string_view assetExtension = {});
    Ref<Asset> GetAsset(const AssetSetting& setting);
    // Fetches the bundle too if need be. False, without an answer, if the request is refused. An asset that
    // is there is answered inside the call.
    bool GetAssetAsync(AssetLoadedCallback callback, std::string_view bundleName, std::string_view assetName,
                       std::string_view assetExtension = {},
                       LoadingRequestPriorityLevel priorityLevel = LoadingRequestPriorityLevel::MIDDLE);
    bool GetAssetAsync(AssetLoadedCallback callback, const AssetSetting& setting);
    void ReleaseAsset(std::string_view bundleName, std::string_view assetName, int32_t count = 1);
    void ReleaseAsset(const AssetSetting& setting);

    std::vector<Ref<Asset>> GetAllAssets(std::string_view bundleName);  // that are loaded
    bool HasAsset(std::string_view bundleName, std::string_view assetName);
    bool IsAssetCached(std::string_view bundleName, std::string_view assetName);
    int32_t GetRefCount(std::string_view bundleName, std::string_view assetName);

    // Handlers, one for each bundle

    void InitializeHandler(std::string_view bundleName);
    void InitializeHandler(Ref<AssetBundle> bundle);                    // known by the bundle's name
    void SetPersistentHandler(std::string_view name, bool persistent);  // stays loaded when scenes change
    void DeleteAssetHandler(std::string_view name);
    bool IsAssetBundleLoaded(std::string_view bundleName);
    std::vector<std::string> AllBundleNames() const;

    // Answers all requests with nothing.
    void Clear();
    // The same, and unloads every bundle of which assets are held, except persistent ones.
    void UnloadAll();
    void Unload(std::string_view handlerName, bool isLoadedObjectUnload = true);
    void Destroy();

    // The full path of a scene, or an empty text; fetches the bundle if need be.
    void GetScenePath(std::string_view bundleName, std::string_view sceneName,
                      Action<const std::string&> callback);

    // Bundles on the content host

    static constexpr int32_t MaxRetryCount = 3;
    static constexpr std::string_view GetPlatformName() { return "Android"; }

    const std::string& uri() const { return uri_; }  // the address of the content, without "/" at its end
    void setUri(std::string address);
    std::string GetUri() const { return uri_ + "/" + std::string(GetPlatformName()); }
    // The folder of one bundle, where it differs from GetUri().
    void AddAssetbundleUrlData(std::string name, std::string url);

    std::optional<BundleManifest> assetBundleManifest;
    // Done when the manifest is there or could not be had after all tries.
    Operation RequestToLoadAssetBundleManifest();
    std::vector<std::string> GetAllAssetBundleNames() const;  // empty without a manifest
    Hash128 GetAssetBundleHash(std::string_view assetBundleName) const;

    // Bundles come one after the other. With PassCheck the bundle is only fetched to the device, also if it
    // is loaded. Asked again, gives the operation under way.
    Operation RequestToLoadAssetBundle(std::string_view assetBundleName, bool PassCheck = false);
    // Past the queue, once; the caller makes the AssetBundle.
    BundleRequest LoadAssetBundleAsync(std::string_view assetBundleName) const;

    // All bundles but scenes and maps.
    std::vector<std::string> GetRequestToLoadAllAssetBundleNames() const;
    Routine CoroutineRequestToLoadAllAssetBundle();

private:
    std::string uri_;
};

}  // namespace halvard
