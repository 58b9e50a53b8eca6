/*
 * Routes each request for an asset to the handler of its bundle, found by name in handlers_.
 * GetAsset and LoadAsset ask the handler at once, while GetAssetAsync queues by priority what is
 * not loaded yet, and UpdateToPendingRequest answers it once canAnswer says that the wait for the
 * bundle is over. The queues move on only while that routine runs, so AttachMainLoop has to come
 * after Initialize and before answers are expected. Releasing goes through the handlers too, which
 * keep the counts.
 */
#include "client/assets/UniversalAssetManager.h"

#include <algorithm>

#include "client/assets/AssetHandlers.h"
#include "client/base/Logger.h"
#include "engine/content/Assets.h"
#include "engine/core/Budget.h"
#include "engine/text/LowerCase.h"

namespace halvard {
namespace {

void report(std::string_view operation, std::string_view problem) {
    Logger::Error("[UniversalAssetManager::" + std::string(operation).append("] ").append(problem));
}

// False, with the complaint in the log, if the name is empty. "{0}" in the complaint stands for the bundle.
bool isGiven(std::string_view name, std::string_view operation, std::string_view complaint,
             std::string_view bundleName = {}) {
    if (name.empty()) report(operation, formatText(complaint, bundleName));
    return !name.empty();
}

// The bundle is checked first and the check stops there, so a request with both names empty logs
// one complaint.
bool canBeAskedFor(std::string_view operation, std::string_view bundleName, std::string_view assetName) {
    return isGiven(bundleName, operation, "bundleName is null or empty") &&
           isGiven(assetName, operation, "assetName is null or empty(bundleName:{0})", bundleName);
}

}  // namespace

UniversalAssetManager::UniversalAssetManager() = default;
UniversalAssetManager::~UniversalAssetManager() = default;

void UniversalAssetManager::Initialize() {
    addOwnHandlers();
    auto others = std::move(engine().sceneSource);
    // The source that was set before is kept and asked first; the handlers follow until one of
    // them loads the scene. They are read from handlers_ at each call, so bundles added later take
    // part as well. The function holds this, so the manager must live as long as the engine may
    // call it.
    engine().sceneSource = [this, others](const std::string& path, const Ref<SceneObject>& parent) {
        return (others && others(path, parent)) || std::ranges::any_of(handlers_, [&](const auto& handler) {
                   return handler.second->loadScene(path, parent);
               });
    };
}

void UniversalAssetManager::addOwnHandlers() {
    InitializeHandler(InternalResourceHandler::DefaultHandlerName);
    InitializeHandler(UIPrefabHandler::Name);
}

void UniversalAssetManager::Destroy() {
    // Waiting requests get their empty answer first, while the handlers still exist.
    Clear();
    for (auto& [name, handler] : std::exchange(handlers_, {})) {
        // UnloadAll spares a persistent handler, so the mark is taken off before the call.
        handler->IsPersistentHandler = false;
        handler->UnloadAll(true);
    }
    // The two built-in handlers are made anew, since the exchange above has emptied the whole map.
    addOwnHandlers();
}

void UniversalAssetManager::AttachMainLoop(Ref<Component> mainLoop) {
    mainLoop_ = std::move(mainLoop);
    // A routine that still runs is left alone, so a second call does not start it twice; one that
    // has ended starts again on the new component.
    if (assetLoader_.done()) assetLoader_ = mainLoop_->start(UpdateToPendingRequest());
    if (bundleLoader_.done()) bundleLoader_ = mainLoop_->start(LoadAssetBundles());
}

Ref<Asset> UniversalAssetManager::GetAsset(std::string_view bundleName, std::string_view assetName,
                                           std::string_view assetExtension) {
    if (!canBeAskedFor("GetAsset", bundleName, assetName)) return nullptr;
    const std::string asset = lowerCase(assetName);
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    if (!handler) {
        report("GetAsset", formatText("resourceHandler is null{0}{1})", bundleName, asset));
        return nullptr;
    }
    // The handler gets the name in lower case, and an extension that is fitted to that name.
    auto found = handler->GetAsset(asset, ResourceHelper::FixAssetExtension(asset, assetExtension));
    if (!found) report("GetAsset", formatText("Failed to load an asset({0}, {1})", bundleName, asset));
    return found;
}

Ref<Asset> UniversalAssetManager::LoadAsset(std::string_view bundleName, std::string_view assetName) {
    if (!isGiven(bundleName, "LoadAsset", "bundleName is null or empty.") ||
        !isGiven(assetName, "LoadAsset", "assetName is null or empty."))
        return nullptr;
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    // No extension is passed on, and a failed load is not logged here: the caller has to report
    // it, as SimpleAssetPool does.
    return handler ? handler->GetAsset(lowerCase(assetName), {}) : nullptr;
}

// The callback gets the names as the request holds them, after FixNaming, which may differ from
// what the caller wrote.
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
    if (!canBeAskedFor("GetAssetAsync", bundleName, assetName)) return false;
    // Only bundles with a handler are accepted. A bundle that has one but is not loaded yet is
    // fine, as the request then waits for it.
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    if (!handler) {
        report("GetAssetAsync", formatText("There is no asset handler({0})", bundleName));
        return false;
    }
    AssetLoadRequest request{
        {std::string(bundleName), std::string(assetName)}, std::string(assetExtension), std::move(callback)};
    ResourceHelper::FixNaming(request.bundleName, request.assetName, request.assetExtension);
    if (handler->IsAssetLoaded(request.assetName)) {
        // The answer comes before this function returns, so the caller must be ready for its
        // callback by then. LoadAsset is used and not GetAsset, because an answer does not count
        // as holding the asset.
        request.answer(handler->LoadAsset(request.assetName, request.assetExtension));
        return true;
    }
    // The result is not needed: even if the bundle is loaded already, the request goes through the
    // queue and is answered by the routine. The call comes before the move, so the queued request
    // keeps the operation it waits for.
    canAnswer(request);  // starts the fetch of its bundle
    // The level is the index of the queue: HIGHEST is 0, MIDDLE is 3 and LOWEST is 6, which fits
    // the seven queues.
    requests_[size_t(priorityLevel)].push_back(std::move(request));
    return true;
}

// Whether the wait for its bundle is over, for good or ill. Asks for the bundle if that is still to do.
bool UniversalAssetManager::canAnswer(AssetLoadRequest& request) {
    BaseAssetHandler* handler = LookupResourceHandler(request.bundleName);
    // Without a handler there is nothing left to wait for, for example after DeleteAssetHandler;
    // the request then gets its empty answer.
    if (!handler || handler->IsHandlerLoaded()) return true;
    if (request.bundle && !request.bundle->isDone) return false;
    // An operation that ended with an error ends the wait too. Asking again here would keep a
    // request for a bundle that cannot be had in the queue for good.
    if (request.bundle && !request.bundle->error.empty()) return true;
    // Reached if the bundle was never asked for, or if it came without an error but its handler is
    // not loaded now, for example because it was unloaded in between.
    request.bundle = RequestToLoadAssetBundle(request.bundleName);
    return false;
}

std::optional<UniversalAssetManager::AssetLoadRequest> UniversalAssetManager::GetAvailableRequest() {
    for (auto& queue : requests_) {
        // A request that still waits does not hold up the others: if the only HIGHEST one waits
        // for its bundle and a LOW one is ready, the LOW one is taken. Those passed over on the
        // way have their bundles asked for by canAnswer.
        auto found = std::ranges::find_if(queue, [this](auto& request) { return canAnswer(request); });
        if (found == queue.end()) continue;
        auto request = std::move(*found);
        // The request leaves the queue before it is answered, so a callback may add requests or
        // call Clear without this one being answered twice.
        queue.erase(found);
        return request;
    }
    return std::nullopt;
}

Routine UniversalAssetManager::UpdateToPendingRequest() {
    constexpr double shareOfFrame = 0.002;
    for (;; co_await nextFrame())
        for (const Budget budget(shareOfFrame); !budget.spent();) {
            const auto request = GetAvailableRequest();
            if (!request) break;
            BaseAssetHandler* handler = LookupResourceHandler(request->bundleName);
            // canAnswer is also true when the bundle has failed or its handler is gone, so the
            // state is checked again, and in those cases the answer is empty.
            const bool loaded = handler && handler->IsHandlerLoaded();
            request->answer(loaded ? handler->LoadAsset(request->assetName, request->assetExtension)
                                   : nullptr);
        }
}

void UniversalAssetManager::ReleaseAsset(std::string_view bundleName, std::string_view assetName,
                                         int32_t count) {
    if (!isGiven(bundleName, "ReleaseAsset", "The bundleName is null or empty.") ||
        !isGiven(assetName, "ReleaseAsset", "The assetName is null or empty."))
        return;
    const std::string asset = lowerCase(assetName);
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    if (!handler)
        return report("ReleaseAsset",
                      formatText("The resource handler is not found({0}, {1})", bundleName, asset));
    // One round gives back one reference, so a count of 3 calls Unload three times. With 0 or less
    // nothing is given back, but the check below still runs.
    for (; count > 0; --count) {
        handler->Unload(asset);
        Logger::MessageFormat("[ReleaseAsset] {0}:{1}, LoadedAsset:{2}, ReleasedAsset:{3}, refCount:{4}",
                              handler->HandlerName, asset, handler->LoadedAssetCount(),
                              handler->ReleasedAssetCount(), handler->GetRefCount(asset));
    }
    // With no asset loaded there is nothing to drop, and the bundle is spared a needless unload
    // and fetch.
    if (!handler->isEmpty() || handler->LoadedAssetCount() == 0) return;
    handler->UnloadAll(true);
    // The bundle is asked for again right after it was unloaded, because GetAsset finds only what
    // is loaded and does not fetch. Until it has come, GetAsset can fail for this bundle.
    RequestToLoadAssetBundle(handler->HandlerName);
}

// Shared by the queries that complain about empty names. An unknown bundle gives null without a
// log, which they turn into false or 0.
BaseAssetHandler* UniversalAssetManager::handlerToAsk(std::string_view operation, std::string_view bundleName,
                                                      std::string_view assetName) const {
    const bool named = isGiven(bundleName, operation, "AssetBundleName is null or empty") &&
                       isGiven(assetName, operation, "assetName is null or empty({0})", bundleName);
    return named ? LookupResourceHandler(bundleName) : nullptr;
}

bool UniversalAssetManager::HasAsset(std::string_view bundleName, std::string_view assetName) const {
    BaseAssetHandler* handler = handlerToAsk("HasAsset", bundleName, assetName);
    return handler && handler->HasAsset(lowerCase(assetName));
}

bool UniversalAssetManager::IsAssetCached(std::string_view bundleName, std::string_view assetName) const {
    // Unlike HasAsset, this does not complain about empty names.
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    return handler && handler->IsAssetLoaded(lowerCase(assetName));
}

int32_t UniversalAssetManager::GetRefCount(std::string_view bundleName, std::string_view assetName) const {
    BaseAssetHandler* handler = handlerToAsk("GetRefCount", bundleName, assetName);
    return handler ? handler->GetRefCount(lowerCase(assetName)) : 0;
}

void UniversalAssetManager::ResetRefCount() {
    for (auto& [name, handler] : handlers_) handler->ResetRefCount();
}

std::vector<Ref<Asset>> UniversalAssetManager::GetAllAssets(std::string_view bundleName) const {
    if (!isGiven(bundleName, "GetAllAssets", "bundleName is null or empty.")) return {};
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    return handler ? handler->AllAssets() : std::vector<Ref<Asset>>();
}

void UniversalAssetManager::LoadAllAssets(std::string_view bundleName) {
    if (bundleName.empty())
        return Logger::Error("[ResourceManager::LoadAllAssets] bundleName is null or empty.");
    if (BaseAssetHandler* handler = LookupResourceHandler(bundleName)) handler->LoadAllAssets();
}

void UniversalAssetManager::LoadAllAssets() {
    for (auto& [name, handler] : handlers_)
        if (handler->IsHandlerLoaded()) handler->LoadAllAssets();
}

void UniversalAssetManager::AddAssetPathToLoad(std::string_view bundleName, std::string_view assetName) {
    if (!isGiven(bundleName, "AddAssetPathToLoad", "assetBundleName is null or empty.") ||
        !isGiven(assetName, "AddAssetPathToLoad", "assetName is null or empty."))
        return;
    if (BaseAssetHandler* handler = LookupResourceHandler(bundleName))
        return handler->AddAssetPathToLoad(lowerCase(assetName));
    report("AddResourcePathToLoad", formatText("AssetBundle is not found({0})", bundleName));
}

void UniversalAssetManager::AddAssetPathToLoad(std::string_view resourcePath) {
    // The first slash divides, so later ones stay in the asset name: "ui/icons/star" becomes "ui"
    // and "icons/star". With "/star" the bundle is empty, and the other overload reports that.
    const size_t end = resourcePath.find('/');
    if (end == resourcePath.npos)
        return report("SplitResourcePath", formatText("Wrong Resource Path({0})", resourcePath));
    AddAssetPathToLoad(resourcePath.substr(0, end), resourcePath.substr(end + 1));
}

void UniversalAssetManager::Clear() {
    // The queues are swapped for empty ones before the first answer. A callback that asks for
    // something new thus puts it into a fresh queue, where this loop neither answers it nor
    // disturbs its own iteration.
    for (const auto& queue : std::exchange(requests_, {}))
        for (const AssetLoadRequest& request : queue)
            if (!request.callback.ownerDestroyed()) request.answer(nullptr);
}

void UniversalAssetManager::UnloadAll() {
    Clear();
    // A bundle that is loaded but has no asset loaded stays as it is.
    for (auto& [name, handler] : handlers_)
        if (handler->LoadedAssetCount() > 0) handler->UnloadAll(true);
}

void UniversalAssetManager::Unload(std::string_view handlerName, bool isLoadedObjectUnload) {
    if (BaseAssetHandler* handler = LookupResourceHandler(handlerName))
        return handler->UnloadAll(isLoadedObjectUnload);
    Logger::ErrorFormat("[UniveralAssetManager::Unload] AssetHandler is not found({0})", handlerName);
}

Routine UniversalAssetManager::UnloadUnusedAssetAsync() {
    // The first round runs at once. The map is not iterated across the wait, so handlers may come
    // and go between rounds.
    for (;; co_await seconds(1))
        for (auto& [name, handler] : handlers_) handler->CheckAndUnloadUnusedAsset();
}

void UniversalAssetManager::InitializeHandler(std::string_view bundleName) {
    const std::string name =
        lowerCase(bundleName.empty() ? InternalResourceHandler::DefaultHandlerName : bundleName);
    // This makes an empty slot for a new name, and one of the branches below fills it. A handler
    // that exists already is kept, with its assets and counts, so repeated calls do no harm.
    auto& handler = handlers_[name];
    if (handler) return;
    if (IsInternalAssetBundleName(name))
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
    // Only an AssetBundleHandler can take a bundle. If the name belongs to a handler of another
    // kind, the cast gives null and the bundle is refused with an error.
    if (auto* handler = dynamic_cast<AssetBundleHandler*>(LookupResourceHandler(bundle->name())))
        return handler->SetAssetBundle(bundle);
    report("InitializeHandler", "Failed to create AssetBundleHalder named " + bundle->name());
}

void UniversalAssetManager::DeleteAssetHandler(std::string_view name) {
    auto found = handlers_.find(lowerCase(name));
    if (found == handlers_.end()) return;
    // Pointers from LookupResourceHandler to this handler are invalid after the erase, so they
    // must not be kept. Requests that wait for it get an empty answer from the routine.
    found->second->UnloadAll(true);
    handlers_.erase(found);
}

BaseAssetHandler* UniversalAssetManager::LookupResourceHandler(std::string_view name) const {
    // The keys are in lower case, so a name written that way is found without making a converted
    // copy; the second search serves all other spellings. The handler still belongs to the map.
    auto found = handlers_.find(name);
    if (found == handlers_.end()) found = handlers_.find(lowerCase(name));
    return found == handlers_.end() ? nullptr : found->second.get();
}

void UniversalAssetManager::SetPersistentHandler(std::string_view name, bool persistent) {
    if (!isGiven(name, "SetPersistentHandler", "handlerName is null or empty")) return;
    if (BaseAssetHandler* handler = LookupResourceHandler(name))
        handler->IsPersistentHandler = persistent;
    else
        Logger::Error("[SetPersistentHandler] Handler is null:" + std::string(name));
}

bool UniversalAssetManager::IsAssetBundleLoaded(std::string_view bundleName) const {
    if (!isGiven(bundleName, "IsAssetBundleLoaded", "assetBundleName is null or empty.")) return false;
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    return handler && handler->IsHandlerLoaded();
}

bool UniversalAssetManager::IsInternalAssetBundleName(std::string_view name) {
    // Case counts here, unlike in LookupResourceHandler; InitializeHandler passes the name in
    // lower case.
    return name == InternalResourceHandler::DefaultHandlerName;
}

std::vector<std::string> UniversalAssetManager::AllBundleNames() const {
    std::vector<std::string> names;
    // The built-in handlers are in the list too, not just bundles that were fetched.
    for (const auto& [name, handler] : handlers_) names.push_back(name);
    return names;
}

void UniversalAssetManager::GetScenePath(std::string_view bundleName, std::string_view sceneName,
                                         Action<const std::string&> callback) {
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    // If the bundle is there, the callback runs inside this call; otherwise it runs later, from a
    // routine on the main loop, which must be attached by then.
    if (handler && !handler->lacksBundle()) return callback(handler->scenePath(sceneName));
    // In the log, 22 means that the handler is known but lacks its bundle, and 11 that there is no
    // handler.
    logMessage(
        formatText(">>>>>>>>>>>>>>> NOT Assetbundle Async Load {0} {1}", handler ? 22 : 11, bundleName));
    mainLoop_->start(AsyncAssetbundleLoadUpdate(std::string(bundleName), std::string(sceneName), callback));
}

// The names are taken by value because the routine outlives the call that started it, and views
// into the caller's text could be gone after the wait.
Routine UniversalAssetManager::AsyncAssetbundleLoadUpdate(std::string bundleName, std::string sceneName,
                                                          Action<const std::string&> callback) {
    co_await RequestToLoadAssetBundle(bundleName);
    // The handler is looked up only after the wait, since it may have been added or deleted
    // meanwhile. Without one the callback still runs, with an empty path.
    BaseAssetHandler* handler = LookupResourceHandler(bundleName);
    callback(handler ? handler->scenePath(sceneName) : std::string());
}

}  // namespace halvard
