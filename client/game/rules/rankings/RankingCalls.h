#pragma once

// The requests of the ranking, city and siege screens, behind the wait indicator. RankingStore holds the
// answers.

#include <cstdint>

#include "client/game/rules/rankings/UIRankingHelper.h"
#include "engine/objects/Action.h"

namespace halvard::UILogic {

void ServerPlayerRanking(uint32_t Cid, Action<bool> SuccessCB);
void ServerPVPRankingGet(uint32_t Cnt, Action<bool> SuccessCB);
void GetPvpRanking(uint32_t cnt, Action<bool> successCallback);  // the same, but no error ends the game
void GetInfinityTowerRanking(Action<bool> successCallback);

void ServerCityExpRanking(uint32_t CityId, Action<bool> SuccessCB);
void ServerCityRegistration(uint32_t CityId, Action<bool> SuccessCB);
void ServerCityRankReward(uint32_t city, uint32_t lastRank, Action<bool> callback);

void Siege_RankingUserList(Action<bool> SuccessCB);
void Siege_RankingGuildList(Action<bool> SuccessCB);
void Siege_RecordList(Action<bool> SuccessCB);

// Call back once the store holds a ranking that is fresh enough, or the server has refused one. What was held
// before stays.
void refreshRanking(UIRankingHelper::eRankingType type, Action<> then);
void refreshPvpRanking(Action<> then);

}  // namespace halvard::UILogic
