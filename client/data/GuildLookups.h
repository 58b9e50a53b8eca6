#pragma once

// Lookups of guilds, rankings and what guilds fight for.

#include "client/data/Lookups.h"

namespace halvard::LowDataMgr {

// The level of a guild with this much experience in all.
Row<GuildLowData::GuildLevelInfo> GetGuildLevelInfo(uint64_t inTotalExp);
inline constexpr ById<GuildLowData::GuildMarkInfoList> GetGuildMarkInfo;

inline constexpr ById<RankingLowData::RankingInfoInfoList> GetRankingInfoInfo;
extern const FirstBy<RankingLowData::RankingInfoInfo, uint32_t> GetRankingInfoInfo_RankingType;
Rows<RankingLowData::RankingRewardInfo> GetRankingReward(uint32_t RankingType);
// The reward of a rank; nothing for rank 0, which is unranked.
Row<RankingLowData::RankingRewardInfo> GetRankingReward(uint32_t RankingType, uint32_t Ranking);

inline constexpr ById<HolyThingLowData::HolyThingInfoInfoList> GetHolyThingInfoInfo;
extern const FirstBy<HolyThingLowData::HolyThingInfoInfo, uint32_t> GetHolyThingInfoInfoByMonsterCid;
extern const FirstBy<CastleLowData::CastleInfoInfo, uint32_t> GetCastleInfo_CastleType;

}  // namespace halvard::LowDataMgr
