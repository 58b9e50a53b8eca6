/*
 * Hands out scene objects from one pool per bundle and remembers by object id which pool and asset
 * each came from, so that Free and Destroy need only the object. Asynchronous requests wait in
 * queues by priority until the load reports back through OnAssetLoaded; instantiateWaiting then
 * answers them from a timed call, a portion at a time. Initialize has to run first, because the
 * pools take root_ when they are made and timed calls need timer_. Listeners and callbacks may
 * call back into the manager, so state is updated before they run.
 */
#include "client/assets/ObjectPoolManager.h"

#include <algorithm>

#include "client/base/Logger.h"
#include "engine/content/Template.h"
#include "engine/core/Budget.h"
#include "engine/objects/Time.h"

namespace halvard {
namespace {

// Hosts timed calls, which unlike routines go on while the pool container is inactive.
struct PoolTimer : Component {};

}  // namespace

void ObjectPoolManager::Initialize() {
    root_ = SceneObject::create(std::string(ObjectPoolContainerName));
    // Pools and delayed calls go on using this object and its timer, so it must outlast the scene
    // it was made in.
    root_->surviveSceneLoads();
    root_->setActive(false);
    timer_ = root_->add<PoolTimer>();
}

void ObjectPoolManager::Start(const Ref<Component>& behaviour) {
    UniversalAssetManager::Instance().AttachMainLoop(behaviour);
}

void ObjectPoolManager::Destory() {
    // Clear goes through the pools' queues; the loop after it removes whatever still hangs below
    // the root, and the asset manager goes last.
    Clear();
    while (root_->childCount() > 0) destroyNow(root_->child(0));
    UniversalAssetManager::Instance().Destroy();
}

// Makes the pool on first use. Tags keep pointers to these pools, so an entry must stay where it
// is; Clear replaces a pool's contents and does not erase it.
ObjectPool& ObjectPoolManager::pool(std::string_view bundleName) {
    auto found = pools_.find(bundleName);
    if (found != pools_.end()) return found->second;
    return pools_.try_emplace(std::string(bundleName), std::string(bundleName), root_).first->second;
}

void ObjectPoolManager::track(const Ref<SceneObject>& gobject, ObjectPool& pool, std::string_view assetName) {
    // Replacing the whole tag is what marks a reused object as in use again: isPooled goes back to
    // false and a pending DestructionTime to 0.
    tags_.insert_or_assign(gobject.id(), ObjectTag{&pool, std::string(assetName)});
}

Ref<SceneObject> ObjectPoolManager::Allocate(std::string_view bundleName, std::string_view assetName,
                                             bool forceInstantiation) {
    if (bundleName.empty() || assetName.empty()) {
        Logger::ErrorFormat("[ObjectPoolManager::Allocate] {0} Name is null or empty.",
                            bundleName.empty() ? "AssetBundle" : "AssetName");
        return nullptr;
    }
    ObjectPool& from = pool(bundleName);
    auto object = from.Allocate(assetName, forceInstantiation);
    if (object)
        track(object, from, assetName);
    else if (forceInstantiation)  // a pool at its limit is no fault
        Logger::ErrorFormat("[ObjectPoolManager::Allocate] Fail to allocate object({0}, {1})", bundleName,
                            assetName);
    return object;
}

void ObjectPoolManager::ObjectInstantiationRequest::answer(const Ref<SceneObject>& gobject) const {
    guarded(nullptr, [&] { callback(bundleName, assetName, tag, gobject); });
}

bool ObjectPoolManager::AllocateAsync(ObjectInstantiatedCallback callback, std::string_view bundleName,
                                      std::string_view assetName, std::string_view tag,
                                      LoadingRequestPriorityLevel priorityLevel) {
    const char* missing = !callback            ? "callback is null"
                          : bundleName.empty() ? "bundleName is null or empty"
                          : assetName.empty()  ? "assetName is null or empty"
                                               : nullptr;
    if (missing) {
        Logger::ErrorFormat("[ObjectPool::AllocateAsync] The {0}.", missing);
        return false;
    }
    // The lower-case names serve as pool key, in the request and in the answer, so a caller that
    // passed "InvenObject" is told "invenobject".
    const std::string bundle = ResourceHelper::FixBundleName(bundleName);
    const std::string asset = ResourceHelper::FixAssetName(assetName);
    if (!UniversalAssetManager::Instance().HasAsset(bundle, asset)) {
        Logger::ErrorFormat("[ObjectPoolManager::AllocateAsync] There is no asset({0}, {1})", bundle, asset);
        return false;
    }
    ObjectPool& from = pool(bundle);
    // Forced by default, so the pool's limit does not hold back a free object here.
    if (auto cached = from.GetCachedAsset(asset)) {
        track(cached, from, asset);
        callback(bundle, asset, std::string(tag), cached);
        return true;
    }

    auto& queue = requests_[size_t(priorityLevel)];
    // Queued before the load is requested, so that OnAssetLoaded finds the request even if the
    // answer comes inside that call.
    queue.push_back({{bundle, asset}, std::string(tag), std::move(callback)});
    if (RequestToLoadAssetAsync(bundle, asset, priorityLevel)) return true;
    // The request was refused and the caller learns it from the return value, so the entry must go
    // or the callback would be answered too.
    queue.pop_back();
    return false;
}

bool ObjectPoolManager::RequestToLoadAssetAsync(const std::string& bundleName, const std::string& assetName,
                                                LoadingRequestPriorityLevel level) {
    // Only success or failure is passed on; Allocate later gets the asset from the asset manager
    // itself.
    auto loaded = [this](const std::string& bundle, const std::string& asset, const std::string&,
                         const Ref<Asset>& found) { OnAssetLoaded(bundle, asset, bool(found)); };
    if (UniversalAssetManager::Instance().GetAssetAsync(loaded, bundleName, assetName, ".prefab", level))
        return true;
    Logger::ErrorFormat("[ObjectPoolManager::AllocateAsync] Failed to request instantiation({0}, {1})",
                        bundleName, assetName);
    return false;
}

bool ObjectPoolManager::IsInstantiationRequested(std::string_view assetBundleName,
                                                 std::string_view assetName) const {
    // A request counts until it is taken out to be answered, so one whose asset has loaded or
    // failed is still found here.
    return std::ranges::any_of(requests_, [&](const auto& queue) {
        return std::ranges::any_of(
            queue, [&](const auto& request) { return request.isFor(assetBundleName, assetName); });
    });
}

// One load serves all requests for the asset.
void ObjectPoolManager::OnAssetLoaded(const std::string& bundleName, const std::string& assetName,
                                      bool isLoaded) {
    // Requests that already have a result keep it. Nothing is answered here; the timed call does
    // that, outside the load callback.
    for (auto& queue : requests_)
        for (auto& request : queue)
            if (request.state == ObjectInstantiationRequest::Loading && request.isFor(bundleName, assetName))
                request.state =
                    isLoaded ? ObjectInstantiationRequest::Loaded : ObjectInstantiationRequest::Failed;
    instantiateInNextFrame();
}

void ObjectPoolManager::instantiateInNextFrame() {
    // The exchange returns the old flag, so only the first caller schedules: ten assets that load
    // before the timed call runs lead to one call, not ten.
    if (!std::exchange(isInstantiating_, true)) timer_->after(0, [this] { instantiateWaiting(); });
}

void ObjectPoolManager::instantiateWaiting() {
    constexpr double shareOfFrame = 0.002;
    // Cleared before the loop, because instantiateInNextFrame does nothing while the flag is set:
    // with requests left over when the budget is spent, no further call would be scheduled.
    isInstantiating_ = false;
    for (const Budget budget(shareOfFrame); const auto request = takeReadyRequest();) {
        // Failed requests and those whose callback is empty make no object, but still pass through
        // answer and use up their place in the queue.
        const bool wanted = request->callback && request->state == request->Loaded;
        request->answer(wanted ? Allocate(request->bundleName, request->assetName) : nullptr);
        // Tested after the answer, so each call deals with at least one ready request however
        // small the budget is.
        if (budget.spent()) return instantiateInNextFrame();
    }
}

// The oldest one of the highest priority.
std::optional<ObjectPoolManager::ObjectInstantiationRequest> ObjectPoolManager::takeReadyRequest() {
    // The index doubles as the priority value, here and in the cast below, so level 0 is searched
    // first.
    for (size_t level = 0; level < requests_.size(); ++level) {
        auto& queue = requests_[level];
        for (auto next = queue.begin(); next != queue.end(); ++next) {
            // The last object of a bundle may have gone since, and the bundle with it.
            if (next->state == next->Loaded &&
                !UniversalAssetManager::Instance().IsAssetCached(next->bundleName, next->assetName)) {
                const bool accepted = RequestToLoadAssetAsync(next->bundleName, next->assetName,
                                                              LoadingRequestPriorityLevel(level));
                // A refused reload turns the request to Failed; it then falls through to be
                // returned at once, and its caller is answered with nothing.
                next->state = accepted ? next->Loading : next->Failed;
            }
            // A request that is still loading does not hold up others: a ready one of lower
            // priority may overtake it.
            if (next->state == next->Loading) continue;

            // Taken out of the queue before its callback runs, since that callback may add
            // requests or clear them all.
            auto request = std::move(*next);
            queue.erase(next);
            return request;
        }
    }
    return std::nullopt;
}

void ObjectPoolManager::Free(const Ref<SceneObject>& gobject, float destructionTime) {
    if (!gobject) return Logger::Error("[ObjectPoolManager::Free] Parameter is null");
    auto found = tags_.find(gobject.id());
    if (found == tags_.end()) return destroyUntracked(gobject, "Free");
    ObjectTag& tag = found->second;
    // Without this check a second Free would queue the object twice, and two users could then be
    // given the same one.
    if (tag.isPooled)
        return Logger::WarningFormat("[ObjectPoolManager::Free] This Object is already released({0})",
                                     gobject->name());
    if (destructionTime > 0) {
        if (tag.DestructionTime > 0)
            return Logger::WarningFormat(
                "[ObjectPoolManager::Free] The Object is already reserved to destroy after {0}({1})",
                tag.DestructionTime, gobject->name());
        // The due time also identifies this reservation. Say an object is freed at 100 with a
        // delay of 5, so due is 105; if it is given back at 102 and handed out again, its new tag
        // holds 0, and the call at 105 leaves it alone.
        const double due = tag.DestructionTime = Time::now() + destructionTime;
        timer_->after(destructionTime, [this, gobject, due] {
            auto still = tags_.find(gobject.id());
            if (!gobject || still == tags_.end() || still->second.DestructionTime != due) return;
            // Reset first, or the Free below would warn that the object is still reserved.
            still->second.DestructionTime = 0;
            Free(gobject);
        });
        return;
    }
    if (tag.DestructionTime > 0)
        Logger::WarningFormat(
            "[ObjectPoolManager::Free] This object already was reserved to destroy within few second. "
            "but this object will be destroyed now because someone call free() again.");
    // Marked before the listeners run, so a listener that frees the same object again is stopped
    // by the check above.
    tag.isPooled = true;
    tag.DestructionTime = 0;
    const ObjectTag given = tag;  // listeners and hooks may clear the pools
    notifyDestroyed(gobject);
    // A listener may have destroyed the object, and a dead one must not enter the queue.
    if (gobject) given.pool->Free(gobject, given.AssetName);
}

void ObjectPoolManager::Destroy(const Ref<SceneObject>& gobject) {
    if (!gobject) return Logger::Error("[ObjectPoolManager::Destroy] Parameter is null");
    // Extracting takes the tag out of the map but keeps it alive here, so pool and name remain
    // usable even if a listener clears the manager. A delayed Free that is still pending finds no
    // tag and does nothing.
    auto tag = tags_.extract(gobject.id());
    if (!tag) return destroyUntracked(gobject, "Destroy");
    notifyDestroyed(gobject);
    tag.mapped().pool->Destroy(gobject, tag.mapped().AssetName);
}

void ObjectPoolManager::destroyUntracked(const Ref<SceneObject>& gobject, std::string_view operation) {
    // With no tags at all, as right after Clear, objects that were in use come back unknown as a
    // matter of course, so there is no warning.
    if (!tags_.empty())
        Logger::WarningFormat(
            "[ObjectPoolManager::{0}] The Object passed is not created by ObjectPoolManager.({1}) "
            "so that this object will destroyed immediately.",
            operation, gobject->name());
    notifyDestroyed(gobject);
    destroyNow(gobject);
}

void ObjectPoolManager::notifyDestroyed(const Ref<SceneObject>& gobject) const {
    // Walks a copy, so a listener may add or remove listeners while it is being told.
    for (const auto& callback : std::vector(ObjectDestroyedCallback)) callback(gobject);
}

bool ObjectPoolManager::IsPooling(const Ref<SceneObject>& gobject) const {
    // The tag stays when an object is freed, so this also holds for one that lies free in its
    // pool.
    return gobject && tags_.contains(gobject.id());
}

void ObjectPoolManager::SetLimitedInstantiationCount(std::string_view assetBundleName, bool isLimitation,
                                                     int32_t limitationCount) {
    if (assetBundleName.empty())
        return Logger::Error(
            "[ObjectPoolManager::SetInstantiationLimitation] AssetBundle name is null or empty.");
    // Makes the pool if there is none yet, so the limit can be set before the first allocation.
    pool(assetBundleName).SetInstantiationLimitation(isLimitation, limitationCount);
}

void ObjectPoolManager::ActiveAutoDestroy(std::string_view assetBundleName, bool isActive) {
    if (assetBundleName.empty())
        return Logger::Error("[ObjectPoolManager::ActiveAutoDestroy] AssetBundle name is null or empty.");
    pool(assetBundleName).AutoDestroy = isActive;
}

Routine ObjectPoolManager::UpdateToDestroyTooOldObjectAsync() {
    // Checks at once and then after each wait of a second, so an object goes at the first pass
    // after its time is up. The wait lies outside the inner loop, so no pool can be added while
    // that loop runs.
    for (;; co_await seconds(1))
        for (auto& [name, pool] : pools_) pool.CheckAndDestroy();
}

Routine ObjectPoolManager::ClearAsync(std::string_view assetBundleName) {
    return pool(assetBundleName).ClearAsync();
}

int32_t ObjectPoolManager::AllPoolingCount() const {
    int32_t count = 0;
    // Adds up assets, not objects: two bundles with 2 and 1 such assets give 3.
    for (const auto& [name, pool] : pools_) count += pool.AllPoolingCount();
    return count;
}

void ObjectPoolManager::Clear() {
    // From here on objects in use are unknown: a later Free destroys them, and delayed calls find
    // no tag.
    tags_.clear();
    // The fresh pool takes the old one's place before anything is destroyed, which resets limit
    // and AutoDestroy while the pool's address stays the same.
    for (auto& [name, pool] : pools_) std::exchange(pool, ObjectPool(name, root_)).Clear();
    // The queues are emptied first, so a callback that asks for another object adds to the new
    // queues and not to those being walked.
    for (const auto& queue : std::exchange(requests_, {}))
        for (const auto& request : queue)
            if (!request.callback.ownerDestroyed()) request.answer(nullptr);
}

void ObjectPoolManager::Clear(std::string_view assetBundleName) {
    // Tags and settings stay, so objects in use can still come back to this pool.
    pool(assetBundleName).Clear();
}

Ref<SceneObject> ObjectPoolManager::Instantiate(const Ref<Asset>& asset) {
    if (!asset) {
        Logger::Error("[ObjectPoolManager::Instantiate] asset is null.");
        return nullptr;
    }
    auto original = cast<Template>(asset);
    if (!original) {
        Logger::Error("[ObjectPoolManager::Instantiate] Failed to instantiate(" + asset->name() + ")");
        return nullptr;
    }
    // No tag is made for the copy, so a later Free destroys it and does not pool it.
    auto object = clone(original->root());
    object->setName(asset->name());
    return object;
}

}  // namespace halvard
