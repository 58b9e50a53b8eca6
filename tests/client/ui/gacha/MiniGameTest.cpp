/*
 * Plays the small gacha game, which runs without the game server: its profile lies in the
 * preferences, its chances in a table, and its ranking comes from a web service that the fixture
 * answers itself. begin() shows the panel, a summon costs a coin and adds things to the profile,
 * and luck() decides whether a bonus or a hidden award follows. MiniGameUserInfo is shared by the
 * panels and the tests, so flags and coins are set there directly. Text for a stored profile has
 * to be written before user() is first called.
 */
#include "client/ui/gacha/mini/MiniGame.h"

#include "client/data/tables/MiniGameGachaLowData.h"
#include "client/game/rules/gacha/AwardGame.h"
#include "client/game/rules/gacha/MiniGameItems.h"
#include "client/game/rules/gacha/MiniGameUserInfo.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/web/MiniGameRankHelper.h"
#include "client/game/web/WebService.h"
#include "client/ui/gacha/GachaAwardResultPanel.h"
#include "client/ui/gacha/GachaBonusResultPanel.h"
#include "client/ui/gacha/GachaCardAwardEventMgr.h"
#include "client/ui/gacha/GachaCardBonusEventMgr.h"
#include "client/ui/gacha/GachaDeal.h"
#include "client/ui/gacha/GachaWappanPanel.h"
#include "client/ui/gacha/mini/GachaPopupRewardMini.h"
#include "client/ui/gacha/mini/MiniAccounts.h"
#include "client/ui/gacha/mini/MiniGachaInvenObject.h"
#include "client/ui/gacha/mini/MiniGamePanel.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "engine/audio/Audio.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

struct SmallGame : ScreenTest {
    SmallGame() {
        // Each test begins with a new profile; the destructor clears it again for whatever runs
        // next.
        preferences().clear();
        MiniGame::LoadEquipTableData();
        // An address for the whole ranking gets a list of two, any other a single entry with the
        // player's 1200 points. The methods are noted so that a test can check which queries were
        // sent and in what order.
        WebService::useHost([this](const WebQuery& query) {
            calls += query.method + " ";
            const RankItems me{MiniGameUserInfo::instance().id, 1200, 2}, other{"Ada", 900, 4};
            return WebAnswer{.status = 200,
                             .body = "{\"result\": " +
                                     (query.address.ends_with("/rankall/30") ? toJson(std::vector{me, other})
                                                                             : toJson(me)) +
                                     "}"};
        });
    }
    ~SmallGame() override { preferences().clear(); }

    static MiniGameUserInfo& user() { return MiniGameUserInfo::instance(); }

    // The game is created hidden and becomes visible in a second step; the check in between holds
    // it to that.
    Ref<MiniGamePanel> begin() {
        UIMgr::CreateMiniGame();
        EXPECT_FALSE(UIMgr::ShownMiniGame());
        UIMgr::ShowMiniGame(true);
        frames(1);
        return UIMgr::ShownMiniGame();
    }
    // Gives up after 1200 frames of 0.05 seconds, a minute of game time. FAIL leaves just this
    // helper, so the test itself goes on after it.
    void until(const std::function<bool()>& condition) {
        for (int frame = 0; !condition(); ++frame) {
            if (frame == 1200) FAIL() << "waited in vain";
            frames(1, 0.05f);
        }
    }
    template <class T>
    Ref<T> appears() {
        until([] { return bool(findOne<T>()); });
        return findOne<T>();
    }
    // Counts just looping sources that are playing now, so a sound played once is no match.
    static bool runs(std::string_view sound) {
        return std::ranges::any_of(AudioSource::allRunning(), [sound](const AudioSource* source) {
            return source->isPlaying() && source->loop() && source->clip()->name() == sound;
        });
    }
    static size_t owned() {
        size_t count = 0;
        for (const auto& item : user().MyItems) count += item.ItemCnt;
        return count;
    }

    std::string calls;  // of the ranking
};

// Chances of a bonus and of a hidden award; the last emblem brings twelve things.
TestRows luck(uint32_t bonus, uint32_t award) {
    // Builds the rows as JSON. Each ends in a comma, and the last comma is then overwritten by the
    // closing bracket. A chance of 1'000'000 is certain and 0 never happens. Callers keep the
    // result in a local for the length of the test.
    std::string rows = "[";
    for (const auto& [id, value] : {std::pair(1u, 10u), {2, 1}, {3, bonus}, {4, award}, {7, 12}})
        rows += "{\"TID_ui\": " + std::to_string(id) + ", \"Value_ui\": " + std::to_string(value) + "},";
    rows.back() = ']';
    return {MiniGameGachaLowData::MiniGameConfigInfoList, rows};
}

TEST_F(SmallGame, TreasuresAreSummonedAndSold) {
    // With both games marked as had, the summon runs through to the notice without a bonus or an
    // award.
    user().GetBonusGame = user().GetAwardGame = true;
    const auto game = begin();
    // Just opening the game doesn't save a profile.
    EXPECT_FALSE(preferences().has("MiniGameUserInfo"));
    EXPECT_EQ(game->CashLabel->text(), "10/10");
    tap(game->SommonButton);
    // Ignored: one coin is gone and five things came, not twice that.
    tap(game->SommonButton);  // the cards still run
    EXPECT_EQ(game->CashLabel->text(), "9/10");
    EXPECT_EQ(owned(), 5u);
    until([&] { return game->NoticeLabel->object()->activeSelf(); });

    tap(game->AccountsButton);
    auto accounts = findOne<MiniAccounts>();
    ASSERT_TRUE(accounts);
    // The grid has forty places although five things are owned, so missing ones are shown as well.
    EXPECT_EQ(accounts->Grid->GetItemList<MiniGachaInvenObject>().size(), 40u);
    const auto ranks = accounts->RankGrid->GetItemList<MiniGachaRankObject>();
    ASSERT_EQ(ranks.size(), 2u);
    // The player's own row says You and leaves the rank empty; the other row shows name and rank
    // 4.
    EXPECT_EQ(ranks[0]->CharacterNameLabe->text() + ranks[0]->RankingLabel->text(), "You");
    EXPECT_EQ(ranks[1]->CharacterNameLabe->text() + ranks[1]->RankingLabel->text(), "Ada4");
    calls.clear();
    tap(accounts->SellButton);
    // The sale first reports the new result and then fetches the ranking, so the list already
    // includes it.
    EXPECT_EQ(calls, "PUT GET ");
    EXPECT_EQ(owned(), 0u);
    EXPECT_GT(user().TotalMaxMoney, 0u);
    EXPECT_EQ(game->RankCashLabel->text(), UILogic::GetCommaCount(user().MyMoney));
    tap(accounts->CloseButton);
    EXPECT_FALSE(accounts);

    tap(game->ResetButton);
    confirm();
    // The result opens when the ranking has answered, which takes some frames.
    frames(3);
    const auto result = findOne<GachaPopupRewardMini>();
    ASSERT_TRUE(result);
    EXPECT_TRUE(result->RankSprite->object()->activeSelf());
    // The 1200 comes from the answer of the fixture's web host, not from this run.
    EXPECT_EQ(result->NumLabel->text(), "Best run: 1,200");
    tap(result->Anchor_C);
    EXPECT_FALSE(result);
    // Two labels in one string: 10/10 coins, followed by 0 money.
    EXPECT_EQ(game->CashLabel->text() + game->RankCashLabel->text(), "10/100");
}

TEST_F(SmallGame, AnEmblemBringsABonus) {
    const auto game = begin();
    const auto always = luck(1'000'000, 0);
    tap(game->SommonButton);
    const auto emblems = appears<GachaWappanPanel>();
    // One and a half seconds, until the emblems take a tap.
    frames(30, 0.05f);
    tap(emblems->Models[2]);
    const auto bonus = appears<GachaCardBonusEventMgr>();
    EXPECT_EQ(bonus->CurrentNumLabel->text(), "2");
    // Five from the summon and twelve from the last emblem. They are owned as soon as the bonus
    // begins, before a turn is played.
    EXPECT_EQ(owned(), 17u);
    tap(bonus->TouchPanel);
    // The loop belongs to the running turns and has to stop when the results appear.
    EXPECT_TRUE(runs("Direct_Gacha_37"));
    const auto results = appears<GachaBonusResultPanel>();
    EXPECT_FALSE(runs("Direct_Gacha_37"));
    until([&] { return results->CloseButton->activeSelf(); });
    tap(results->CloseButton);
    EXPECT_TRUE(game->NoticeLabel->object()->activeSelf());
    // The closed bonus gives the game back: another summon works and costs the second coin.
    tap(game->SommonButton);
    EXPECT_EQ(game->CashLabel->text(), "8/10");
}

TEST_F(SmallGame, AHiddenAwardIsFound) {
    const auto game = begin();
    const auto always = luck(0, 1'000'000);
    // Marks the bonus as had, so that nothing comes before the award.
    user().GetBonusGame = true;
    tap(game->SommonButton);
    // Five from the summon plus the hidden one, which is owned before its cards are turned.
    EXPECT_EQ(owned(), 6u);
    const auto award = appears<GachaCardAwardEventMgr>();
    EXPECT_FALSE(award->InfoButton->activeSelf());
    for (size_t card = 0; card < AwardGame::kCards; ++card)
        tap(award->GachaCardAwardEventObjects[card]->object());
    const auto result = appears<GachaAwardResultPanel>();
    until([&] { return result->TouchPanel->activeSelf(); });
    tap(result->TouchPanel);
    EXPECT_TRUE(game->NoticeLabel->object()->activeSelf());
}

TEST_F(SmallGame, OneSoundRunsAsLongAsTheCards) {
    const auto isHeard = [] { return runs("Direct_Gacha_42"); };
    user().GetBonusGame = user().GetAwardGame = true;
    const auto game = begin();
    tap(game->SommonButton);
    EXPECT_TRUE(isHeard());
    until([&] { return game->NoticeLabel->object()->activeSelf(); });
    EXPECT_FALSE(isHeard());
    tap(game->SommonButton);
    // Gives the start button an empty callback to leave with.
    game->StartLoadEnd({});
    // Leaves while the cards of the second summon still run, so nothing but the exit itself can
    // stop the sound.
    tap(game->StartButton);
    EXPECT_FALSE(isHeard()) << "the game was left";
}

TEST_F(SmallGame, ItEndsWithAllItsQuestions) {
    // Without a coin, the summon opens a question instead of the cards.
    user().GameCoin = 0;
    const auto game = begin();
    game->StartLoadEnd(says("left"));
    tap(game->SommonButton);
    EXPECT_NE(question().find("no coins left"), std::string::npos);
    raiseClick(UIMgr::GetUI<UIPopupQuestion>()->ConfirmButton);  // the ranking answers in a later frame
    // Reset and exit follow in the same frame, before the ranking can answer. The late answer then
    // may open neither a question nor a result over a game that is gone.
    raiseClick(game->ResetButton);
    raiseClick(game->StartButton);
    EXPECT_EQ(called, "left ");
    frames(3);
    EXPECT_EQ(question(), "");
    EXPECT_FALSE(game);
    EXPECT_FALSE(findOne<GachaPopupRewardMini>());
}

TEST_F(SmallGame, ADamagedProfileBeginsAnew) {
    expectLog("MiniGameUserInfo");
    // The text breaks off in the middle. It is logged and dropped as a whole: the coins are back
    // at 10 and the profile gets an id again.
    preferences().setText("MiniGameUserInfo", R"({"id": "U1", "GameCoin": )");
    EXPECT_EQ(user().GameCoin, 10);
    EXPECT_EQ(user().id[0], 'U');
}

TEST_F(SmallGame, WhatItDoesNotKnowIsWorthNothing) {
    // Item 999 is in no table and sells for nothing, while the two of item 1 bring 10 each: 5 + 20
    // = 25. The extra panel field must not stop the profile from being read.
    preferences().setText("MiniGameUserInfo",
                          R"({"id": "U1", "MyMoney": 5, "MyItems": [{"ItemId": 999, "ItemCnt": 7, "Grade": 0},
                              {"ItemId": 1, "ItemCnt": 2, "Grade": 0}], "_MiniGamePanel": {"instanceID": -4}})");
    EXPECT_TRUE(user().SellAllItem());
    EXPECT_EQ(user().MyMoney, 25);
    // Sold things keep their entries, which is why the second sale has to find out by itself that
    // nothing is left.
    EXPECT_EQ(user().MyItems.size(), 2u);
    EXPECT_FALSE(user().SellAllItem());
}

}  // namespace
}  // namespace halvard
