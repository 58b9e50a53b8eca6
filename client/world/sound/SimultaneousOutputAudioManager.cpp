#include "client/world/sound/SimultaneousOutputAudioManager.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void SimultaneousOutputAudioManager::OnUpdate() {
    NOT_BUILT("SimultaneousOutputAudioManager.OnUpdate");
}

}  // namespace halvard
