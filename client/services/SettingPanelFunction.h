#pragma once

// Puts the player's settings into effect, as far as their readers do not follow them by themselves.

#include <cstdint>

namespace halvard {
enum class eLocaleLanguage : int32_t;
enum class Setting;
}  // namespace halvard

namespace halvard::SettingPanelFunction {

void change(Setting setting, int32_t value);
// All fixed captions change at once. False, and no change, if its texts cannot be read.
bool changeLanguage(eLocaleLanguage language);

void InitQualityOption();
void SetQualityFrameRate(int32_t choice);  // 0 to 3; others do nothing
void SetQualityAllLevel(int32_t preset);   // resolution, shadows, textures and frame rate; 1 to 4

// They sound or vibrate as the player wants them; the first three at most every ten seconds.
void HPAlarmNotice();      // only if the main character's health is low enough
void InvenAlarmNotice();   // only if the bag is heavy enough
void DamageAlarmNotice();  // another player has hit it
void HPPotionCountAlarmNotice();

}  // namespace halvard::SettingPanelFunction
