/*
 * Builds the icon name of a city.
 */
#include "client/game/rules/ranking/UIRankingHelper.h"

namespace halvard {

std::string UIRankingHelper::GetCitizenShipIconName(int32_t city) {
    // City 2 ends in 1 and city 5 in 4.
    return city >= 2 && city <= 5 ? "item_maptickettype_001_" + std::to_string(city - 1) : "";
}

}  // namespace halvard
