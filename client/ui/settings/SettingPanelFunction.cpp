#include "client/ui/settings/SettingPanelFunction.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void SettingPanelFunction::InitVolumeInfos() {
    NOT_BUILT("SettingPanelFunction.InitVolumeInfos");
}

void SettingPanelFunction::HPAlarmNotice() {
    NOT_BUILT("SettingPanelFunction.HPAlarmNotice");
}

void SettingPanelFunction::DamageAlarmNotice() {
    NOT_BUILT("SettingPanelFunction.DamageAlarmNotice");
}

void SettingPanelFunction::InitQualityOption() {
    NOT_BUILT("SettingPanelFunction.InitQualityOption");
}

void SettingPanelFunction::InvenAlarmNotice() {
    NOT_BUILT("SettingPanelFunction.InvenAlarmNotice");
}

void SettingPanelFunction::HPPotionCountAlarmNotice() {
    NOT_BUILT("SettingPanelFunction.HPPotionCountAlarmNotice");
}

}  // namespace halvard
