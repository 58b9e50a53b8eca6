// PvP, rankings, the arena, dungeons and the gacha storage.

#include "client/game/events/ArenaEvents.h"
#include "client/game/requests/DungeonRequests.h"
#include "client/game/requests/GuildRequests.h"
#include "client/game/requests/PvpRequests.h"
#include "client/game/rules/relics/WarPossessionHelper.h"
#include "client/game/store/ArenaStore.h"
#include "client/game/store/GachaStore.h"
#include "client/game/store/PvpStore.h"
#include "client/game/store/RankingStore.h"
#include "client/net/protocol/arena_war.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/pvp.h"
#include "client/net/protocol/rankings.h"
#include "engine/services/Preferences.h"
#include "tests/client/game/SocialTest.h"

namespace halvard {

using Contests = SocialTest;

// The serials need 33 bits. Cut to 32 they would become 1 and name another record, so the
// callbacks report failure and nothing is sent.
TEST_F(Contests, RequestsThatCannotBeSentFail) {
    MClient::PvpRevenge(0x1'0000'0001, notes("revenge"));
    MClient::GuildLevelUp(0x1'0000'0001, notes("level"));
    MClient::GuildGetHolyThingMonsterData(notes("holy"));
    EXPECT_EQ(called, "revenge:failed level:failed holy:failed ");
    EXPECT_TRUE(sent.empty());
}

// An empty reply counts as an answer but not as a list that is held, so the second call asks
// again. Once one dungeon has arrived, the third call succeeds without a request, which leaves two
// sent.
TEST_F(Contests, TheDungeonListIsAskedForUntilItIsHeld) {
    ResDungeonInfoList list;
    MClient::DungeonInfoList(notes("empty"));
    receive(list);
    MClient::DungeonInfoList(notes("full"));
    list.DungeonInfoList = {makeRec<DungeonInfo>()};
    receive(list);
    MClient::DungeonInfoList(notes("held"));
    EXPECT_EQ(called, "empty:ok full:ok held:ok ");
    EXPECT_EQ(sent.size(), 2u);
}

TEST_F(Contests, FightsAreKeptAndCountTheirMockeries) {
    const auto pvp = PvpStore::instance();
    // A fight with serial 0 is dropped, and the second 7 doesn't make a second entry.
    for (uint64_t gsn : {7, 0, 7})
        receiveAs<NotiPvpInfoUpdate>([&](auto& notice) {
            notice.PvpListInfo = record<PvpListInfo>([&](auto& fight) { fight.pvp_list_gsn = gsn; });
        });
    // A reply without fights must not empty what the notices have gathered.
    receive(ResPvpListInfo());
    // The two replies for 7 raise its count to 2; the one for 8 finds no fight and is ignored.
    for (uint64_t gsn : {7, 8, 7}) receiveAs<ResPvpMockery>([&](auto& reply) { reply.ullPvpListGsn = gsn; });
    ASSERT_EQ(pvp->PvpListInfos.size(), 1u);
    EXPECT_EQ(pvp->PvpListInfos[0]->pvp_option_cnt, 2u);
    EXPECT_TRUE(pvp->m_PvpInfo);
}

TEST_F(Contests, TheCharacterSaysItsLineAfterAFight) {
    // Clears what was sent first, so that a line from an earlier fight can't be taken for this
    // one. An empty result means that no chat message went out.
    const auto lineAfter = [&](EPvpResult result) {
        sent.clear();
        receiveAs<NotiPvpMessage>([&](auto& notice) { notice.ResultType = uint32_t(result); });
        return sent.empty() ? "" : *lastSent<ReqSendChatting>()->Msg;
    };
    PvpStore::instance()->m_PvpInfo->win_text = "Ha!";
    // An assist uses the same text as a win.
    EXPECT_EQ(lineAfter(EPvpResult::ePR_Assist), "Ha!");
    preferences().setInt("PVPRecordMsgSettingPanel_Win_1", 0);
    EXPECT_EQ(lineAfter(EPvpResult::ePR_Win), "");
    // The preference silences wins only. No text was set for a defeat, so the default line from
    // the language table is sent.
    EXPECT_EQ(lineAfter(EPvpResult::ePR_Lose), text(80000004));
}

TEST_F(Contests, LastWeeksOwnRankIsOfOneCityOnly) {
    for (uint32_t city : {1, 2})
        receiveAs<ResGetCityExpRanking>([&](auto& reply) {
            reply.Cityid = city;
            reply.MyPrevCityExpRankingInfo =
                record<CityExpRankingInfo>([&](auto& mine) { mine.city_id = city; });
        });
    const auto rankings = RankingStore::instance();
    // The rankings of both cities stay, while the player's own entry for city 2 pushes out the one
    // for city 1.
    EXPECT_EQ(rankings->PrevCityExpRankingInfos.size(), 2u);
    EXPECT_EQ(rankings->MyPrevCityExpRankingInfos.size(), 1u);
    EXPECT_TRUE(rankings->MyPrevCityExpRankingInfos.contains(2));
}

TEST_F(Contests, ACityThatWasLeftForgetsTheOwnRank) {
    // The second reply names the same city but carries no records of the player. That absence has
    // to erase the entries the first one left, both for this week and for the last.
    for (const bool isCitizen : {true, false}) {
        receiveAs<ResGetCityExpRanking>([&](auto& reply) {
            reply.Cityid = 2;
            if (!isCitizen) return;
            reply.MyNowCityExpRankingInfo = reply.MyPrevCityExpRankingInfo =
                record<CityExpRankingInfo>([](auto& mine) { mine.city_id = 2; });
        });
        const auto rankings = RankingStore::instance();
        EXPECT_EQ(rankings->MyCityExpRankingInfos.contains(2), isCitizen);
        EXPECT_EQ(rankings->MyPrevCityExpRankingInfos.contains(2), isCitizen);
    }
}

TEST_F(Contests, ARaceOfTheArenaRunsItsCourse) {
    // Leaves the end of the battle unset, so that the store has to work it out.
    const auto race = [](uint32_t id) {
        return record<MonsterWarRaceInfo>([&](auto& one) {
            one.monster_battle_race_id = one.monster_battle_gsn = id;
            one.battle_start_dt = "2024-03-04 12:00:00";
        });
    };
    const auto arena = ArenaStore::instance();
    receiveAs<ResMonsterWarEnter>([&](auto& reply) {
        reply.CurrentMonsterWarRaceInfo = race(8);
        reply.PrevMonsterWarRaceInfos = {race(7), race(3)};
    });
    EXPECT_EQ(arena->CurrentMonsterWarRaceInfo->battle_end_dt, "2024-03-04 12:02:00");
    EXPECT_EQ(arena->PrevMonsterWarRaceInfos[0]->monster_battle_race_id, 3u);
    EXPECT_EQ(arena->Team1_FirstUserNickName, "Nobody");

    hear(MonsterWardSendBuffEffect);
    receiveAs<NotiAddMonsterWarBuffCnt>([](auto& notice) { notice.AddBuffCnt = 2; });
    // Out of the count and the two values that follow it, just one effect is to be announced.
    for (uint32_t value : {2, 5})
        receiveAs<NotiAddMonsterWarBuffValue>([&](auto& notice) { notice.Team1_CurrentBuffValue = value; });
    EXPECT_EQ(called, "MonsterWardSendBuffEffect ");

    // Race 8 comes with both notices but is stored once, next to 3 and 7. The end of the game also
    // sets the buff value, 5 by then, back to zero.
    receiveAs<NotiMonsterWarEndGame>([&](auto& notice) { notice.PrevMonsterWarRaceinfo = race(8); });
    receiveAs<NotiChangeMonsterWarBattingInfo>(
        [&](auto& notice) { notice.PrevMonsterWarRaceinfo = race(8); });
    EXPECT_EQ(arena->PrevMonsterWarRaceInfos.size(), 3u);
    EXPECT_EQ(arena->Team1_CurrentBuffValue, 0u);
}

TEST_F(Contests, OnlyANewBetSortsTheBets) {
    const auto arena = ArenaStore::instance();
    // Adds or updates the bet with this serial and returns the race numbers in the order of the
    // list.
    const auto racesAfter = [&](uint64_t gsn, uint32_t race) {
        arena->AddMonsterWarBattingInfo(record<MonsterWarBattingInfo>([&](auto& bet) {
            bet.monster_battle_batting_gsn = gsn;
            bet.monster_battle_race_id = race;
        }));
        std::string races;
        for (const auto& bet : arena->MonsterWarBattingInfos)
            races += std::to_string(*bet->monster_battle_race_id);
        return races;
    };
    EXPECT_EQ(racesAfter(1, 3), "3");
    EXPECT_EQ(racesAfter(2, 5), "53");
    // Serial 1 is already known, so its race changes from 3 to 9 in place and the list stays
    // unsorted as 59. The next new bet sorts it in falling order, 975.
    EXPECT_EQ(racesAfter(1, 9), "59");
    EXPECT_EQ(racesAfter(3, 7), "975");
}

TEST_F(Contests, TheGachaStorageTellsHowACountChanged) {
    const auto gacha = GachaStore::instance();
    // Each step sets the count of the same stack, and the result is the difference from the count
    // before: 5 to 2 gives -3. The last difference doesn't fit a signed 64-bit number and is held
    // at its maximum.
    const std::pair<uint64_t, int64_t> steps[] = {{5, 5}, {5, 0}, {2, -3}, {UINT64_MAX, INT64_MAX}};
    for (const auto& step : steps)
        EXPECT_EQ(gacha->AddGachaStorageInfo(
                      record<GachaStorageInfo>([&](auto& stack) { stack.ullItemCount = step.first; })),
                  step.second);
    // This overload adds to the count instead of setting it. At the maximum one more must not wrap
    // round to zero.
    gacha->AddGachaStorageInfo(0, 1);
    EXPECT_EQ(gacha->GetGachaStorageInfo(0)->ullItemCount, UINT64_MAX);
}

}  // namespace halvard
