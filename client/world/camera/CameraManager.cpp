#include "client/world/camera/CameraManager.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void CameraManager::ClearOldData() {
    NOT_BUILT("CameraManager.ClearOldData");
}

}  // namespace halvard
