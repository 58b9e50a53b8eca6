#include "client/world/scenery/MaterialSetting.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void MaterialSetting::Initialize() {
    NOT_BUILT("MaterialSetting.Initialize");
}

}  // namespace halvard
