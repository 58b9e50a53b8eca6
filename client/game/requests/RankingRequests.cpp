/*
 * Sends the requests about citizenship, city and player rankings and the reward for a city's rank.
 * A call makes one message from its arguments and leaves the reply to the callback; no ranking is
 * kept here, so asking again sends again.
 */
#include "client/game/requests/RankingRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/pvp.h"
#include "client/net/protocol/rankings.h"

namespace halvard {

void MClient::CityRegistration(uint32_t CityId, OnReply<ResCityRegistration> callback) {
    ask(ReqCityRegistration{.CityId = CityId}, callback);
}

void MClient::GetCityExpRanking(uint32_t CityId, OnReply<ResGetCityExpRanking> callback) {
    ask(ReqGetCityExpRanking{.Cityid = CityId}, callback);
}

// Both values describe the earlier ranking, though the city travels in a field named just CityId.
// Passing the present city would compile as well.
void MClient::GetCityRankReward(uint32_t PrevCityId, uint32_t PrevRank,
                                OnReply<ResGetCityRankReward> callback) {
    ask(ReqGetCityRankReward{.CityId = PrevCityId, .PrevRank = PrevRank}, callback);
}

// Sends rank and nickname together, so both should come from the same ranking entry.
void MClient::CityRankingTeleport(uint32_t TargetRanking, const std::string& TargetNickName,
                                  OnReply<ResCityRankingTeleport> callback) {
    ask(ReqCityRankingTeleport{.TargetRanking = TargetRanking, .TargetNickName = TargetNickName}, callback);
}

void MClient::GetPlayerRanking(uint32_t Cid, OnReply<ResGetPlayerRanking> callback) {
    ask(ReqGetPlayerRanking{.Cid = Cid}, callback);
}

void MClient::GetPvpRanking(uint32_t Cnt, OnReply<ResGetPvpRanking> callback) {
    ask(ReqGetPvpRanking{.Cnt = Cnt}, callback);
}

}  // namespace halvard
