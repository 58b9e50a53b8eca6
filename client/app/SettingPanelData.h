#pragma once

#include <cstdint>

namespace halvard::SettingPanelData {

// The graphics quality in use, from 0 (lowest) to 4.
inline int32_t QualityAverage = 0;

}  // namespace halvard::SettingPanelData
