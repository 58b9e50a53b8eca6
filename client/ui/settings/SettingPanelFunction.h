#pragma once

// Puts the player's settings into effect.

namespace halvard::SettingPanelFunction {

void InitVolumeInfos();

// Of the main character: its hit points are about to change; another player has hit it.
void HPAlarmNotice();
void DamageAlarmNotice();

}  // namespace halvard::SettingPanelFunction
