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

}  // namespace halvard
