/*
 * Sends the requests of the ranking, city and siege screens, and spares the server repeated
 * fetches of the growth, city and PVP rankings. The two refresh functions ask isFreshRanking first
 * and either call back at once or go through the plain request functions below them. Those
 * functions always send, so a caller that uses them directly bypasses the pause.
 */
#include "client/game/rules/rankings/RankingCalls.h"

#include "client/game/requests/DungeonRequests.h"
#include "client/game/requests/RankingRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/requests/SiegeRequests.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/game/store/NetData.h"
#include "client/game/store/RankingStore.h"
#include "client/net/protocol/characters.h"

namespace halvard {

// Begins the pause between two fetches, which spares none while nothing is held.
static bool isFreshRanking(bool isHeld, std::string key) {
    constexpr uint32_t pause = 10;  // seconds
    // GetRefreshTime has to stand first: with the operands swapped, && would skip it while nothing
    // is held, and the first fetch would not begin the pause.
    return !UILogic::GetRefreshTime(pause, key).isFlag && isHeld;
}

// The Cuid in the key gives each character a pause of its own, so a switch of character does not
// inherit the other's.
static std::string ofCharacter(std::string_view key) {
    return std::string(key) + std::to_string(*NetData::instance()->MainUserInfo->Cuid);
}

void UILogic::refreshRanking(UIRankingHelper::eRankingType type, Action<> then) {
    const auto store = RankingStore::instance();
    const uint32_t ranking = UIRankingHelper::GetTableRankingType(type);
    const bool isGrowth = type == UIRankingHelper::eRankingType::Growth;
    // Every type but Growth is taken for a city ranking and paused per city. A city counts as held
    // once it has an entry, even an empty one, while an empty growth list is fetched again.
    const bool isFresh =
        isGrowth ? isFreshRanking(!store->PlayerExpRankingInfos.empty(), ofCharacter("RankingGroupGrowth_"))
                 : isFreshRanking(store->CityExpRankingInfos.contains(ranking),
                                  ofCharacter("RankingGroupCitizen_") + "_" + std::to_string(ranking));
    if (isFresh) return then();
    (isGrowth ? ServerPlayerRanking : ServerCityExpRanking)(ranking, [then](bool) { then(); });
}

void UILogic::refreshPvpRanking(Action<> then) {
    constexpr uint32_t places = 100;
    if (isFreshRanking(RankingStore::instance()->isWholePvpRanking, ofCharacter("PVPGroup_Ranking_")))
        return then();
    ServerPVPRankingGet(places, [then](bool isThere) {
        // Set before then() runs and only on success. After a refused first fetch it stays unset,
        // so the next call asks again without waiting out the ten seconds.
        if (isThere) RankingStore::instance()->isWholePvpRanking = true;
        then();
    });
}

void UILogic::ServerPlayerRanking(uint32_t Cid, Action<bool> SuccessCB) {
    MClient::GetPlayerRanking(Cid, replyTo(SuccessCB));
}

void UILogic::ServerPVPRankingGet(uint32_t Cnt, Action<bool> SuccessCB) {
    MClient::GetPvpRanking(Cnt, replyTo(SuccessCB));
}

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

void UILogic::ServerCityRankReward(uint32_t city, uint32_t lastRank, Action<bool> callback) {
    MClient::GetCityRankReward(city, lastRank, replyTo(callback));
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
