#pragma once

// Citizenship, and the rankings of citizens and of all characters.

#include <string>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/pvp.h"
#include "client/net/protocol/forward/rankings.h"

namespace halvard::MClient {

void CityRegistration(uint32_t CityId, OnReply<ResCityRegistration> = {});
void GetCityExpRanking(uint32_t CityId, OnReply<ResGetCityExpRanking> = {});
// For the week that has ended.
void GetCityRankReward(uint32_t PrevCityId, uint32_t PrevRank, OnReply<ResGetCityRankReward> = {});
void CityRankingTeleport(uint32_t TargetRanking, const std::string& TargetNickName,
                         OnReply<ResCityRankingTeleport> = {});

// By the category of the growth ranking.
void GetPlayerRanking(uint32_t Cid, OnReply<ResGetPlayerRanking> = {});
// The best Cnt.
void GetPvpRanking(uint32_t Cnt, OnReply<ResGetPvpRanking> = {});

}  // namespace halvard::MClient
