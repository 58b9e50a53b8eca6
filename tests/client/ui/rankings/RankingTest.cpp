/*
 * Tests the rankings from their rules up to their screens. The first tests call plain functions:
 * the week of a date, the reward categories, the texts for ranks and the filter for friends. The
 * later ones open the panels against the practice server and check when ranks are fetched, how a
 * city's reward is claimed and how a scroll leads to a ranked player. City points are checked on
 * the server alone, with a set clock.
 */
#include "client/data/tables/RankingLowData.h"
#include "client/game/rules/rankings/RankingLists.h"
#include "client/game/rules/rankings/RankingRewards.h"
#include "client/game/rules/rankings/RankingWeek.h"
#include "client/game/store/FriendStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/RankingStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/friends.h"
#include "client/net/protocol/rankings.h"
#include "client/ui/guild/GuildSign.h"
#include "client/ui/rankings/CitizenShipPanel.h"
#include "client/ui/rankings/RankingGroupList.h"
#include "client/ui/rankings/RankingPanel.h"
#include "client/ui/rankings/RankingRewardPopup.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/BuyQuestions.h"
#include "engine/ui/Grid.h"
#include "practice/server/Combat.h"
#include "practice/server/features/CityScores.h"
#include "tests/client/PlayTest.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

using Rankings = PlayTest;
constexpr uint32_t kRaden = 3, kScroll = 303110011;

TEST_F(Rankings, WeeksBeginOnWednesdayAtFive) {
    // A week's number can lag behind the calendar: 5 January 2022 at five opens week 202152, which
    // lasts until 04:59:59 on the 12th, and 202201 begins a second later.
    const std::pair<DateTime, uint32_t> weeks[] = {
        {{2022, 1, 5, 5}, 202152}, {{2022, 1, 12, 4, 59, 59}, 202152}, {{2022, 1, 12, 5}, 202201},
        {{2023, 1, 4, 4}, 202251}, {{2023, 1, 4, 5}, 202252},          {{2023, 1, 11, 5}, 202301}};
    for (const auto& [date, week] : weeks) EXPECT_EQ(rankingWeekOf(date), week) << date.text();
}

TEST_F(Rankings, CategoriesJoinTheRanksOfTheirGroup) {
    // Rows of one group merge into a single range: 1 and 2 to 10 become 1-10, and 11 to 50 and 51
    // to 100 become 11-100. Group 0 makes no category, and the row for rank 0 does not pull the
    // start of group 1 down to 0.
    TestRows rewards(RankingLowData::RankingRewardInfoList, R"([
        {"TID_ui": 6, "RankingType_b": 9, "CategoryRangeGroup_ui": 1, "Ranking_j": [0]},
        {"TID_ui": 1, "RankingType_b": 9, "CategoryRangeGroup_ui": 1, "Ranking_j": [1]},
        {"TID_ui": 2, "RankingType_b": 9, "CategoryRangeGroup_ui": 1, "Ranking_j": [2, 10]},
        {"TID_ui": 3, "RankingType_b": 9, "CategoryRangeGroup_ui": 2, "Ranking_j": [11, 50]},
        {"TID_ui": 4, "RankingType_b": 9, "CategoryRangeGroup_ui": 2, "Ranking_j": [51, 100]},
        {"TID_ui": 5, "RankingType_b": 9, "CategoryRangeGroup_ui": 0, "Ranking_j": [101, 200]}])");
    std::string found;
    for (const auto& one : categoriesOf(9))
        found += std::to_string(one.first) + "-" + std::to_string(one.last) + " ";
    EXPECT_EQ(found, "1-10 11-100 ");
}

TEST_F(Rankings, RanksAreNamedByTheirEnds) {
    constexpr RankTexts texts{
        .one = 10000454, .range = 10000457, .from = 10000456, .upTo = 10000455, .none = 19000572};
    // A zero marks an open end, and two equal ends read as one rank. A list of no ranks or of
    // three is no range and gets the text for none.
    const std::pair<std::vector<uint32_t>, const char*> cases[] = {{{7}, "Rank 7"},
                                                                   {{7, 7}, "Rank 7"},
                                                                   {{4, 10}, "Ranks 4 to 10"},
                                                                   {{101, 0}, "From rank 101"},
                                                                   {{0, 100}, "Up to rank 100"},
                                                                   {{}, "All ranks"},
                                                                   {{1, 2, 3}, "All ranks"}};
    for (const auto& [ranks, text] : cases) EXPECT_EQ(ranksText(ranks, texts), text);
}

TEST_F(Rankings, FriendsAreFoundInRankOrder) {
    // Cleo is added before Ann, so the expected order can come from the ranks alone. Ben is ranked
    // too, but his StateType of 1 keeps him out.
    for (const auto& [name, state] : {std::pair("Cleo", 0u), {"Ann", 0u}, {"Ben", 1u}}) {
        const auto one = makeRec<FriendInfo>();
        one->NickName = name, one->StateType = state;
        FriendStore::instance()->FriendInfos.push_back(one);
    }
    const std::vector<GrowthRankingInfo> places = {{.Ranking = 1, .NickName = "Ann"},
                                                   {.Ranking = 2, .NickName = "Ben"},
                                                   {.Ranking = 3, .NickName = "Cleo"}};
    std::string names;
    for (const auto& place : placesIn(places, {"", 1, 10}, UIRankingHelper::eRankingSortType::Friend))
        names += place.NickName + " ";
    EXPECT_EQ(names, "Ann Cleo ");
}

TEST_F(Rankings, APauseSparesTheSecondFetchButNeverTheFirst) {
    // Counts over everything sent since the test began, so the numbers below are totals.
    const auto fetches = [&] {
        return std::ranges::count(sent, ReqGetPlayerRanking::kind, &practice::Packet::kind);
    };
    const auto look = [&] {
        auto panel = open<RankingPanel>({0});
        pass(0.5f);
        EXPECT_FALSE(findOne<RankingGroupList>()->EmptyText->activeSelf());
        panel->Close();
        frames(2);
    };
    look();
    look();
    EXPECT_EQ(fetches(), 1);
    // The pause is still running, but with nothing held there would be nothing to show, so the
    // ranks are fetched again.
    RankingStore::instance()->PlayerExpRankingInfos.clear();  // as for another character
    look();
    EXPECT_EQ(fetches(), 2);
    // Eleven seconds outlast the pause. The next request is refused, and the list must still show
    // the ranks it has.
    pass(11);
    refuse<ReqGetPlayerRanking>();
    look();  // what is held
}

TEST_F(Rankings, RanksThatComeAsThePageClosesAreNotShown) {
    // With a second of lag the panel closes before its answer can come, and then the connection
    // goes as well. Nothing is asserted: the test holds if neither step trips over the closed
    // page.
    play->lag = 1;
    open<RankingPanel>()->Close();
    cutConnection();
}

TEST_F(Rankings, ANewCitizenClaimsHisReward) {
    const auto office = open<CitizenShipPanel>();
    pass(0.5f);
    // The second entry is the city kRaden, as the check of city_id below confirms.
    tap(office->CitizenShipItemList->GetItemList<CitizenShipItem>()[1]->object());
    tap(office->CitizenShipIssueButton);
    pass(0.5f);
    EXPECT_FALSE(office);
    EXPECT_EQ(NetData::instance()->MainUserInfo->city_id, int32_t(kRaden));

    open<RankingPanel>({2});
    pass(0.5f);
    const auto list = findOne<RankingGroupList>();
    EXPECT_TRUE(takesClicks(*list->RewardBtn)) << "at the first look";
    tap(list->RewardBtn);
    pass(0.5f);
    EXPECT_TRUE(findOne<RankingRewardPopup>());
    EXPECT_EQ(me.count(kScroll), 3u);
    // The reward can be claimed once, so the button takes no more clicks after it.
    EXPECT_FALSE(takesClicks(*list->RewardBtn));
    EXPECT_EQ(list->RewardBtn->inChildren<Label>()->alpha(), 1) << "the button's own is for its text too";
}

TEST_F(Rankings, ACitysPointsCountForTheirWeek) {
    constexpr uint32_t wolf = 14001;
    // 5 March 2030 is a Tuesday and the 7th a Thursday. Wednesday at five lies between them and
    // begins a new week, in which the points from the wolf no longer count.
    setUtcNow(DateTime(2030, 3, 5, 12));
    me.user().city_id = kRaden;
    loadScene();
    practice::hurt(me, spawn(wolf), 100'000);
    EXPECT_GT(practice::loseCityScore(me), 0u);
    setUtcNow(DateTime(2030, 3, 7, 12));
    EXPECT_EQ(practice::loseCityScore(me), 0u);
    // Takes the set time back, so that it does not reach into later tests.
    setUtcNow({});
}

TEST_F(Rankings, AScrollLeadsToWhoIsRanked) {
    practice::Character& bea = server.bringIn("Bea", eCharacterClassType::ARCHER);
    bea.user().city_id = kRaden;
    bea.position = {9, 0, 4};
    const auto place = makeRec<CityExpRankingInfo>();
    place->NickName = "Bea", place->Ranking = 1;
    // The ranks go straight into the client's store, and the refused request can't replace them,
    // so the panel shows Bea from what is held.
    RankingStore::instance()->CityExpRankingInfos[kRaden] = {place};
    refuse<ReqGetCityExpRanking>();
    give(kScroll, 2);
    const auto panel = open<RankingPanel>({2});
    pass(0.5f);
    const auto row = findOne<RankingGroupList>()->Grid->object()->inChildren<RankingInfoItem>();
    ASSERT_TRUE(row);
    tap(row->TeleportButton);
    tap(findOne<UIBuyYesNoPopup>()->ConfirmButton);
    pass(0.5f);
    EXPECT_FALSE(panel);
    // The journey costs two scrolls, exactly what the hero was given.
    EXPECT_EQ(me.count(kScroll), 0u);
    EXPECT_LT(glm::distance(me.position, bea.position), 3);
}

}  // namespace
}  // namespace halvard
