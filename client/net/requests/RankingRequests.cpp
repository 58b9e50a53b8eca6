/*
 * Asks for city and player rankings, for the reward of an earlier rank and for a teleport to a
 * ranked player. Each function fills one request and leaves the rest to ask, without checking its
 * arguments.
 */
#include "client/net/requests/RankingRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/pvp.h"
#include "client/net/protocol/rankings.h"

namespace halvard {

void MClient::CityRegistration(uint32_t CityId, OnReply<ResCityRegistration> callback) {
    ask(with(&ReqCityRegistration::CityId, CityId), callback);
}

void MClient::GetCityExpRanking(uint32_t CityId, OnReply<ResGetCityExpRanking> callback) {
    // This record spells its field Cityid, unlike the CityId of its neighbours.
    ask(with(&ReqGetCityExpRanking::Cityid, CityId), callback);
}

void MClient::GetCityRankReward(uint32_t PrevCityId, uint32_t PrevRank,
                                OnReply<ResGetCityRankReward> callback) {
    ReqGetCityRankReward request;
    // The request has no separate field for the earlier city: CityId carries it, next to PrevRank.
    request.CityId = PrevCityId;
    request.PrevRank = PrevRank;
    ask(request, callback);
}

void MClient::CityRankingTeleport(uint32_t TargetRanking, const std::string& TargetNickName,
                                  OnReply<ResCityRankingTeleport> callback) {
    ReqCityRankingTeleport request;
    // Rank and nickname travel together, both exactly as the caller gave them.
    request.TargetRanking = TargetRanking;
    request.TargetNickName = TargetNickName;
    ask(request, callback);
}

void MClient::GetPlayerRanking(uint32_t Cid, OnReply<ResGetPlayerRanking> callback) {
    ask(with(&ReqGetPlayerRanking::Cid, Cid), callback);
}

void MClient::GetPvpRanking(uint32_t Cnt, OnReply<ResGetPvpRanking> callback) {
    ask(with(&ReqGetPvpRanking::Cnt, Cnt), callback);
}

}  // namespace halvard
