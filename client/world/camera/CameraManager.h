#pragma once

// The camera that follows the main character.

#include "client/base/Singletons.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

class CameraManager : public Immortal<CameraManager> {
public:
    void ClearOldData() { NOT_BUILT("CameraManager.ClearOldData"); }
};

}  // namespace halvard
