/*
 * Gives the store an empty reward record, so that m_PrevCityRankRewardInfo can be read before any
 * reward is known.
 */
#include "client/game/store/RankingStore.h"

#include "client/net/protocol/rankings.h"

namespace halvard {

RankingStore::RankingStore() : m_PrevCityRankRewardInfo(makeRec<CityRankRewardInfo>()) {}

}  // namespace halvard
