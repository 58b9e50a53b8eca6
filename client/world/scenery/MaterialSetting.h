#pragma once

#include "engine/core/Component.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

// Sets up the materials of the object it stands on.
struct MaterialSetting : Component {
    void Initialize() { NOT_BUILT("MaterialSetting.Initialize"); }
};

}  // namespace halvard
