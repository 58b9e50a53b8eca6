#include "client/world/scenery/SceneEnvironmentManager.h"

#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>

#include "client/assets/SimpleGameObjectPool.h"
#include "client/game/rules/settings/SettingPanelData.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/scenery/SceneryTags.h"
#include "engine/objects/Time.h"
#include "engine/world/Environment.h"

namespace halvard {

struct SceneryCategory {
    std::string_view tag;
    std::vector<EnvironmentPropLocation> SceneEnvironmentManager::*records;
    int32_t leastDetail;  // of the graphics quality
    LoadingRequestPriorityLevel priority;

    bool isAwaited() const { return tag == GROUND_TAG || tag == NAVI_WALL_TAG; }
};

namespace {

using Priority = LoadingRequestPriorityLevel;
using Scenery = SceneEnvironmentManager;

constexpr SceneryCategory lampCategory{LIGHT_TAG, nullptr, 0, Priority::HIGHEST};
constexpr SceneryCategory propCategories[] = {
    {GROUND_TAG, &Scenery::Terrains, 0, Priority::HIGHEST},
    {NAVI_WALL_TAG, &Scenery::NaviWallProps, 0, Priority::HIGHER},
    {NAVI_PROP_TAG, &Scenery::NaviTransparentProps, 0, Priority::LOW},
    {DECO_TAG, &Scenery::DecoProps, 1, Priority::LOWER},
    {TREE_TAG, &Scenery::TreeProps, 2, Priority::LOWER},
    {BUSH_TAG, &Scenery::BushProps, 2, Priority::LOWEST},
    {GRASS_TAG, &Scenery::GrassProps, 3, Priority::LOWEST},
};

Ref<Camera> fieldCamera() {
    return CameraManager::instance()->MainCamera();
}

void settle(RealizedEnvironmentObject& record, const Ref<SceneObject>& instance) {
    instance->setPosition(record.location->position);
    instance->setEuler(record.location->rotation);
    instance->setLocalScale(record.location->scale);
    record.gobject = instance;
}

Ref<SceneObject> makeLamp(const EnvironmentStaticLight& record) {
    auto light = SimpleGameObjectPool<Light>::Instance().Instantiate();
    light->kind = Light::Kind::Point;
    light->range = record.range;
    light->intensity = record.intensity;
    light->color = record.color;
    return light->object();
}

}  // namespace

float FrustumLoadingAsyncOperation::progress() {
    constexpr float patience = 5;  // seconds
    if (!awaited_.empty() && silence_ > patience) {
        Logger::WarningFormat(
            "[FrustumLoadingAsyncOperation::progress] the RequestCount is not matched with the "
            "DoneCount(Request:{0}, Done:{1})",
            requestCount, requestCount - awaited_.size());
        awaited_.clear();
    }
    return awaited_.empty() ? 1 : 1 - float(awaited_.size()) / float(requestCount);
}

COMPONENT(SceneEnvironmentManager)

void SceneEnvironmentManager::onWake() {
    _ref = this;
    if (StaticLights.empty()) return;
    // The records stand for them.
    for (const auto& light : findAll<Light>())
        if (light->kind != Light::Kind::Directional) light->setEnabled(false);
}

void SceneEnvironmentManager::onFrame() {
    if (mFirstLoadingAsyncOperation) mFirstLoadingAsyncOperation->silence_ += Time::frame();
}

// Begins anew with an empty tree, and gives what belongs into it.
SceneEnvironmentManager::Records SceneEnvironmentManager::listRecords() {
    Clear();
    mBoundsTree.emplace(float(WorldSize), WorldCenter, float(MinNodeSize), looseness);
    Records records;
    auto list = [&](const SceneryCategory& category, const auto& locations) {
        for (const BaseLocation& location : locations) {
            auto [entry, isNew] = mAllPropDic.insert({location.iid, {&category, &location}});
            if (isNew)
                records.push_back(&entry->second);
            else
                Logger::ErrorFormat("[SceneEnvironmentManager::BuildTree] iid is duplicated({0})",
                                    location.iid);
        }
    };
    list(lampCategory, StaticLights);
    for (const SceneryCategory& category : propCategories)
        if (SettingPanelData::QualityAverage >= category.leastDetail) list(category, this->*category.records);
    return records;
}

void SceneEnvironmentManager::BuildTree() {
    for (auto* record : listRecords()) mBoundsTree->Add(record, record->location->bounds);
}

std::shared_ptr<const TreeBuildingAsyncOperation> SceneEnvironmentManager::RequestToBuildTree() {
    auto operation = std::make_shared<TreeBuildingAsyncOperation>();
    start(buildTreeSlowly(listRecords(), operation));
    return operation;
}

Routine SceneEnvironmentManager::buildTreeSlowly(Records records,
                                                 std::shared_ptr<TreeBuildingAsyncOperation> operation) {
    constexpr size_t perFrame = 1000;
    for (size_t i = 0; i < records.size(); ++i) {
        mBoundsTree->Add(records[i], records[i]->location->bounds);
        operation->progress = float(i + 1) / float(records.size());
        if (i % perFrame == 0) co_await nextFrame();
    }
    *operation = {true, 1};
    if (!mFirstLoadingAsyncOperation) startLoader();
}

Vec3 SceneEnvironmentManager::CalculateCameraPosition(Vec3 position) const {
    const auto camera = fieldCamera();
    if (!camera) return position;
    return camera->object()->position() + (MainPC ? position - MainPC->position() : Vec3(0));
}

// Finds what the camera would see from there. The pool makes objects one by one, so the nearest come first.
void SceneEnvironmentManager::look(std::optional<Vec3> cameraPosition) {
    ++pass_;
    inView_.clear();
    const auto camera = fieldCamera();
    if (!camera || !mBoundsTree) return;
    const Vec3 here = camera->object()->position(), eye = cameraPosition.value_or(here);
    mBoundsTree->GetWithinFrustum(Frustum(camera->projection() * glm::translate(camera->view(), here - eye)),
                                  inView_);
    for (auto* record : inView_) record->seenInPass = pass_;
    const auto newcomers =
        std::partition(inView_.begin(), inView_.end(), [](auto* r) { return r->isEnabled; });
    std::ranges::sort(newcomers, inView_.end(), {},
                      [&](auto* record) { return glm::distance(record->location->position, eye); });
}

std::shared_ptr<FrustumLoadingAsyncOperation> SceneEnvironmentManager::RequestFirstLoading(
    std::optional<Vec3> cameraPosition) {
    stop(loader_);
    look(cameraPosition);
    auto operation = std::make_shared<FrustumLoadingAsyncOperation>();
    for (auto* record : inView_) {
        request(*record);
        if (record->category->isAwaited() && record->request == record->Requested)
            operation->awaited_.insert(record->location->iid);
    }
    operation->requestCount = operation->awaited_.size();
    if (mFirstLoadingAsyncOperation) mFirstLoadingAsyncOperation->awaited_.clear();
    return mFirstLoadingAsyncOperation = operation;
}

void SceneEnvironmentManager::DoneFirstLoading() {
    if (auto operation = std::exchange(mFirstLoadingAsyncOperation, nullptr)) operation->awaited_.clear();
    for (auto* record : mCurrentActiveProps)
        if (record->seenInPass != pass_) cull(*record);
    startLoader();
}

void SceneEnvironmentManager::startLoader() {
    stop(loader_);
    loader_ = start(UpdateEnvironmentAsync());
}

Routine SceneEnvironmentManager::UpdateEnvironmentAsync() {
    constexpr int MaxProcessingCount = 20;  // per frame
    while (fieldCamera()) {
        look({});
        int work = 0;
        for (auto* record : mCurrentActiveProps)
            if (record->seenInPass != pass_ && !isNear(*record) && cull(*record))
                if (++work % MaxProcessingCount == 0) co_await nextFrame();
        for (auto* record : inView_)
            if (request(*record) && ++work % MaxProcessingCount == 0) co_await nextFrame();
        dropCulled();
        const auto camera = fieldCamera();
        co_await seconds(camera && camera->enabled() ? 0.15f : 2);
    }
}

void SceneEnvironmentManager::dropCulled() {
    std::erase_if(mCurrentActiveProps, [](auto* record) { return !(record->isListed = record->isEnabled); });
}

bool SceneEnvironmentManager::isNear(const RealizedEnvironmentObject& record) const {
    constexpr float keptWithin = 90;
    return MainPC && glm::distance(record.location->position, MainPC->position()) <= keptWithin;
}

// True if that was any work.
bool SceneEnvironmentManager::request(RealizedEnvironmentObject& record) {
    record.isEnabled = true;
    if (!std::exchange(record.isListed, true)) mCurrentActiveProps.push_back(&record);
    if (record.gobject || record.request != record.Absent) return false;
    if (record.category == &lampCategory) {
        settle(record, makeLamp(static_cast<const EnvironmentStaticLight&>(*record.location)));
        return true;
    }
    record.request = record.Requested;  // the answer may come inside the call
    const auto& prop = static_cast<const EnvironmentPropLocation&>(*record.location);
    if (!ObjectPoolManager::Instance().AllocateAsync(
            bind<&SceneEnvironmentManager::OnInstantiationIsDone>(this), prop.assetSetting, prop.iid,
            record.category->priority))
        record.request = record.Failed;
    return true;
}

void SceneEnvironmentManager::OnInstantiationIsDone(const std::string& bundle, const std::string& asset,
                                                    const std::string& iid,
                                                    const Ref<SceneObject>& instance) {
    if (mFirstLoadingAsyncOperation && mFirstLoadingAsyncOperation->awaited_.erase(iid))
        mFirstLoadingAsyncOperation->silence_ = 0;
    const auto found = mAllPropDic.find(iid);
    if (found == mAllPropDic.end()) {
        if (mBoundsTree)  // otherwise the stage is being left
            Logger::ErrorFormat(
                "[SceneEnvironmentManager::OnInstantiationIsDone] Tag is not found({0}, {1}, {2})", bundle,
                asset, iid);
        if (instance) ObjectPoolManager::Instance().Free(instance);
        return;
    }
    RealizedEnvironmentObject& record = found->second;
    record.request = instance ? record.Absent : record.Failed;
    if (!instance)
        Logger::ErrorFormat("[SceneEnvironmentManager::OnInstantiationIsDone] Model is null({0}, {1})",
                            bundle, asset);
    else if (!record.isEnabled || record.gobject)
        ObjectPoolManager::Instance().Free(instance);
    else
        settle(record, instance);
}

// True if it had an object.
bool SceneEnvironmentManager::cull(RealizedEnvironmentObject& record) {
    record.isEnabled = false;
    const auto instance = std::exchange(record.gobject, nullptr);
    if (!instance) return false;
    if (record.category == &lampCategory)
        SimpleGameObjectPool<Light>::Instance().Free(instance);
    else
        ObjectPoolManager::Instance().Free(instance);
    return true;
}

void SceneEnvironmentManager::Clear() {
    stopAll();
    if (auto operation = std::exchange(mFirstLoadingAsyncOperation, nullptr)) operation->awaited_.clear();
    for (auto* record : std::exchange(mCurrentActiveProps, {})) cull(*record);
    inView_.clear();
    mBoundsTree.reset();
    mAllPropDic.clear();
}

}  // namespace halvard
