/*
 * Takes an object for the asset out of the pool and fixes it, with the offset, to the object found
 * under TransformPath.
 */
#include "client/spare/assets/AssetAttachmentSetting.h"

#include "client/assets/ObjectPoolManager.h"
#include "client/base/Logger.h"

namespace halvard {

void AssetAttachmentSetting::Attach(const Ref<SceneObject>& top) const {
    if (!top) return Logger::Error("[AssetAttachmentSetting::Attach] Top of the transform is null.");
    auto parent = TransformPath.empty() ? top : top->child(TransformPath);
    if (!parent) return Logger::Error("[AssetAttachmentSetting::Attach] Parent transform is not found.");
    // Checked before Allocate, so that an asset of another type takes nothing out of the pool.
    if (Asset.InternalType() != "SceneObject")
        return Logger::Error("[AssetAttachmentSetting::Attach] This Asset can't be attached.");
    auto object = ObjectPoolManager::Instance().Allocate(Asset);
    if (!object) return Logger::Error("[AssetAttachmentSetting::Attach] Asset is null or failed to load.");
    TransformOffset.Attach(parent, object);
}

}  // namespace halvard
