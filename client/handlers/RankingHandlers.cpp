// Citizenship and rankings. Their screens read the store when their request calls back.

#include "client/game/connection/Handler.h"
#include "client/game/store/Gain.h"
#include "client/game/store/NetData.h"
#include "client/game/store/RankingStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/pvp.h"
#include "client/net/protocol/rankings.h"
#include "client/ui/rankings/RankingRewardPopup.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/RewardIcons.h"

namespace halvard {

// The list is replaced whole. The character's own rank comes as a separate field and is stored
// beside it.
HANDLER(OnGetPlayerRanking, ResGetPlayerRanking) {
    RankingStore::instance()->PlayerExpRankingInfos = message->listPlayerExpRankingInfo;
    RankingStore::instance()->MyRanking = message->MyRank;
}

HANDLER(OnGetPvpRanking, ResGetPvpRanking) {
    RankingStore::instance()->PvpRankingInfos = message->listPvpRankingInfo;
    RankingStore::instance()->MyPvpRanking = message->MyRank;
    RankingStore::instance()->isWholePvpRanking = false;  // until who has asked for it says so
}

HANDLER(OnCityRegistration, ResCityRegistration) {
    // Only the city and the date of its last change are written into the character's record; its
    // other fields stay as they are.
    const auto me = NetData::instance()->MainUserInfo;
    me->city_id = message->city_id;
    me->last_city_change_dt = message->last_city_change_dt;
}

// The lists are kept by city, so asking for one city leaves the lists of the others in place. The
// character's own records are first dropped for that city and then filed again if the reply has
// them.
HANDLER(OnGetCityExpRanking, ResGetCityExpRanking) {
    const auto rankings = RankingStore::instance();
    const uint32_t city = message->Cityid;
    rankings->CityExpRankingInfos[city] = message->listNowCityExpRankingInfo;
    rankings->PrevCityExpRankingInfos[city] = message->listPrevCityExpRankingInfo;
    rankings->MyCityExpRankingInfos.erase(city);  // the character may have left it
    rankings->MyPrevCityExpRankingInfos.erase(city);
    if (const auto& mine = message->MyNowCityExpRankingInfo)
        rankings->MyCityExpRankingInfos[mine->city_id] = mine;
    // The map is replaced whole here, unlike the one above. If it held cities 3 and 4 and the
    // record names city 5, only 5 remains.
    if (const auto& mine = message->MyPrevCityExpRankingInfo)
        rankings->MyPrevCityExpRankingInfos = {{*mine->city_id, mine}};
}

HANDLER(OnGetCityRankReward, ResGetCityRankReward) {
    // A reference to the store's own record, so the rank read below is the one in force after
    // takeIfPresent.
    auto& reward = RankingStore::instance()->m_PrevCityRankRewardInfo;
    takeIfPresent(reward, message->ChangeCityRankRewardInfo);
    const uint32_t rank = reward->prev_rank;
    // The icons are made from the reply's list, so the popup shows just what this reward brought.
    const auto icons = iconsOf(message->listAddItemInfo);
    gain(message->listAddItemInfo);
    UIMgr::Open<RankingRewardPopup>({rank, icons});
}

HANDLER(OnCityRankingTeleport, ResCityRankingTeleport) {
    spend(message->listuseitem);
}

}  // namespace halvard
