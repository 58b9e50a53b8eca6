#pragma once

// Each ranking as it was last asked for, and the character's own place in it.

#include <map>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/infinity_tower.h"
#include "client/net/protocol/forward/pvp.h"
#include "client/net/protocol/forward/rankings.h"
#include "client/net/protocol/forward/siege.h"

namespace halvard {

class RankingStore : public Store<RankingStore> {
public:
    RankingStore();

    Records<PlayerExpRankingInfo> PlayerExpRankingInfos;
    uint32_t MyRanking = 0;

    Records<PvpRankingInfo> PvpRankingInfos;
    bool isWholePvpRanking = false;  // and not only the few best
    uint32_t MyPvpRanking = 0;

    // By city: this week and the one before. A character was a citizen of one city at most.
    std::map<uint32_t, Records<CityExpRankingInfo>> CityExpRankingInfos, PrevCityExpRankingInfos;
    std::map<uint32_t, Rec<CityExpRankingInfo>> MyCityExpRankingInfos, MyPrevCityExpRankingInfos;
    Rec<CityRankRewardInfo> m_PrevCityRankRewardInfo;  // empty at first

    Records<SSiegeRankingUser> SiegeRankingUserList;
    Records<SSiegeRankingGuild> SiegeRankingGuildList;

    Records<InfinityRankingInfo> listInfinityRankingInfo;
    Rec<InfinityRankingInfo> MyInfinityRankingInfo;  // none while unranked
};

}  // namespace halvard
