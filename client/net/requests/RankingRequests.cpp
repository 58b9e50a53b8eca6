#include "client/net/requests/RankingRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/pvp.h"
#include "client/net/protocol/rankings.h"

namespace halvard {

void MClient::CityRegistration(uint32_t CityId, OnReply<ResCityRegistration> callback) {
    ReqCityRegistration request;
    request.CityId = CityId;
    ask(request, callback);
}

void MClient::GetCityExpRanking(uint32_t CityId, OnReply<ResGetCityExpRanking> callback) {
    ReqGetCityExpRanking request;
    request.Cityid = CityId;
    ask(request, callback);
}

void MClient::GetCityRankReward(uint32_t PrevCityId, uint32_t PrevRank,
                                OnReply<ResGetCityRankReward> callback) {
    ReqGetCityRankReward request;
    request.CityId = PrevCityId;
    request.PrevRank = PrevRank;
    ask(request, callback);
}

void MClient::CityRankingTeleport(uint32_t TargetRanking, const std::string& TargetNickName,
                                  OnReply<ResCityRankingTeleport> callback) {
    ReqCityRankingTeleport request;
    request.TargetRanking = TargetRanking;
    request.TargetNickName = TargetNickName;
    ask(request, callback);
}

void MClient::GetPlayerRanking(uint32_t Cid, OnReply<ResGetPlayerRanking> callback) {
    ReqGetPlayerRanking request;
    request.Cid = Cid;
    ask(request, callback);
}

void MClient::GetPvpRanking(uint32_t Cnt, OnReply<ResGetPvpRanking> callback) {
    ReqGetPvpRanking request;
    request.Cnt = Cnt;
    ask(request, callback);
}

}  // namespace halvard
