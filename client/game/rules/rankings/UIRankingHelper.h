#pragma once

// Which rankings of characters there are, and how cities are pictured.

#include <cstdint>
#include <string>

namespace halvard::UIRankingHelper {

// Also the tabs of the ranking screen.
enum class eRankingType { Growth, RediseCity, RadenCity, CronoveCity, EmtlantCity };
enum class eRankingSortType { All, Friend, Guild };

uint32_t GetTID(eRankingType);
// What the table calls it, and for a city its id; 0 without a row.
uint32_t GetTableRankingType(eRankingType);

std::string GetCitizenShipIconName(int32_t city);  // empty for none

}  // namespace halvard::UIRankingHelper
