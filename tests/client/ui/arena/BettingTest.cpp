// The older arena against the practice server, by touches.

#include "client/game/store/ArenaStore.h"
#include "client/net/protocol/arena_betting.h"
#include "client/spare/game/arena/MonsterBets.h"
#include "client/spare/ui/arena/betting/UICheerPanel.h"
#include "client/spare/ui/arena/betting/UIMonsterBattlePanel.h"
#include "client/spare/ui/arena/betting/UIMonsterBattleUsePanel.h"
#include "client/ui/arena/ArenaFighter.h"
#include "client/ui/arena/UIMonsterBattleResultPanel.h"
#include "client/ui/arena/war/UIFightBattleEntryPanel_New.h"
#include "practice/server/features/Betting.h"
#include "practice/server/features/Things.h"
#include "tests/client/ui/arena/HallTest.h"

namespace halvard {
namespace {

using practice::kMoney;

// Opens the betting screen in the hall and works it by taps. Only go and advance move the clock; a
// tap draws frames but leaves the race's time as it is.
struct BettingTest : HallTest {
    // Enters the hall first, then removes the entry panel that comes with it so that the betting
    // screen can take its place. The race starts the given seconds in the past, and the short
    // waits let the server's notices arrive before and after the screen opens.
    Ref<UIMonsterBattlePanel> openRace(double secondsAgo) {
        MonsterBattleMgr::ConfirmMonsterBattle();
        destroy(appears<UIFightBattleEntryPanel_New>()->object());
        practice::beginRace(server, secondsAgo);
        practice::playBetting(me);
        go(0.2f);
        const auto screen = MonsterBattleMgr::OpenUI("UIMonsterBattlePanel", false);
        go(0.1f);
        return screen->get<UIMonsterBattlePanel>();
    }
    Ref<UICheerPanel> openKeypad(const Ref<UIMonsterBattlePanel>& panel) {
        tap(panel->BattingButton);
        return appears<UICheerPanel>();
    }
    // Finds the keys by their object names. Each name must exist on this side's pad, as the result
    // of the search is used unchecked.
    void enter(const CheerSide& side, std::initializer_list<std::string_view> keys) {
        for (const std::string_view name : keys)
            tap(*std::ranges::find(side.NumberGroup, name, [](const auto& key) { return key->name(); }));
    }
    // Needs at least one claimable bet, because without any the second panel does not open and
    // there is no button to tap.
    void claimAll(const UIMonsterBattlePanel& panel) {
        tap(panel.AllGetButton);
        tap(appears<UIMonsterBattleUsePanel>()->GetButton);
        go(0.5f);
    }
    // Searches the labels of all screens for exactly this text, so it does not matter which toast
    // or panel carries it.
    static bool tells(std::string_view text) {
        return std::ranges::any_of(findAll<Label>(),
                                   [&](const auto& label) { return label->text() == text; });
    }
};

TEST_F(BettingTest, ABetOfGoldIsPlacedDecidedAndClaimed) {
    constexpr uint64_t purse = 1'000'000;
    give(kMoney, purse);
    const auto panel = openRace(5);
    const auto keypad = openKeypad(panel);
    enter(*keypad->Group_L, {"1", "2"});
    tap(keypad->Group_L->BuyButton);
    go(0.2f);
    // The price of one bet is taken from the server's settings, so 12 bets cost twelve times that.
    const uint64_t price = 12 * uint64_t(practice::setting(12000003));
    EXPECT_EQ(me.count(kMoney), purse - price);
    EXPECT_EQ(keypad->Group_L->MyBattingLabel->text(), "12/100");
    EXPECT_EQ(panel->BattingObject_Team1->BattingCntLabel->text(),
              fighterName(race()->monster_id_1) + ": 12");
    // The race began 5 seconds before it was opened; with the waits of 0.2, 0.1 and 0.2 this makes
    // about 41.5 seconds, past the 40 at which betting closes.
    go(36);
    EXPECT_FALSE(keypad) << "no more bets are taken";

    practice::endRace(server, race()->monster_id_1);
    EXPECT_TRUE(shows(appears<UIMonsterBattleResultPanel>(), fighterName(race()->monster_id_1)));
    go(3.5f);
    EXPECT_FALSE(findOne<UIMonsterBattleResultPanel>());
    // Added up before claiming, since the claim empties the list. Older bets may be in it too, so
    // 24, twice the 12 placed, is only the lower bound.
    const BetTotals totals = totalOf(claimableBets());
    EXPECT_GE(totals.gold, 24u);
    claimAll(*panel);
    EXPECT_TRUE(claimableBets().empty());
    // Winnings in gold are turned into florins before they are compared with the purse.
    EXPECT_EQ(me.count(kMoney), purse - price + totals.gold * florinsInGold + totals.florins);
    EXPECT_TRUE(tells("Your bets have been settled."));
    // With nothing left to claim, the button must not open the claim panel.
    tap(panel->AllGetButton);
    EXPECT_FALSE(findOne<UIMonsterBattleUsePanel>());

    practice::beginRace(server);
    go(1.1f);
    EXPECT_TRUE(panel->NextGroup2->object()->activeSelf());
}

TEST_F(BettingTest, KeysNeverEnterMoreThanIsLeft) {
    give(kMoney, 1'000'000);
    const auto keypad = openKeypad(openRace(2));
    const CheerSide& side = *keypad->Group_R;
    // Buying 30 of the 100 allowed leaves 70, the limit in the table below.
    enter(side, {"3", "0"});
    tap(side.BuyButton);
    go(0.2f);
    // The rows build on each other. After the purchase the entry starts empty, so 0 and 7 give 7.
    // From 70, two nines would make 7099 but stay at 70; removing a digit gives 7, and removing
    // two more stops at 0. Adding 1000 twice to 10 again ends at 70.
    const struct {
        std::initializer_list<std::string_view> keys;
        uint32_t entered;
    } entries[] = {{{"0", "7"}, 7},       {{"Clear"}, 0},
                   {{"MaxButton"}, 70},   {{"9", "9"}, 70},
                   {{"RemoveButton"}, 7}, {{"RemoveButton", "RemoveButton"}, 0},
                   {{"Add_10"}, 10},      {{"Add_1000", "Add_1000"}, 70}};
    for (const auto& [keys, entered] : entries) {
        enter(side, keys);
        EXPECT_EQ(side.entered(), entered) << *keys.begin();
    }
}

TEST_F(BettingTest, ARefusedClaimDoesNotStopTheOthers) {
    const auto panel = openRace(5);
    const size_t claims = claimableBets().size();
    // With a single claim there would be no others left to go through after the refused one.
    ASSERT_GT(claims, 1u);
    // Refuses one request only: the remaining claims succeed, and just the refused bet stays
    // claimable.
    refuse<ReqMonsterBattleCalculate>();
    claimAll(*panel);
    EXPECT_EQ(claimableBets().size(), 1u);
    EXPECT_TRUE(tells("Your bets have been settled."));
    // Lets the first message disappear, or it would be found again by the check below.
    go(6);
    refuse<ReqMonsterBattleCalculate>();
    claimAll(*panel);
    EXPECT_FALSE(tells("Your bets have been settled.")) << "nothing was claimed";
}

TEST_F(BettingTest, ARaceTellsHowFarItIs) {
    const auto panel = openRace(0);
    // The race lasts 120 seconds, so 9 seconds in leave 111. The notice counts down to second 40
    // and the large number from 50 to 60, where it still shows 0; both are gone a second later.
    // Below ten the time left keeps two digits, as in 05.
    const struct {
        double second;
        const char *notice, *countdown, *left;  // empty while hidden
    } moments[] = {{9, "Betting closes in 31 seconds.", "", "111"},
                   {40, "Betting closes in 0 seconds.", "", "80"},
                   {41, "", "", "79"},
                   {49, "", "", "71"},
                   {50, "", "10", "70"},
                   {60, "", "0", "60"},
                   {61, "", "", "59"},
                   {115, "", "", "05"}};
    for (const auto& [second, notice, countdown, left] : moments) {
        // Moves the clock by what is missing to the wanted second, measured from the race's start,
        // so earlier steps add no error.
        advance(
            float(second - sinceStart(*ArenaStore::instance()->CurrentMonsterBattleInfos[0]).totalSeconds()));
        frames(1, 1);
        // A hidden group counts as empty, whatever text its label still holds.
        const auto textIn = [](const Ref<SceneObject>& group, const Ref<Label>& label) {
            return group->activeSelf() ? label->text() : "";
        };
        EXPECT_EQ(textIn(panel->NoticeGroup, panel->NoticeLabel), notice) << second;
        EXPECT_EQ(textIn(panel->CountGroup, panel->NumLabel), countdown) << second;
        EXPECT_EQ(panel->TimeLabel->text(), left) << second;
    }
}

TEST_F(BettingTest, ItWaitsWithoutRaces) {
    const auto panel = openRace(5);
    auto& races = ArenaStore::instance()->CurrentMonsterBattleInfos;
    // Leaves a single race in the list, one whose fields are all unset, which the screen must
    // survive before the list becomes empty.
    races.resize(1);
    races.push_back(makeRec<MonsterBattleInfo>());
    races.erase(races.begin());
    go(1.1f);
    EXPECT_FALSE(panel->NextGroup1->object()->activeSelf());
    races.clear();
    go(1.1f);
    EXPECT_FALSE(panel->RaceGroup->activeSelf());
    // Without a race the button opens no keypad and says that betting has closed.
    tap(panel->BattingButton);
    EXPECT_FALSE(findOne<UICheerPanel>());
    EXPECT_TRUE(tells("Betting has closed."));
}

}  // namespace
}  // namespace halvard
