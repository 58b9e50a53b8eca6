/*
 * Passes requests for rankings, city registration and siege records on to MClient. Each function
 * wraps its caller's callback in replyTo, and nothing is kept here between calls. The callback
 * receives only a bool, so the ranking itself has to be read elsewhere.
 */
#include "client/game/rules/ranking/RankingCalls.h"

#include "client/game/requests/DungeonRequests.h"
#include "client/game/requests/RankingRequests.h"
#include "client/game/requests/SiegeRequests.h"
#include "client/game/rules/shared/ServerCall.h"

namespace halvard {

void UILogic::ServerPlayerRanking(uint32_t Cid, Action<bool> SuccessCB) {
    MClient::GetPlayerRanking(Cid, replyTo(SuccessCB));
}

void UILogic::ServerPVPRankingGet(uint32_t Cnt, Action<bool> SuccessCB) {
    MClient::GetPvpRanking(Cnt, replyTo(SuccessCB));
}

// Sends the same request as ServerPVPRankingGet and differs only in Wait::Unchecked, which changes
// how replyTo treats the answer. Choose between the two by that, not by the data wanted.
void UILogic::GetPvpRanking(uint32_t cnt, Action<bool> successCallback) {
    MClient::GetPvpRanking(cnt, replyTo(successCallback, Wait::Unchecked));
}

void UILogic::GetInfinityTowerRanking(Action<bool> successCallback) {
    MClient::GetInfinityTowerRanking(replyTo(successCallback, Wait::Unchecked));
}

void UILogic::ServerCityExpRanking(uint32_t CityId, Action<bool> SuccessCB) {
    MClient::GetCityExpRanking(CityId, replyTo(SuccessCB));
}

void UILogic::ServerCityRegistration(uint32_t CityId, Action<bool> SuccessCB) {
    MClient::CityRegistration(CityId, replyTo(SuccessCB));
}

void UILogic::Siege_RankingUserList(Action<bool> SuccessCB) {
    MClient::SiegeRankingUser(replyTo(SuccessCB));
}

void UILogic::Siege_RankingGuildList(Action<bool> SuccessCB) {
    MClient::SiegeRankingGuild(replyTo(SuccessCB));
}

void UILogic::Siege_RecordList(Action<bool> SuccessCB) {
    MClient::SiegeRecord(replyTo(SuccessCB));
}

}  // namespace halvard
