/*
 * Compares the boxes of registered objects with the active camera's frustum and tells those whose
 * state has changed. Initialize ties it to the camera registry and to the object pool, so that the
 * camera stays current and destroyed objects drop out. CheckCullingObject does the work and
 * rebuilds the list of those in view.
 */
#include "client/world/scenery/FrustumCullingManager.h"

#include "client/assets/ObjectPoolManager.h"
#include "client/base/Logger.h"
#include "client/world/camera/UniversalCameraManager.h"

namespace halvard {

void FrustumCullingManager::Initialize() {
    auto& registry = UniversalCameraManager::Instance();
    mNowActiveCamera = registry.MainCamera();
    registry.CameraChangedCallback.push_back(bind<&FrustumCullingManager::ChangeCamera>(this));
    ObjectPoolManager::Instance().ObjectDestroyedCallback.push_back(
        [](const Ref<SceneObject>& object) { Instance().RemoveObject(object); });
}

void FrustumCullingManager::AddObject(const Ref<SceneObject>& object) {
    const auto cullable = object->get<ICullableObject>();
    if (!cullable)
        return Logger::ErrorFormat("[FrustumCullingManager::AddObject] {0} has no ICullableObject.",
                                   object->name());
    // A second entry would put the object in the list of visible ones twice.
    if (IsContains(object)) return;
    mAllObjects.push_back(
        {object, cullable, cullable->IsCollisionSupported() ? cast<ICollidableObject>(cullable) : nullptr});
}

void FrustumCullingManager::RemoveObject(const Ref<SceneObject>& object) {
    std::erase_if(mAllObjects, [&](const auto& known) { return known.ResourceObject == object; });
}

bool FrustumCullingManager::IsContains(const Ref<SceneObject>& object) const {
    return std::ranges::find(mAllObjects, object, &CullingObjectInfo::ResourceObject) != mAllObjects.end();
}

void FrustumCullingManager::Destroy() {
    Clear();
    // Clear leaves this list, and a check without objects returns before emptying it.
    mAllVisibleObjects.clear();
}

void FrustumCullingManager::ChangeCamera(const Ref<Camera>& camera) {
    if (!camera) return Logger::Error("[FrustumCullingManager::ChangeCamera] Camera is null.");
    mNowActiveCamera = camera;
}

void FrustumCullingManager::CheckCullingObject() {
    constexpr float margin = 2;
    if (mAllObjects.empty() || !mNowActiveCamera) return;
    // Entries whose cullable is gone must leave first, as the loop dereferences it.
    std::erase_if(mAllObjects, [](const auto& known) { return !known.CullableObject; });
    mAllVisibleObjects.clear();
    const Frustum frustum = mNowActiveCamera->frustum();
    for (size_t i = 0; i < mAllObjects.size(); ++i) {  // a notice may add and remove objects
        // A copy, as a notice may move or erase the entry in the list.
        CullingObjectInfo info = mAllObjects[i];
        ICullableObject& cullable = *info.CullableObject;
        cullable.UpdateBounds();
        info.bounds = cullable.NowBounds();
        // Widens the box by 2 on each side, so one from 0 to 1 is tested as -2 to 3 and counts as
        // seen a little before it comes into view.
        const bool isSeen = frustum.sees(Box{info.bounds.min - margin, info.bounds.max + margin});
        if (isSeen != cullable.IsVisible())
            isSeen ? cullable.OnBecameVisible() : cullable.OnBecameInvisible();
        if (isSeen) mAllVisibleObjects.push_back(std::move(info));
    }
}

}  // namespace halvard
