#pragma once

// Puts the player's settings into effect.

#include "engine/core/NotBuilt.h"

namespace halvard::SettingPanelFunction {

inline void InitVolumeInfos() {
    NOT_BUILT("SettingPanelFunction.InitVolumeInfos");
}

}  // namespace halvard::SettingPanelFunction
