#include "client/assets/UniversalAssetManager.h"

#include <algorithm>

#include "client/app/Logger.h"
#include "client/assets/AssetHandlers.h"
#include "engine/content/Assets.h"

namespace halvard {
namespace {

std::string lower(std::string_view name) {
    return ResourceHelper::FixAssetName(name);
}

void report(std::string_view operation, std::string_view problem) {
    Logger::Error("[UniversalAssetManager::" + std::string(operation).append("] ").append(problem));
}

bool checkNames(std::string_view operation, std::string_view bundleName, std::string_view assetName) {
    if (bundleName.empty())
        report(operation, "bundleName is null or empty");
    else if (assetName.empty())
        report(operation, "assetName is null or empty(bundleName:" + std::string(bundleName) + ")");
    return !bundleName.empty() && !assetName.empty();
}

}  // namespace

UniversalAssetManager::UniversalAssetManager() = default;
UniversalAssetManager::~UniversalAssetManager() = default;

void UniversalAssetManager::Initialize() {
    InitializeHandler(InternalResourceHandler::DefaultHandlerName);
    InitializeHandler(UIPrefabHandler::Name);
    auto others = std::move(engine().sceneSource);
    engine().sceneSource = [this, others](const std::string& path, const Ref<SceneObject>& parent) {
        return (others && others(path, parent)) || std::ranges::any_of(handlers_, [&](const auto& handler) {
                   return handler.second->loadScene(path, parent);
               });
    };
}

void UniversalAssetManager::AttachMainLoop(Ref<Component> mainLoop) {
    mainLoop_ = std::move(mainLoop);
    if (assetLoader_.done()) assetLoader_ = mainLoop_->start(UpdateToPendingRequest());
    if (bundleLoader_.done()) bundleLoader_ = mainLoop_->start(LoadAssetBundles());
}

Ref<Asset> UniversalAssetManager::GetAsset(std::string_view bundleName, std::string_view assetName,
                                           std::string_view assetExtension) {
    if (!checkNames("GetAsset", bundleName, assetName)) return nullptr;
    const std::string asset = lower(assetName);
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    auto found = handler ? handler->GetAsset(asset, ResourceHelper::FixAssetExtension(asset, assetExtension))
                         : nullptr;
    if (!found) report("GetAsset", formatText("Failed to load an asset({0}, {1})", bundleName, asset));
    return found;
}

void UniversalAssetManager::AssetLoadRequest::answer(const Ref<Asset>& asset) const {
    guarded(nullptr, [&] { callback(bundleName, assetName, assetExtension, asset); });
}

bool UniversalAssetManager::GetAssetAsync(AssetLoadedCallback callback, std::string_view bundleName,
                                          std::string_view assetName, std::string_view assetExtension,
                                          LoadingRequestPriorityLevel priorityLevel) {
    if (!callback) {
        report("GetAssetAsync", "callback is null");
        return false;
    }
    if (!checkNames("GetAssetAsync", bundleName, assetName)) return false;
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    if (!handler) {
        report("GetAssetAsync", formatText("There is no asset handler({0})", bundleName));
        return false;
    }
    const std::string asset = lower(assetName);
    AssetLoadRequest request{std::move(callback), lower(bundleName), asset,
                             ResourceHelper::FixAssetExtension(asset, assetExtension), nullptr};
    if (handler->IsAssetLoaded(asset)) {
        request.answer(handler->LoadAsset(asset, request.assetExtension));
        return true;
    }
    canAnswer(request);  // has its bundle fetched
    requests_[size_t(priorityLevel)].push_back(std::move(request));
    return true;
}

// With its asset, or with nothing if the bundle cannot be had.
bool UniversalAssetManager::canAnswer(AssetLoadRequest& request) {
    BaseAssetHandler* handler = LookupResourceHandler(request.bundleName);
    if (!handler || handler->IsHandlerLoaded()) return true;
    if (request.bundle && request.bundle->isDone && !request.bundle->error.empty()) return true;
    request.bundle = RequestToLoadAssetBundle(request.bundleName);
    return false;
}

std::optional<UniversalAssetManager::AssetLoadRequest> UniversalAssetManager::GetAvailableRequest() {
    for (auto& queue : requests_) {
        auto found = std::ranges::find_if(queue, [this](auto& request) { return canAnswer(request); });
        if (found == queue.end()) continue;
        auto request = std::move(*found);
        queue.erase(found);
        return request;
    }
    return std::nullopt;
}

// One asset a frame, so that many requests do not hold up the game.
Routine UniversalAssetManager::UpdateToPendingRequest() {
    for (;; co_await nextFrame()) {
        auto request = GetAvailableRequest();
        if (!request) continue;
        BaseAssetHandler* handler = LookupResourceHandler(request->bundleName);
        const bool loaded = handler && handler->IsHandlerLoaded();
        request->answer(loaded ? handler->LoadAsset(request->assetName, request->assetExtension) : nullptr);
    }
}

void UniversalAssetManager::ReleaseAsset(std::string_view bundleName, std::string_view assetName,
                                         int32_t count) {
    if (!checkNames("ReleaseAsset", bundleName, assetName)) return;
    const std::string asset = lower(assetName);
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    if (!handler)
        return report("ReleaseAsset",
                      formatText("The resource handler is not found({0}, {1})", bundleName, asset));
    for (; count > 0; --count) {
        handler->Unload(asset);
        Logger::MessageFormat("[ReleaseAsset] {0}:{1}, LoadedAsset:{2}, ReleasedAsset:{3}, refCount:{4}",
                              handler->HandlerName, asset, handler->LoadedAssetCount(),
                              handler->ReleasedAssetCount(), handler->GetRefCount(asset));
    }
    if (!handler->isEmpty() || handler->LoadedAssetCount() == 0) return;
    handler->UnloadAll(true);
    RequestToLoadAssetBundle(handler->HandlerName);
}

bool UniversalAssetManager::HasAsset(std::string_view bundleName, std::string_view assetName) const {
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    return handler && handler->HasAsset(lower(assetName));
}

bool UniversalAssetManager::IsAssetCached(std::string_view bundleName, std::string_view assetName) const {
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    return handler && handler->IsAssetLoaded(lower(assetName));
}

int32_t UniversalAssetManager::GetRefCount(std::string_view bundleName, std::string_view assetName) const {
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    return handler ? handler->GetRefCount(lower(assetName)) : 0;
}

std::vector<Ref<Asset>> UniversalAssetManager::GetAllAssets(std::string_view bundleName) const {
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    return handler ? handler->AllAssets() : std::vector<Ref<Asset>>();
}

void UniversalAssetManager::LoadAllAssets(std::string_view bundleName) {
    if (BaseAssetHandler* handler = LookupResourceHandler(bundleName)) handler->LoadAllAssets();
}

void UniversalAssetManager::AddAssetPathToLoad(std::string_view resourcePath) {
    const size_t end = resourcePath.find('/');
    if (end == resourcePath.npos)
        return report("SplitResourcePath", formatText("Wrong Resource Path({0})", resourcePath));
    const std::string_view bundleName = resourcePath.substr(0, end);
    if (BaseAssetHandler* handler = LookupResourceHandler(bundleName))
        return handler->AddAssetPathToLoad(lower(resourcePath.substr(end + 1)));
    report("AddResourcePathToLoad", formatText("AssetBundle is not found({0})", bundleName));
}

void UniversalAssetManager::Clear() {
    for (const auto& queue : std::exchange(requests_, {}))
        for (const AssetLoadRequest& request : queue)
            if (!request.callback.ownerDestroyed()) request.answer(nullptr);
}

void UniversalAssetManager::UnloadAll() {
    Clear();
    for (auto& [name, handler] : handlers_)
        if (!handler->isEmpty()) handler->UnloadAll(true);
}

void UniversalAssetManager::Unload(std::string_view handlerName, bool isLoadedObjectUnload) {
    if (BaseAssetHandler* handler = LookupResourceHandler(handlerName))
        return handler->UnloadAll(isLoadedObjectUnload);
    report("Unload", formatText("AssetHandler is not found({0})", handlerName));
}

Routine UniversalAssetManager::UnloadUnusedAssetAsync() {
    for (;; co_await seconds(1))
        for (auto& [name, handler] : handlers_) handler->CheckAndUnloadUnusedAsset();
}

void UniversalAssetManager::InitializeHandler(std::string_view bundleName) {
    const std::string name = lower(bundleName);
    auto& handler = handlers_[name];
    if (handler) return;
    if (name == InternalResourceHandler::DefaultHandlerName)
        handler = std::make_unique<InternalResourceHandler>();
    else if (name == UIPrefabHandler::Name)
        handler = std::make_unique<UIPrefabHandler>();
    else
        handler = std::make_unique<AssetBundleHandler>(name);
}

void UniversalAssetManager::InitializeHandler(const Ref<AssetBundle>& bundle) {
    if (!bundle) return report("InitializeHandler", "Assetbundle is null");
    if (bundle->name().empty()) return report("InitializeHandler", "Assetbundle name is null or empty");
    InitializeHandler(bundle->name());
    if (auto* handler = dynamic_cast<AssetBundleHandler*>(LookupResourceHandler(bundle->name())))
        return handler->SetAssetBundle(bundle);
    report("InitializeHandler", "Failed to create AssetBundleHalder named " + bundle->name());
}

void UniversalAssetManager::DeleteAssetHandler(std::string_view name) {
    auto found = handlers_.find(lower(name));
    if (found == handlers_.end()) return;
    found->second->UnloadAll(true);
    handlers_.erase(found);
}

BaseAssetHandler* UniversalAssetManager::LookupResourceHandler(std::string_view name) const {
    auto found = handlers_.find(lower(name));
    return found == handlers_.end() ? nullptr : found->second.get();
}

void UniversalAssetManager::SetPersistentHandler(std::string_view name, bool persistent) {
    if (BaseAssetHandler* handler = LookupResourceHandler(name))
        handler->IsPersistentHandler = persistent;
    else
        Logger::Error("[SetPersistentHandler] Handler is null:" + std::string(name));
}

bool UniversalAssetManager::IsAssetBundleLoaded(std::string_view bundleName) const {
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    return handler && handler->IsHandlerLoaded();
}

std::vector<std::string> UniversalAssetManager::AllBundleNames() const {
    std::vector<std::string> names;
    for (const auto& [name, handler] : handlers_) names.push_back(name);
    return names;
}

void UniversalAssetManager::GetScenePath(std::string_view bundleName, std::string_view sceneName,
                                         Action<const std::string&> callback) {
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    if (handler && !handler->lacksBundle()) return callback(handler->scenePath(sceneName));
    logMessage(
        formatText(">>>>>>>>>>>>>>> NOT Assetbundle Async Load {0} {1}", handler ? 22 : 11, bundleName));
    mainLoop_->start(AsyncAssetbundleLoadUpdate(std::string(bundleName), std::string(sceneName), callback));
}

Routine UniversalAssetManager::AsyncAssetbundleLoadUpdate(std::string bundleName, std::string sceneName,
                                                          Action<const std::string&> callback) {
    co_await RequestToLoadAssetBundle(bundleName);
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    callback(handler ? handler->scenePath(sceneName) : std::string());
}

}  // namespace halvard
