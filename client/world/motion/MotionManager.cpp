/*
 * Answers whether an actor is on a list, where an empty list admits everyone, even a null actor.
 */
#include "client/world/motion/MotionManager.h"

namespace halvard {

bool MotionManager::CheckPermission(const Ref<SceneObject>& actor) const {
    return mPermissions.empty() || (actor && std::ranges::find(mPermissions, actor) != mPermissions.end());
}

void MotionManager::AddPermition(const Ref<SceneObject>& actor) {
    // Taken out first, so that an actor stands in the list once.
    RemovePermition(actor);
    mPermissions.push_back(actor);
}

}  // namespace halvard
