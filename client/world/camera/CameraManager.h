#pragma once

// The camera that follows the main character.

#include "client/base/Singletons.h"

namespace halvard {

class CameraManager : public Immortal<CameraManager> {
public:
    void ClearOldData();
};

}  // namespace halvard
