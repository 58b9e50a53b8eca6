#include "client/ui/settings/SettingPanelFunction.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void SettingPanelFunction::InitVolumeInfos() {
    NOT_BUILT("SettingPanelFunction.InitVolumeInfos");
}

}  // namespace halvard
