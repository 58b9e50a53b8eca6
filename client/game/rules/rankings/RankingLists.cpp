/*
 * Turns the records of the ranking, friend and guild stores into rows that a screen can show, and
 * cuts them into parts. growthRanking and cityRanking convert each record with placeOf and start
 * the player's own row from myPlace. categoriesOf derives rank ranges from the reward table, and
 * placesIn then picks the rows of one such range. All of it reads what the stores hold at that
 * moment and requests nothing, so the rankings must have been fetched before.
 */
#include "client/game/rules/rankings/RankingLists.h"

#include <unordered_set>

#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/RankingLowData.h"
#include "client/game/store/FriendStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/RankingStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/friends.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/rankings.h"

namespace halvard {
namespace {

GrowthRankingInfo placeOf(const auto& record) {
    return {.Ranking = record.Ranking,
            .NickName = record.NickName,
            .CharacterClassID = record.Cid,
            .GuildIconTID = record.GuildIconId,
            .GuildIconBgTID = record.GuildBackId,
            .GuildName = record.GuildName};
}

GrowthRankingInfo placeOf(const PlayerExpRankingInfo& record) {
    // The explicit template argument selects the general placeOf above; a plain call would choose
    // this overload again and recurse without end.
    auto place = placeOf<PlayerExpRankingInfo>(record);
    place.isNew = record.PrevRanking == 0u;
    // From rank 8 to 5 gives 3, from 5 to 8 gives -3. The casts come before the subtraction
    // because unsigned ranks would wrap on a fall.
    place.RankingGap = place.isNew ? 0 : int64_t(*record.PrevRanking) - int64_t(*record.Ranking);
    return place;
}

GrowthRankingInfo placeOf(const CityExpRankingInfo& record) {
    auto place = placeOf<CityExpRankingInfo>(record);
    place.RankingScore = record.city_exp;
    return place;
}

template <class Key, class Value>
Value valueAt(const std::map<Key, Value>& map, Key key) {
    // A missing key yields an empty list or a null record, which callers rely on for cities
    // without data.
    const auto found = map.find(key);
    return found == map.end() ? Value() : found->second;
}

// The views point into the names held by the store, so the set must be used up before the friends
// change.
std::unordered_set<std::string_view> friendNames() {
    std::unordered_set<std::string_view> names;
    for (const auto& one : FriendStore::instance()->FriendInfos)
        if (FriendStore::counts(one)) names.insert(*one->NickName);
    return names;
}

std::unordered_set<std::string_view> memberNames() {
    std::unordered_set<std::string_view> names;
    for (const auto& one : GuildStore::instance()->GuildMemberInfos) names.insert(*one->nickname);
    return names;
}

}  // namespace

GrowthRankingInfo myPlace() {
    const auto me = NetData::instance()->MainUserInfo;
    GrowthRankingInfo mine{.NickName = me->NickName, .CharacterClassID = me->CharacterTid};
    if (const auto guild = GuildStore::instance()->m_GuildInfo) {
        mine.GuildIconTID = guild->MarkIconId;
        mine.GuildIconBgTID = guild->MarkBackId;
        mine.GuildName = guild->GuildName;
    }
    return mine;
}

RankingPlaces growthRanking() {
    const auto store = RankingStore::instance();
    RankingPlaces places{.all = {}, .mine = myPlace()};
    // The own rank comes from the store and holds even if the player is not in the list; gap and
    // isNew then keep their defaults, since only a row with his name supplies them.
    places.mine.Ranking = store->MyRanking;
    for (const auto& record : store->PlayerExpRankingInfos) {
        const auto& place = places.all.emplace_back(placeOf(*record));
        if (place.NickName != places.mine.NickName) continue;
        places.mine.RankingGap = place.RankingGap;
        places.mine.isNew = place.isNew;
    }
    return places;
}

RankingPlaces cityRanking(uint32_t city, bool isLastWeek) {
    const auto store = RankingStore::instance();
    RankingPlaces places{.all = {}, .mine = myPlace()};
    for (const auto& record :
         valueAt(isLastWeek ? store->PrevCityExpRankingInfos : store->CityExpRankingInfos, city))
        places.all.push_back(placeOf(*record));
    // Without an own record, rank and score stay 0.
    if (const auto mine =
            valueAt(isLastWeek ? store->MyPrevCityExpRankingInfos : store->MyCityExpRankingInfos, city)) {
        places.mine.Ranking = mine->Ranking;
        places.mine.RankingScore = mine->city_exp;
    }
    return places;
}

std::vector<RankingCategory> categoriesOf(uint32_t rankingType) {
    std::vector<RankingCategory> categories;
    uint32_t group = 0;
    for (const auto reward : LowDataMgr::GetRankingReward(rankingType)) {
        const auto ranks = reward->Ranking.ids();
        if (ranks.empty()) continue;
        // Neighbouring rows with the same group form one category: rows for ranks 1, 2 to 3 and 4
        // to 10 with groups 1, 1 and 2 give 1 to 3 and 4 to 10. A row of group 0 belongs to none
        // and also ends the category before it. This needs the table's rows in order of rank.
        const uint32_t before = std::exchange(group, reward->CategoryRangeGroup);
        if (group == 0) continue;
        if (group != before) categories.push_back({GetLocale(reward->CategoryName), ranks.front(), 0});
        categories.back().last = ranks.back();
    }
    return categories;
}

std::vector<GrowthRankingInfo> placesIn(const std::vector<GrowthRankingInfo>& places,
                                        const RankingCategory& category,
                                        UIRankingHelper::eRankingSortType whose) {
    using enum UIRankingHelper::eRankingSortType;
    // A player without a guild who asks for its members gets the whole category, whereas one
    // without friends gets an empty list.
    const bool isFiltered = whose == Friend || (whose == Guild && GuildStore::instance()->m_GuildInfo);
    const auto names = !isFiltered       ? std::unordered_set<std::string_view>()
                       : whose == Friend ? friendNames()
                                         : memberNames();
    std::vector<GrowthRankingInfo> chosen;
    for (const auto& place : places)
        if (place.Ranking >= category.first && place.Ranking <= category.last &&
            (!isFiltered || names.contains(place.NickName)))
            chosen.push_back(place);
    return chosen;
}

}  // namespace halvard
