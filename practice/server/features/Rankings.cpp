// The rankings of characters, cities and fighters, in which the server's characters stand among invented
// ones; citizenship, and the weekly reward.

#include "client/net/protocol/rankings.h"
#include "client/data/Codes.h"
#include "client/data/GuildLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/RankingLowData.h"
#include "client/game/rules/rankings/RankingWeek.h"
#include "client/game/store/Records.h"
#include "practice/server/Feature.h"
#include "practice/server/features/CityScores.h"
#include "practice/server/features/Companion.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/Party.h"
#include "practice/server/features/Pvp.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/Strangers.h"
#include "practice/server/features/Teleports.h"

namespace halvard::practice {
namespace {

constexpr uint32_t kFirstCity = 2, kCities = 4;

// The points count only for the week beside them. Go through pointsThisWeek to read or change
// them, or those of an old week would pass for new ones.
struct CityScore {
    uint64_t points = 0;
    uint32_t week = 0;
    FIELDS(CityScore, points, week)
};

uint32_t thisWeek() {
    return rankingWeekOf(*DateTime::parse(Server::date()));
}

// Companions do as well each week.
uint64_t& pointsThisWeek(Character& who) {
    CityScore& score = who.extra<CityScore>();
    // There is no weekly timer: the first access in a new week stamps the week and, for a played
    // character, clears the points. Others keep theirs, which is why the 40000 from
    // settleCompanions outlast the week. The result refers to the stored points, so callers can
    // change them through it.
    if (std::exchange(score.week, thisWeek()) != thisWeek() && isPlayed(&who)) score.points = 0;
    return score.points;
}

struct Place {
    std::string name;
    uint32_t classTid = 0;
    int64_t score = 0;
    const Guild* guild = nullptr;
    Character* self = nullptr;  // none if it is invented
};

// A hundred, with scores that fall from the first one's.
std::vector<Place> inventedPlaces(Server& server, size_t series, int64_t best) {
    using namespace eCharacterClassType;
    constexpr const char *first[] = {"Al", "Bran", "Cor", "Dag", "Ed", "Fre", "Gun", "Hal", "Ing", "Jor"},
                         *last[] = {"bert", "dis", "gar", "hild", "mund", "nar", "rik", "run", "vald", "wen"};
    constexpr uint32_t classes[] = {WARRIOR, ARCHER, PALADIN, SORCERESS, WARLOCK};
    std::vector<const Guild*> guilds;
    for (const Guild& guild : guildsOf(server)) guilds.push_back(&guild);
    std::vector<Place> places;
    for (size_t i = 0; i < std::size(first) * std::size(last); ++i) {
        // The series shifts where the names and classes begin, so that lists differ: place 0 of
        // series 2 has one = 74 and is called "Edwen". Nothing is random, so the same series gives
        // the same names, classes and scores on the next request.
        const size_t one = i + series * 37;
        // The tens digit moves the second half of the name along, so the hundred names of a list
        // are all different. With one = 12 it is "Cor" and last[(36 + 1) % 10], hence "Corrun".
        places.push_back({.name = std::string(first[one % 10]) + last[(one * 3 + one / 10) % 10],
                          .classTid = classes[one % std::size(classes)],
                          .score = best * 10 / int64_t(i + 10),
                          .guild = guilds.empty() || one % 4 == 0 ? nullptr : guilds[one % guilds.size()]});
    }
    return places;
}

// Of all who play and have a score
std::vector<Place> ranked(Server& server, std::vector<Place> places, int64_t (*scoreOf)(Character&, uint32_t),
                          uint32_t city = 0) {
    for (Character* one : server.online())
        if (const int64_t score = scoreOf(*one, city))
            places.push_back({one->name, one->tid, score, guildOf(*one), one});
    // The sort is stable and the invented places were there first, so at equal scores an invented
    // one stands ahead of a character of the server.
    std::ranges::stable_sort(places, std::greater(), &Place::score);
    return places;
}

template <class Record>
Rec<Record> recordOf(const Place& place, size_t rank) {
    const auto record = makeRec<Record>();
    record->NickName = place.name;
    record->Cid = place.classTid;
    record->Ranking = uint32_t(rank);
    // Not every kind of record has guild fields; for one without them this part is not compiled at
    // all.
    if constexpr (requires { record->GuildName; })
        if (place.guild) {
            record->GuildName = place.guild->info().GuildName;
            record->GuildIconId = place.guild->info().MarkIconId;
            record->GuildBackId = place.guild->info().MarkBackId;
        }
    return record;
}

int64_t growthOf(Character& who, uint32_t) {
    return int64_t(*who.user().ullExp) + 1;
}

int64_t cityScoreOf(Character& who, uint32_t city) {
    // The city is compared first, so a character of another city gets 0 and is left out, while a
    // citizen without points still enters with 1.
    return uint32_t(who.user().city_id) == city ? int64_t(pointsThisWeek(who)) + 1 : 0;
}

int64_t pvpScoreOf(Character& who, uint32_t) {
    const PvpInfo& totals = pvpTotals(who);
    // Somebody without a win, an assist or a death is not ranked. After the first of these the
    // score is at least 1, even if the points are zero or below.
    return totals.win_cnt + totals.assist_cnt + totals.death_cnt ? std::max(*totals.pvp_point, 1) : 0;
}

std::vector<Place> citizens(Server& server, uint32_t city) {
    constexpr int64_t best = 48000;
    return ranked(server, inventedPlaces(server, city, best), cityScoreOf, city);
}

// The login offers the reward for this rank, and the list of last week shows the citizen at it.
// Both must use the same number, or the claim would not match what the player sees.
constexpr uint32_t kRankOfLastWeek = 7;

Rec<CityExpRankingInfo> cityRecord(const Place& place, size_t rank, uint32_t city) {
    const auto record = recordOf<CityExpRankingInfo>(place, rank);
    record->city_id = city;
    record->city_exp = uint64_t(place.score);
    return record;
}

}  // namespace

uint32_t loseCityScore(Character& me) {
    constexpr uint64_t share = 10;
    uint64_t& points = pointsThisWeek(me);
    // Whole numbers round the tenth down: 57 points lose 5 and leave 52, and fewer than 10 lose
    // nothing.
    const uint64_t loss = points / share;
    points -= loss;
    return uint32_t(loss);
}

// Companions live in the cities in turn, and do well.
ON(created, settleCompanions, Character& me) {
    constexpr const char* natives[] = {"Mira", "Osric", "Sigrun", "Torben"};
    const auto found = std::ranges::find(natives, me.name);
    if (!me.server.settings.companion || found == std::end(natives)) return;
    // The place in the list of names gives the city: Mira gets 2 and Torben 5. More names than
    // kCities would lead past the last city.
    me.user().city_id = int32_t(kFirstCity + uint32_t(found - natives));
    pointsThisWeek(me) = 40000;
}

// Whoever becomes a citizen this week was already one in the week before.
ON(loggingIn, offerWeeklyReward, Character& me, ResCharacterLogin& reply) {
    auto& reward = me.saved.CityRankRewardinfo;
    // A record of this week is kept together with its mark of receipt, so logging in again does
    // not offer a claimed reward anew. One from another week is replaced, claimed or not.
    if (!reward || reward->year_week != thisWeek()) {
        reward = makeRec<CityRankRewardInfo>();
        reward->year_week = thisWeek();
        reward->reward_receive_type = 0;
        reward->prev_rank = kRankOfLastWeek;
    }
    reply.CityRankRewardinfo = reward;
}

ON(killed, scoreForCity, Character& me, const Unit& monster) {
    const auto row = MonsterLowData::MonsterInfoList.find(monster.tid);
    // City 0 stands for no citizenship, and such kills earn nothing. For citizens the monster's
    // experience is the number of points.
    if (me.user().city_id != 0 && row) pointsThisWeek(me) += row->Exp;
}

ON_REQUEST(ReqCityRegistration) {
    if (request.CityId < kFirstCity || request.CityId >= kFirstCity + kCities) return me.refuse();
    me.user().city_id = int32_t(*request.CityId);
    me.user().last_city_change_dt = Server::date();
    // Points earned for one city are not carried to the next. Registering again in the same city
    // clears them too.
    pointsThisWeek(me) = 0;
    me.send(
        ResCityRegistration{.city_id = request.CityId, .last_city_change_dt = me.user().last_city_change_dt});
    countForQuests(me, eQuestCompleteType_CityRegistration);
}

ON_REQUEST(ReqGetCityExpRanking) {
    constexpr int64_t bestOfLastWeek = 52000;
    const uint32_t city = request.Cityid;
    ResGetCityExpRanking reply{.Cityid = city, .NowYearWeek = thisWeek()};
    const auto now = citizens(me.server, city);
    for (size_t i = 0; i < now.size(); ++i) {
        const auto record = reply.listNowCityExpRankingInfo.emplace_back(cityRecord(now[i], i + 1, city));
        if (now[i].self == &me) reply.MyNowCityExpRankingInfo = record;
    }
    // Current lists use the city's number as their series, 2 to 5 for the known cities. Adding
    // kCities gives 6 to 9, so last week's names differ from this week's.
    auto before = inventedPlaces(me.server, city + kCities, bestOfLastWeek);
    const bool isCitizen = uint32_t(me.user().city_id) == city;
    // The citizen takes over the seventh place, index 6, by name and class only. The invented
    // score stays, here 520000 / 16 = 32500, and so does the guild.
    if (isCitizen) before[kRankOfLastWeek - 1].name = me.name, before[kRankOfLastWeek - 1].classTid = me.tid;
    for (size_t i = 0; i < before.size(); ++i)
        reply.listPrevCityExpRankingInfo.push_back(cityRecord(before[i], i + 1, city));
    if (isCitizen) reply.MyPrevCityExpRankingInfo = reply.listPrevCityExpRankingInfo[kRankOfLastWeek - 1];
    me.send(reply);
}

ON_REQUEST(ReqGetPlayerRanking) {
    constexpr int64_t best = 60000;
    const auto places = ranked(me.server, inventedPlaces(me.server, 0, best), growthOf);
    ResGetPlayerRanking reply;
    for (size_t i = 0; i < places.size(); ++i) {
        const auto rank = uint32_t(i + 1);
        const auto record =
            reply.listPlayerExpRankingInfo.emplace_back(recordOf<PlayerExpRankingInfo>(places[i], rank));
        const uint32_t moved = uint32_t(i * 7 % 5);
        // The earlier ranks are made up from the index: i = 2 is rank 3 with moved = 4, so it was
        // 5 before, and i = 3 is rank 4 and was 3. The comparison with 2 keeps the unsigned
        // subtraction from giving 0 or wrapping at the top, and every eleventh place gets 0.
        record->PrevRanking = i % 11 == 10 ? 0 : rank + moved > 2 ? rank + moved - 2 : rank;
        if (places[i].self == &me) reply.MyRank = rank;
    }
    me.send(reply);
}

ON_REQUEST(ReqGetPvpRanking) {
    constexpr int64_t best = 900;
    const auto places = ranked(me.server, inventedPlaces(me.server, 9, best), pvpScoreOf);
    ResGetPvpRanking reply{.MyRank = 0};
    for (size_t i = 0; i < places.size(); ++i) {
        // This comes before the limit is tested, so the player's rank is found even below the part
        // of the list that was asked for. With a Cnt of 50, somebody at place 80 still gets MyRank
        // 80; whoever is not ranked keeps 0.
        if (places[i].self == &me) reply.MyRank = uint32_t(i + 1);
        if (i >= *request.Cnt) continue;
        const auto record = reply.listPvpRankingInfo.emplace_back(recordOf<PvpRankingInfo>(places[i], i + 1));
        record->PvpPoint = uint32_t(places[i].score);
        const PvpInfo* totals = places[i].self ? &pvpTotals(*places[i].self) : nullptr;
        // Invented fighters have no totals, so theirs follow from the score: 900 points make 75
        // wins and 30 assists.
        record->WinCnt = totals ? uint32_t(totals->win_cnt) : uint32_t(places[i].score / 12);
        record->AssistCnt = totals ? uint32_t(totals->assist_cnt) : uint32_t(places[i].score / 30);
        record->DeathCnt = totals ? uint32_t(totals->death_cnt) : uint32_t(i * 13 % 40);
    }
    me.send(reply);
}

ON_REQUEST(ReqGetCityRankReward) {
    const auto reward = me.saved.CityRankRewardinfo;
    const auto row = LowDataMgr::GetRankingReward(request.CityId, request.PrevRank);
    // The claim must name the rank that was offered and the city the character belongs to, and it
    // works once, because the mark set below makes a second one fail.
    if (!reward || reward->reward_receive_type != 0u || reward->prev_rank != request.PrevRank || !row ||
        uint32_t(me.user().city_id) != request.CityId)
        return me.refuse();
    reward->reward_receive_type = 1;
    reward->city_id = request.CityId;
    ResGetCityRankReward reply{.ChangeCityRankRewardInfo = reward};
    const auto items = row->RankingRewardItem.ids(), counts = row->RankingRewardItemValue.ids();
    // The two lists of the row belong together by index: item i is given counts[i] times.
    for (size_t i = 0; i < items.size(); ++i) reply.listAddItemInfo.push_back(me.gain(items[i], counts[i]));
    me.send(reply);
}

ON_STAGE_REQUEST(ReqCityRankingTeleport) {
    const Character* target = me.server.character(*request.TargetNickName);
    const auto row =
        target ? LowDataMgr::GetRankingInfoInfo_RankingType(uint32_t(target->user().city_id)) : nullptr;
    // Without a target there is no row either, so the first half of this test also keeps the
    // second from using a null target.
    if (!row || !target->stage) return me.refuse(kNotOnline);
    if (!mayFollow(me, *target)) return me.refuse();
    ResCityRankingTeleport reply;
    // The fare is taken only after the other checks, so a refusal up to here costs nothing. An
    // empty result means that the items were not there.
    reply.listuseitem = {me.spend(row->ChaseTeleportItemID, row->ChaseTeleportItemValue)};
    if (!reply.listuseitem[0]) return me.refuse(NetError::NotItemCnt);
    me.send(reply);
    me.teleport(target->stage->tid, target->position + Vec3(0, 0, 2));
}

}  // namespace halvard::practice
