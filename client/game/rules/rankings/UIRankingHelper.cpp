/*
 * Turns ranking kinds into table ids and city numbers into icon names.
 */
#include "client/game/rules/rankings/UIRankingHelper.h"

#include "client/data/GuildLookups.h"
#include "client/data/tables/RankingLowData.h"

namespace halvard {

uint32_t UIRankingHelper::GetTID(eRankingType type) {
    constexpr uint32_t first = 11000000, step = 1000000;
    // Growth (0) gives 11000000 and CronoveCity (3) gives 14000000; a value past EmtlantCity gives
    // 0.
    return type <= eRankingType::EmtlantCity ? first + uint32_t(type) * step : 0;
}

uint32_t UIRankingHelper::GetTableRankingType(eRankingType type) {
    const auto row = LowDataMgr::GetRankingInfoInfo(GetTID(type));
    return row ? row->RankingType : 0;
}

std::string UIRankingHelper::GetCitizenShipIconName(int32_t city) {
    // City 2 ends in _1 and city 5 in _4.
    return city >= 2 && city <= 5 ? "item_maptickettype_001_" + std::to_string(city - 1) : "";
}

}  // namespace halvard
