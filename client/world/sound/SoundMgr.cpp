#include "client/world/sound/SoundMgr.h"

#include <algorithm>

#include "engine/services/Preferences.h"

namespace halvard {

float SoundMgr::AllSoundVolume() {
    if (preferences().getInt("SettingPanel_SoundQualityAllMuteCheckBox") == 1) return 0;
    return std::clamp(float(preferences().getInt("SettingPanel_SoundQualityAllValue", 100)) / 100, 0.0f,
                      1.0f);
}

}  // namespace halvard
