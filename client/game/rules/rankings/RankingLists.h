#pragma once

// The places of a ranking as its rows show them, and the parts that a player can look at.

#include <cstdint>
#include <string>
#include <vector>

#include "client/game/rules/rankings/UIRankingHelper.h"

namespace halvard {

struct GrowthRankingInfo {
    uint32_t Ranking = 0;  // 0: unranked
    std::string NickName;
    uint32_t CharacterClassID = 0;
    uint32_t GuildIconTID = 0, GuildIconBgTID = 0;
    std::string GuildName;
    int64_t RankingGap = 0;  // places that it has risen
    bool isNew = false;      // it was unranked before
    uint64_t RankingScore = 0;
};

struct RankingPlaces {
    std::vector<GrowthRankingInfo> all;
    GrowthRankingInfo mine;
};
RankingPlaces growthRanking();
RankingPlaces cityRanking(uint32_t city, bool isLastWeek);

GrowthRankingInfo myPlace();  // name, class and guild of the player; without a rank

struct RankingCategory {
    std::string CategoryName;
    uint32_t first = 0, last = 0;  // ranks
};
std::vector<RankingCategory> categoriesOf(uint32_t rankingType);

// Those of a category, and of them all, the player's friends, or the members of his guild if he has one.
std::vector<GrowthRankingInfo> placesIn(const std::vector<GrowthRankingInfo>& places,
                                        const RankingCategory& category,
                                        UIRankingHelper::eRankingSortType whose);

}  // namespace halvard
