#include "client/assets/ObjectPoolManager.h"

#include "client/app/Logger.h"
#include "engine/core/NotBuilt.h"
#include "engine/ui/DefaultTemplate.h"

namespace halvard {

ObjectPoolManager::ObjectPoolManager() = default;
ObjectPoolManager::~ObjectPoolManager() = default;

void ObjectPoolManager::Initialize() {}

Ref<SceneObject> ObjectPoolManager::Allocate(std::string_view, std::string_view assetName, bool) {
    auto made = clone(templateOf(assetName));
    if (made) made->setName(std::string(assetName));
    return made;
}

bool ObjectPoolManager::AllocateAsync(ObjectInstantiatedCallback, std::string_view, std::string_view,
                                      std::string_view, LoadingRequestPriorityLevel) {
    NOT_BUILT("ObjectPoolManager.AllocateAsync");
    return false;
}

void ObjectPoolManager::Free(Ref<SceneObject> gobject, float) {
    destroyNow(gobject);
}

void ObjectPoolManager::Destroy(Ref<SceneObject> gobject) {
    destroyNow(gobject);
}

void ObjectPoolManager::Clear() {}

}  // namespace halvard
