#pragma once

// Puts the player's settings into effect.

namespace halvard::SettingPanelFunction {

void InitVolumeInfos();

}  // namespace halvard::SettingPanelFunction
