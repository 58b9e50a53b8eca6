/*
 * Builds the lookups of rankings, holy things and castles, and works out two answers that a plain
 * key cannot give: the level that a guild's experience has reached, and the reward whose range of
 * ranks holds a given rank. Both walk rows in order, so the order in the sheets matters.
 */
#include "client/data/GuildLookups.h"

#include <vector>

#include "client/data/tables/CastleLowData.h"
#include "client/data/tables/GuildLowData.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/data/tables/RankingLowData.h"

namespace halvard::LowDataMgr {

using namespace CastleLowData;
using namespace GuildLowData;
using namespace HolyThingLowData;
using namespace RankingLowData;

const FirstBy<RankingInfoInfo, uint32_t> GetRankingInfoInfo_RankingType(RankingInfoInfoList,
                                                                        &RankingInfoInfo::RankingType);
static const RowsBy<RankingRewardInfo, uint32_t> rewards(RankingRewardInfoList,
                                                         &RankingRewardInfo::RankingType);
const FirstBy<HolyThingInfoInfo, uint32_t> GetHolyThingInfoInfoByMonsterCid(HolyThingInfoInfoList,
                                                                            &HolyThingInfoInfo::HolyThing);
const FirstBy<CastleInfoInfo, uint32_t> GetCastleInfo_CastleType(CastleInfoInfoList,
                                                                 &CastleInfoInfo::CastleType);

// The last row whose threshold is reached wins, so thresholds must rise down the table. With 0,
// 100 and 300, an experience of 250 gives the second row. Below all thresholds the first row
// serves.
Row<GuildLevelInfo> GetGuildLevelInfo(uint64_t inTotalExp) {
    auto level = GuildLevelInfoList.rows().front();
    for (auto next : GuildLevelInfoList)
        if (next->GuildTotalExp <= inTotalExp) level = next;
    return level;
}

Rows<RankingRewardInfo> GetRankingReward(uint32_t RankingType) {
    return rewards(RankingType);
}

// One rank, the first and last of some, or the last and 0 for all up to it.
static bool covers(const std::vector<uint32_t>& ranks, uint32_t rank) {
    // A list of 3 covers rank 3 alone, 4 and 10 cover ranks 4 to 10, and 10 and 0 cover all up to
    // 10. An empty list or one of three or more numbers covers nothing.
    if (ranks.size() == 1) return ranks[0] == rank;
    if (ranks.size() != 2) return false;
    return ranks[1] ? ranks[0] <= rank && rank <= ranks[1] : rank <= ranks[0];
}

Row<RankingRewardInfo> GetRankingReward(uint32_t RankingType, uint32_t Ranking) {
    // Rank 0 must be turned away before the search, since a range that ends in 0 would accept it.
    // If ranges overlap, the first matching reward is taken.
    if (Ranking == 0) return {};
    for (auto reward : rewards(RankingType))
        if (covers(reward->Ranking.strictIds(), Ranking)) return reward;
    return {};
}

}  // namespace halvard::LowDataMgr
