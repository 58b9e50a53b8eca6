/*
 * Numbers the ranking weeks and uses that number to tell whether last week's city reward can still
 * be claimed.
 */
#include "client/game/rules/rankings/RankingWeek.h"

#include "client/game/rules/time/Dates.h"
#include "client/game/store/RankingStore.h"
#include "client/net/protocol/rankings.h"

namespace halvard {

uint32_t rankingWeekOf(DateTime date) {
    constexpr int daysOfWeek = 7, weeksOfYear = 52, firstYear = 2022;
    const int weeks = (date - DateTime(firstYear, 1, 5, 5)).days() / daysOfWeek;
    const int year = firstYear + weeks / weeksOfYear, week = weeks % weeksOfYear;
    // Three full weeks after the start give 202303; 52 give week 0 of 2023 and so 202252.
    return uint32_t(week > 0 ? year * 100 + week : (year - 1) * 100 + weeksOfYear);
}

uint32_t claimableRank(uint32_t city) {
    constexpr uint32_t unclaimed = 0;
    const auto store = RankingStore::instance();
    const auto& reward = store->m_PrevCityRankRewardInfo;
    const auto mine = store->MyPrevCityExpRankingInfos.find(city);
    // The reward record is not kept per city; the city only decides which rank is returned.
    const bool isDue =
        reward->year_week == rankingWeekOf(UILogic::serverTime()) && reward->reward_receive_type == unclaimed;
    return isDue && mine != store->MyPrevCityExpRankingInfos.end() ? *mine->second->Ranking : 0;
}

}  // namespace halvard
