/*
 * Loads the manifest, then queues, downloads and hands over the bundles that it lists. A request
 * joins or adds a shared operation in bundleRequests_, and the LoadAssetBundles routine works that
 * queue off frame by frame once the manifest is there. Downloads can overlap, but operations
 * finish strictly from the front, so handlers get their bundles in queue order. An operation is
 * also done when it has failed, so callers must look at its error after waiting.
 */
#include <algorithm>

#include "client/assets/AssetHandlers.h"
#include "client/assets/AssetManagementAssistant.h"
#include "client/assets/UniversalAssetManager.h"
#include "client/base/Logger.h"
#include "engine/content/Assets.h"
#include "engine/core/Budget.h"

namespace halvard {
namespace {

const std::string manifestLog = "[UniversalAssetManager::LoadAssetBundleManifest] ";
const std::string bundleLog = "[UniversalAssetManager::LoadAssetBundleAsync] ";
const std::string loadAllLog = "[UniversalAssetManager::RequestToLoadAllAssetBundle] ";

bool contains(std::string_view text, std::string_view part) {
    return text.find(part) != text.npos;
}

// Scene bundles are left out unless their name also contains "empty": "scenes/town" fails here,
// "scenes/empty" goes on to the list. Both tests match anywhere in the name and heed case.
bool isLoadedAtStart(std::string_view name) {
    if (contains(name, "scenes/") && !contains(name, "empty")) return false;
    return std::ranges::none_of(AssetManagementAssistant::NotImportantAssetBundleNames,
                                [&](std::string_view map) { return contains(name, map); });
}

// Settings, shaders and tables come first: others need them.
int loadOrder(std::string_view name) {
    // The rank is the index of the first match: "shaders" gives 1, and a name that matches none
    // gets 3 and sorts last.
    constexpr std::string_view first[] = {"gamesettings", "shaders", "json"};
    return int(std::ranges::find_if(first, [&](auto part) { return contains(name, part); }) - first);
}

// Of the present try, whose errors the operation takes over.
bool succeeded(AssetBundleLoadingAsyncOperation& operation) {
    const WebAnswer& answer = operation.request->answer();
    operation.isNetworkError = answer.networkError && !answer.refused;
    operation.isHttpError = answer.httpError();
    operation.error = answer.error;
    return answer.ok();
}

}  // namespace

float AssetBundleLoadingAsyncOperation::progress() const {
    if (isDone) return error.empty() ? 1 : 0;
    return request && request->answer().error.empty() ? request->progress() : 0;
}

void UniversalAssetManager::setUri(std::string address) {
    // fetch() puts its own slash before the bundle name, so "host/data/" must become "host/data".
    // Only one separator is taken off.
    if (address.ends_with('/') || address.ends_with('\\')) address.pop_back();
    uri_ = std::move(address);
}

void UniversalAssetManager::AddAssetbundleUrlData(std::string name, std::string url) {
    assetBundleUrls_[std::move(name)] = std::move(url);
}

// As the manifest spells it, for handlers know their bundles only in lower case; empty if it is not listed.
std::string UniversalAssetManager::listedName(std::string_view assetBundleName) const {
    // A zero hash stands for a name not listed in this spelling. The scan then dereferences the
    // manifest, so it must be loaded before this is called.
    if (GetAssetBundleHash(assetBundleName) != Hash128()) return std::string(assetBundleName);
    for (const std::string& name : assetBundleManifest->names())
        if (equalIgnoringCase(name, assetBundleName)) return name;
    return {};
}

BundleRequest UniversalAssetManager::fetch(const std::string& assetBundleName, bool pastCaches) const {
    auto own = assetBundleUrls_.find(assetBundleName);
    const std::string address =
        (own == assetBundleUrls_.end() ? GetUri() : own->second) + "/" + assetBundleName;
    return bundleCache().fetch(pastCaches ? freshAddress(address) : address,
                               GetAssetBundleHash(assetBundleName),
                               assetBundleManifest ? assetBundleManifest->size(assetBundleName) : 0);
}

UniversalAssetManager::Operation UniversalAssetManager::RequestToLoadAssetBundleManifest() {
    if (manifestRequest_ && !manifestRequest_->isDone) return manifestRequest_;
    manifestRequest_ = std::make_shared<AssetBundleLoadingAsyncOperation>();
    if (assetBundleManifest)
        manifestRequest_->isDone = true;
    else
        mainLoop_->start(LoadAssetBundleManifest());
    return manifestRequest_;
}

Routine UniversalAssetManager::LoadAssetBundleManifest() {
    Operation operation = manifestRequest_;
    // Counts down to 0 inclusive: with a MaxRetryCount of 3 there are up to four tries, and those
    // after the first wait a frame.
    for (int32_t retries = MaxRetryCount; retries >= 0 && !assetBundleManifest; --retries) {
        if (retries < MaxRetryCount) {
            Logger::Error(manifestLog + "Failed to load AssetBundleManifest.");
            co_await nextFrame();
        }
        operation->request = fetchBundle(GetUri().append("/").append(GetPlatformName()));
        co_await *operation->request;
        if (!succeeded(*operation)) Logger::Error(manifestLog + operation->error);
        if (auto bundle = operation->request->bundle()) assetBundleManifest = BundleManifest::read(*bundle);
        if (assetBundleManifest) break;
        // A try can succeed and still yield no manifest. Without a text here, the finished
        // operation would look like a success.
        if (operation->error.empty()) operation->error = "no manifest";
        logError(manifestLog + "Failed to download AssetBundleManifest(" + std::to_string(retries) + ")");
        if (operation->request->answer().silent) break;  // the player has waited long enough
    }
    if (assetBundleManifest) bundleCache().removeReplaced(*assetBundleManifest);
    operation->request.reset();
    operation->isDone = true;
}

std::vector<std::string> UniversalAssetManager::GetAllAssetBundleNames() const {
    return assetBundleManifest ? assetBundleManifest->names() : std::vector<std::string>();
}

Hash128 UniversalAssetManager::GetAssetBundleHash(std::string_view assetBundleName) const {
    return assetBundleManifest ? assetBundleManifest->hash(assetBundleName) : Hash128();
}

UniversalAssetManager::Operation UniversalAssetManager::RequestToLoadAssetBundle(
    std::string_view assetBundleName, bool PassCheck) {
    auto same = std::ranges::find_if(bundleRequests_, [&](const Operation& queued) {
        return equalIgnoringCase(queued->assetBundleName, assetBundleName);
    });
    // The bundle is unloaded after use only if all who share the operation passed true: true
    // followed by false gives false, and it stays loaded.
    if (same != bundleRequests_.end()) {
        (*same)->UnloadAsset &= PassCheck;
        return *same;
    }
    auto operation = std::make_shared<AssetBundleLoadingAsyncOperation>();
    operation->assetBundleName = assetBundleName;
    operation->UnloadAsset = PassCheck;
    BaseAssetHandler* handler = LookupResourceHandler(assetBundleName);
    // A handler that has its bundle needs no download, so the operation is returned done and never
    // queued. PassCheck queues it regardless.
    if (handler && !handler->lacksBundle() && !PassCheck)
        operation->isDone = true;
    else
        bundleRequests_.push_back(operation);
    fetchNextBundles();
    return operation;
}

Routine UniversalAssetManager::LoadAssetBundles() {
    constexpr double shareOfFrame = 0.008;
    // The budget is tested between bundles, so one slow bundle can overrun it; the rest waits for
    // the next frame.
    for (;; co_await nextFrame())
        for (const Budget budget(shareOfFrame); assetBundleManifest && !budget.spent();) {
            fetchNextBundles();
            if (bundleRequests_.empty()) break;
            // The copy keeps the operation alive. It leaves the queue only after finish(), so a
            // request for the same name made meanwhile joins it.
            const Operation first = bundleRequests_.front();
            if (!finish(*first)) break;
            bundleRequests_.pop_front();
        }
}

void UniversalAssetManager::fetchNextBundles() {
    if (!assetBundleManifest) return;
    size_t running = 0;
    // Only unfinished downloads take up a place. With BundlesAtOnce at 2 and a queue of done,
    // running, new, new, the third is started and the fourth waits.
    for (size_t i = 0; i < bundleRequests_.size() && running < BundlesAtOnce; ++i) {
        const auto& request = bundleRequests_[i]->request;
        if (!request) beginTry(*bundleRequests_[i]);
        if (request && !request->done()) ++running;
    }
}

void UniversalAssetManager::beginTry(AssetBundleLoadingAsyncOperation& operation) {
    const std::string name = listedName(operation.assetBundleName);
    operation.request = name.empty() ? std::nullopt : std::optional(fetch(name, true));
}

// False while it is still to come.
bool UniversalAssetManager::finish(AssetBundleLoadingAsyncOperation& operation) {
    // A failed take is repeated until failures has reached MaxRetryCount: with 3, the fourth
    // failure ends the operation. A silent answer ends it at once, and an unlisted name is not
    // tried at all.
    if (!operation.request) {
        operation.error = "The manifest does not list " + operation.assetBundleName;
        Logger::Error(bundleLog + operation.error);
    } else if (!operation.request->done()) {
        return false;
    } else if (!take(operation) && !operation.request->answer().silent &&
               operation.failures++ < MaxRetryCount) {
        // The host has what is damaged in the package.
        assetBundleUrls_.erase(listedName(operation.assetBundleName));
        // The operation stays at the head of the queue, so later bundles wait for it even if they
        // have arrived.
        beginTry(operation);
        return false;
    }
    operation.request.reset();
    operation.isDone = true;
    return true;
}

bool UniversalAssetManager::take(AssetBundleLoadingAsyncOperation& operation) {
    const std::string& name = operation.assetBundleName;
    const int32_t retries = MaxRetryCount - operation.failures;
    if (!succeeded(operation)) {
        Logger::Error(bundleLog + operation.error + "(" + name + ", " + std::to_string(retries) + ")");
        return false;
    }
    auto packed = operation.request->bundle();
    if (!packed) {
        operation.error = "Failed to load AssetBundle";
        logError(bundleLog + operation.error + "(" + name + "(" + std::to_string(retries) + "))");
        return false;
    }
    Ref<AssetBundle> bundle = new AssetBundle(name, std::move(packed));
    InitializeHandler(bundle);
    // Read only now, because a later request may have cleared the flag while the bundle was on its
    // way.
    if (operation.UnloadAsset) bundle->unload(true);
    return true;
}

BundleRequest UniversalAssetManager::LoadAssetBundleAsync(std::string_view assetBundleName) const {
    return fetch(std::string(assetBundleName), false);
}

std::vector<std::string> UniversalAssetManager::GetRequestToLoadAllAssetBundleNames() const {
    if (!assetBundleManifest) logWarning(loadAllLog + "There is no AssetBundleManifest.");
    auto names = GetAllAssetBundleNames();
    std::erase_if(names, std::not_fn(isLoadedAtStart));
    return names;
}

std::vector<UniversalAssetManager::Operation> UniversalAssetManager::RequestToLoadAllAssetBundle() {
    if (assetBundleManifest && assetBundleManifest->names().empty())
        logWarning(loadAllLog + "EmptyCount the SortAllAssetBundleNameList.");
    auto names = GetRequestToLoadAllAssetBundleNames();
    // The queue finishes in order, so sorting here decides what is ready first. Names of equal
    // rank keep the manifest's order.
    std::ranges::stable_sort(names, {}, loadOrder);
    std::vector<Operation> operations;
    for (const std::string& name : names) operations.push_back(RequestToLoadAssetBundle(name));
    return operations;
}

Routine UniversalAssetManager::CoroutineRequestToLoadAllAssetBundle(
    Action<const AssetBundleLoadingAsyncOperation&> each) {
    // All are requested before the first wait, so waiting in turn does not hold up the downloads.
    // The callback also gets failed operations, and without a manifest it is never called.
    const std::vector<Operation> operations = RequestToLoadAllAssetBundle();
    for (const Operation& operation : operations) {
        co_await operation;
        each(*operation);
    }
}

}  // namespace halvard
