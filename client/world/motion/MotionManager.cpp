#include "client/world/motion/MotionManager.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void MotionManager::AddPermition(const Ref<SceneObject>&) {
    NOT_BUILT("MotionManager.AddPermition");
}

}  // namespace halvard
