#pragma once

// Puts the player's settings into effect.

namespace halvard::SettingPanelFunction {

void InitVolumeInfos();

// Of the main character: its hit points are about to change; another player has hit it.
void HPAlarmNotice();
void DamageAlarmNotice();

void InitQualityOption();

// By sound or vibration, as far as the player wants them.
void InvenAlarmNotice();  // only if the bag is heavy enough
void HPPotionCountAlarmNotice();

}  // namespace halvard::SettingPanelFunction
