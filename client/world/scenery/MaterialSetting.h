#pragma once

#include "engine/core/Component.h"

namespace halvard {

// Sets up the materials of the object it stands on.
struct MaterialSetting : Component {
    void Initialize();
};

}  // namespace halvard
