#pragma once

// The one way to assets, by bundle and name; "resources" is what is packaged with the client.
//
//     auto sound = cast<AudioClip>(UniversalAssetManager::Instance().GetAsset("sound_ui", "Click", ".ogg"));
//     ...
//     UniversalAssetManager::Instance().ReleaseAsset("sound_ui", "Click");
//
// Each asset handed out is a counted reference; a bundle of which nothing is held any more is unloaded. Names
// are taken in any case. Every accepted request is answered exactly once: at the latest, with nothing, when
// its bundle cannot be had or the scene changes (then only if its owner is still there).

#include <array>
#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/assets/AssetSetting.h"
#include "client/base/Singletons.h"
#include "engine/content/BundleCache.h"
#include "engine/core/TextMap.h"
#include "engine/data/BundleManifest.h"
#include "engine/objects/Routine.h"

namespace halvard {

class AssetBundle;
class BaseAssetHandler;

// In the order in which requests are served.
enum class LoadingRequestPriorityLevel { HIGHEST, HIGHER, HIGH, MIDDLE, LOW, LOWER, LOWEST };
NAMES(LoadingRequestPriorityLevel, HIGHEST, HIGHER, HIGH, MIDDLE, LOW, LOWER, LOWEST)

// One queue for each priority.
template <class Request>
using RequestQueues = std::array<std::deque<Request>, 7>;

// Bundle, asset, extension, and the asset or nothing. Who keeps the asset takes it with GetAsset.
using AssetLoadedCallback =
    Action<const std::string&, const std::string&, const std::string&, const Ref<Asset>&>;

// A bundle, or the manifest, on its way; routines await it.
struct AssetBundleLoadingAsyncOperation {
    std::string assetBundleName;
    bool UnloadAsset = false;  // only to have it on the device
    bool isDone = false;
    bool isNetworkError = false, isHttpError = false;  // of the last try
    std::string error;                                 // empty if it came
    int32_t failures = 0;                              // tries that were in vain
    std::optional<BundleRequest> request;              // the present try

    bool done() const { return isDone; }
    float progress() const;  // 0 to 1; a try that has failed counts for nothing
};

class UniversalAssetManager : public LazySingleton<UniversalAssetManager> {
public:
    using Operation = std::shared_ptr<AssetBundleLoadingAsyncOperation>;

    UniversalAssetManager();
    ~UniversalAssetManager();
    void Initialize();

    // The component whose routines fetch bundles and answer requests. The manifest and scenes can be asked
    // for only once there is one.
    void AttachMainLoop(Ref<Component> mainLoop);
    // For tools: as at the start, without any bundle.
    void Destroy();

    // Assets

    // Loads the asset at once if its bundle is loaded. None, with an error in the log, if it cannot be had.
    Ref<Asset> GetAsset(std::string_view bundleName, std::string_view assetName,
                        std::string_view assetExtension = {});
    Ref<Asset> GetAsset(const AssetSetting& setting) {
        return GetAsset(setting.AssetBundleName, setting.AssetName, setting.AssetExtension);
    }
    // The same, but silent about a bundle that is not known.
    Ref<Asset> LoadAsset(std::string_view bundleName, std::string_view assetName);
    // Fetches the bundle too if need be. False, without an answer, if the request is refused. An asset that
    // is loaded already is given inside the call.
    bool GetAssetAsync(AssetLoadedCallback callback, std::string_view bundleName, std::string_view assetName,
                       std::string_view assetExtension = {},
                       LoadingRequestPriorityLevel priorityLevel = LoadingRequestPriorityLevel::MIDDLE);
    bool GetAssetAsync(AssetLoadedCallback callback, const AssetSetting& setting) {
        return GetAssetAsync(std::move(callback), setting.AssetBundleName, setting.AssetName,
                             setting.AssetExtension);
    }
    void ReleaseAsset(std::string_view bundleName, std::string_view assetName, int32_t count = 1);
    void ReleaseAsset(const AssetSetting& setting) {
        ReleaseAsset(setting.AssetBundleName, setting.AssetName);
    }

    // Whether the bundle holds the asset; the name is without folder and extension.
    bool HasAsset(std::string_view bundleName, std::string_view assetName) const;
    bool IsAssetCached(std::string_view bundleName, std::string_view assetName) const;
    bool IsAssetCached(const AssetSetting& setting) const {
        return IsAssetCached(setting.AssetBundleName, setting.AssetName);
    }
    int32_t GetRefCount(std::string_view bundleName, std::string_view assetName) const;
    void ResetRefCount();  // of all assets; they stay loaded
    std::vector<Ref<Asset>> GetAllAssets(std::string_view bundleName) const;  // those that are loaded
    // Loads, without holding them, what AddAssetPathToLoad has named, or else the whole bundle.
    void LoadAllAssets(std::string_view bundleName);
    void LoadAllAssets();  // of every bundle
    void AddAssetPathToLoad(std::string_view bundleName, std::string_view assetName);
    void AddAssetPathToLoad(std::string_view resourcePath);  // "bundle/asset"

    // Answers all requests with nothing.
    void Clear();
    // The same, and unloads the bundles of which assets are loaded, except persistent ones.
    void UnloadAll();
    void Unload(std::string_view handlerName, bool isLoadedObjectUnload = true);
    // For as long as it runs, drops assets that nobody has held for a minute: one of each bundle a second.
    Routine UnloadUnusedAssetAsync();

    // Handlers, one for each bundle

    void InitializeHandler(std::string_view bundleName);
    void InitializeHandler(const Ref<AssetBundle>& bundle);  // under the bundle's name
    void DeleteAssetHandler(std::string_view name);
    BaseAssetHandler* LookupResourceHandler(std::string_view name) const;  // none if there is none
    void SetPersistentHandler(std::string_view name, bool persistent);     // stays loaded when scenes change
    bool IsAssetBundleLoaded(std::string_view bundleName) const;
    bool IsAssetBundleLoaded(const AssetSetting& setting) const {
        return IsAssetBundleLoaded(setting.AssetBundleName);
    }
    static bool IsInternalAssetBundleName(std::string_view name);
    std::vector<std::string> AllBundleNames() const;
    size_t Count() const { return handlers_.size(); }

    // The full path of a scene, or an empty text. Fetches the bundle if need be.
    void GetScenePath(std::string_view bundleName, std::string_view sceneName,
                      Action<const std::string&> callback);

    // Bundles on the content host

    static constexpr int32_t MaxRetryCount = 3;
    static constexpr std::string_view GetPlatformName() { return "Android"; }

    const std::string& uri() const { return uri_; }  // of the content, without "/" at its end
    void setUri(std::string address);
    std::string GetUri() const { return uri_ + "/" + std::string(GetPlatformName()); }
    // The folder to try first for a bundle; if it cannot be had there, it is taken from GetUri().
    void AddAssetbundleUrlData(std::string name, std::string url);

    std::optional<BundleManifest> assetBundleManifest;
    // Done when the manifest is there, or could not be had after all tries.
    Operation RequestToLoadAssetBundleManifest();
    std::vector<std::string> GetAllAssetBundleNames() const;  // empty without a manifest
    Hash128 GetAssetBundleHash(std::string_view assetBundleName) const;

    // So many come side by side, for most of a small one's time is the way to the host and back.
    static constexpr size_t BundlesAtOnce = 6;
    // Once there is a manifest, they end in the order of the requests. Asked again, gives the operation under
    // way. With PassCheck the bundle is only brought to the device, and ends unloaded.
    Operation RequestToLoadAssetBundle(std::string_view assetBundleName, bool PassCheck = false);
    // One try past the queue; the caller makes the AssetBundle.
    BundleRequest LoadAssetBundleAsync(std::string_view assetBundleName) const;

    // All bundles but those of scenes and maps.
    std::vector<std::string> GetRequestToLoadAllAssetBundleNames() const;
    // Asks for them, settings and shaders first.
    std::vector<Operation> RequestToLoadAllAssetBundle();
    // The same, and waits for them. Tells of each, also if it could not be had.
    Routine CoroutineRequestToLoadAllAssetBundle(
        Action<const AssetBundleLoadingAsyncOperation&> each = nullptr);

private:
    struct AssetLoadRequest : AssetRequest {
        std::string assetExtension;
        AssetLoadedCallback callback;
        Operation bundle = nullptr;  // if it had to be fetched

        void answer(const Ref<Asset>& asset) const;
    };

    void addOwnHandlers();
    BaseAssetHandler* handlerToAsk(std::string_view operation, std::string_view bundleName,
                                   std::string_view assetName) const;
    Routine UpdateToPendingRequest();
    bool canAnswer(AssetLoadRequest& request);
    std::optional<AssetLoadRequest> GetAvailableRequest();
    Routine AsyncAssetbundleLoadUpdate(std::string bundleName, std::string sceneName,
                                       Action<const std::string&> callback);

    Routine LoadAssetBundleManifest();
    Routine LoadAssetBundles();
    void fetchNextBundles();
    void beginTry(AssetBundleLoadingAsyncOperation& operation);
    bool finish(AssetBundleLoadingAsyncOperation& operation);
    std::string listedName(std::string_view assetBundleName) const;
    BundleRequest fetch(const std::string& assetBundleName, bool pastCaches) const;
    bool take(AssetBundleLoadingAsyncOperation& operation);

    Ref<Component> mainLoop_;
    RoutineHandle assetLoader_, bundleLoader_;
    TextMap<std::unique_ptr<BaseAssetHandler>> handlers_;  // by name in lower case
    RequestQueues<AssetLoadRequest> requests_;

    std::string uri_;
    TextMap<std::string> assetBundleUrls_;
    Operation manifestRequest_;
    std::deque<Operation> bundleRequests_;  // the first ones are under way
};

}  // namespace halvard
