#pragma once

// How rankings and cities are pictured.

#include <cstdint>
#include <string>

namespace halvard::UIRankingHelper {

std::string GetCitizenShipIconName(int32_t city);  // empty for none

}  // namespace halvard::UIRankingHelper
