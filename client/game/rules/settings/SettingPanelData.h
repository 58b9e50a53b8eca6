#pragma once

// What the rest of the client needs of the player's settings.

#include <cstdint>
#include <string_view>

namespace halvard {

enum class eQualityLevel { Low, Mid, High, VeryHigh };

namespace SettingPanelData {

// The graphics quality in use: an eQualityLevel, or 4, which the settings offer besides.
inline int32_t QualityAverage = 0;

inline constexpr std::string_view NightPushTopicName = "night", DayPushTopicName = "daytime";

}  // namespace SettingPanelData
}  // namespace halvard
