/*
 * Follows a level-up from the server's notice to the last window it brings. The panel shows what
 * has grown, the character's sheet opens along with it if there are points to spend, and a popup
 * names newly opened features after the panel has closed. Some tests open the panel directly
 * through reach(), while the others gain experience on the server's side and wait for the client
 * to open it. Much of this depends on time, so the passes between the steps are part of what is
 * tested.
 */
#include "client/ui/character/LevelUpPanel.h"

#include <gmock/gmock.h>

#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/ContentsMenuOpenInfoLowData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/status.h"
#include "client/services/Waiting.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/chat/ChattingPanel.h"
#include "client/ui/guild/joining/UIGuildCreatePanel.h"
#include "client/ui/sleep/SleepModePanel.h"
#include "client/ui/teleport/UIFlorinPopupPanel.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Panel.h"
#include "tests/client/PlayTest.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

struct LevelUp : PlayTest {
    // Totals, not steps: going from level 3 to level 5 takes the difference of the two.
    static constexpr uint64_t expOfLevel3 = 500, expOfLevel5 = 3000;

    // Builds the notice by hand and leaves the server out. `before` holds the values from before
    // the level-up: the growth is measured against them, and PrevExp tells from which level on
    // features are new.
    Ref<LevelUpPanel> reach(uint32_t level, uint64_t exp, const LevelUpItemInfo& before,
                            uint32_t points = 0) {
        const auto notice = makeRec<NotiLevelUp>();
        notice->Level = level, notice->ullExp = exp, notice->AddStatPoint = points;
        return open<LevelUpPanel>({before, notice});
    }
    // "Health: 100 > 130 (+30)"
    static std::string growthsOn(const Ref<LevelUpPanel>& panel) {
        std::string lines;
        for (const auto& row : panel->StatList->GetItemList<LevelUpStatItem>())
            lines += row->StatLabel->text() + ": " + row->PrevLabel->text() + " > " + row->CurLabel->text() +
                     " " + row->GapLabel->text() + "\n";
        return lines;
    }
    // Gives an empty string when there is no popup at all, so a test can ask without checking for
    // it first.
    static std::string featuresShown() {
        const auto popup = findOne<LevelupPopup>();
        std::string names;
        for (const auto& item : popup ? popup->OpenContents->GetItemList<LevelupPopupItem>()
                                      : std::vector<Ref<LevelupPopupItem>>())
            names += item->NameLabel->text() + " ";
        return names;
    }
};

// Two levels bring twice 16 health, 3 mana and 1 of each attack, summed up in one line for each
// stat.
TEST_F(LevelUp, TwoLevelsAtOnceShowAllThatTheyBring) {
    const auto panel = reach(5, expOfLevel5, {.PrevMaxHP = 100, .PrevMaxMP = 50, .PrevExp = expOfLevel3}, 2);
    EXPECT_EQ(growthsOn(panel), R"(Health: 100 > 132 (+32)
Mana: 50 > 56 (+6)
Melee attack: 2 > 4 (+2)
Ranged attack: 2 > 4 (+2)
Magic attack: 2 > 4 (+2)
)");
    EXPECT_EQ(panel->InfoLabel->text(), "5");
    EXPECT_TRUE(findOne<CharacterInfoPanel>());
}

TEST_F(LevelUp, ShowsTheGrowthThoughTheExperienceCameFirst) {
    logIn();
    // The client hears of the experience before it hears of the level. The growth must still be
    // counted from level 1, which makes two levels or 32 health.
    me.send(NotiMonsterDrop{.PlayerSuid = me.suid, .ullAddExp = expOfLevel3});
    me.gainExp(expOfLevel3);
    until([] { return bool(findOne<LevelUpPanel>()); });
    EXPECT_THAT(growthsOn(findOne<LevelUpPanel>()), testing::HasSubstr("(+32)\n"));
}

TEST_F(LevelUp, WaitsWhileAPageCoversTheField) {
    logIn();
    const auto page = open<UIGuildCreatePanel>();
    me.gainExp(expOfLevel3);
    pass(3);
    EXPECT_FALSE(findOne<LevelUpPanel>());
    page->Close();
    until([] { return bool(findOne<LevelUpPanel>()); });
}

// Other windows make the panel invisible but don't close it. Eight seconds are longer than it
// stays when uncovered, so its time must not run out underneath, and it has to be visible again
// once the window is gone.
TEST_F(LevelUp, CoversNothingThatIsOpenedMeanwhile) {
    const auto panel = reach(5, expOfLevel5, {.PrevExp = expOfLevel5});
    const auto alpha = [&] { return panel->object()->get<Panel>()->alpha(); };
    for (const Action<>& opens :
         {Action<>([] { UIMgr::Open<UIGuildCreatePanel>(); }), Action<>([] { UIMgr::Open<ChattingPanel>(); }),
          Action<>([] { UIMgr::Open<UIFlorinPopupPanel>(); })}) {
        opens();
        pass(8);
        EXPECT_EQ(alpha(), 0);
        UIMgr::Prev();
        pass(1);
        EXPECT_EQ(alpha(), 1);
    }
}

// Two level-ups during sleep mode, from 1 to 3 and from 3 to 5, must end in one panel: level 5 and
// four times 16 = 64 health.
TEST_F(LevelUp, TheLevelsOfANightShowTogetherInTheMorning) {
    logIn();
    const auto night = open<SleepModePanel>();
    me.gainExp(expOfLevel3);
    pass(3);
    EXPECT_FALSE(findOne<LevelUpPanel>());
    me.gainExp(expOfLevel5 - expOfLevel3);
    pass(1);
    night->Close();
    until([] { return bool(findOne<LevelUpPanel>()); });
    EXPECT_EQ(findOne<LevelUpPanel>()->InfoLabel->text(), "5");
    EXPECT_THAT(growthsOn(findOne<LevelUpPanel>()), testing::HasSubstr("(+64)\n"));
}

TEST_F(LevelUp, WaitsWhileTheFeaturesOfTheLastOneShow) {
    // The one feature opens at level 3, so the first level-up has a popup to show and the second
    // has none.
    const TestRows features(ContentsMenuOpenInfoLowData::ContentsMenuOpenInfoInfoList, R"([
        {"TID_ui": 1, "OpenContentsType_ui": 3, "OpenLevel_ui": 3, "ContentsLocale_ui": 10000033}])");
    logIn();
    me.gainExp(expOfLevel3);
    until([] { return bool(findOne<LevelUpPanel>()); });
    // The second level-up arrives while the first is still on screen. Its panel must wait until
    // the popup of the first has gone.
    me.gainExp(expOfLevel5 - expOfLevel3);
    until([] { return bool(findOne<LevelupPopup>()); });
    findOne<CharacterInfoPanel>()->Close();
    until([] { return bool(findOne<LevelUpPanel>()); });
    EXPECT_FALSE(findOne<LevelupPopup>());
}

// Rising from 3 to 5 opens the features of levels 4 and 5. The one of level 3 was open before and
// the one of level 6 is still to come.
TEST_F(LevelUp, ClosesAfterAWhileAndThenShowsWhatHasOpened) {
    const TestRows features(ContentsMenuOpenInfoLowData::ContentsMenuOpenInfoInfoList, R"([
        {"TID_ui": 1, "OpenContentsType_ui": 3, "OpenLevel_ui": 3, "ContentsLocale_ui": 10000033},
        {"TID_ui": 2, "OpenContentsType_ui": 14, "OpenLevel_ui": 4, "ContentsLocale_ui": 10000040},
        {"TID_ui": 3, "OpenContentsType_ui": 9, "OpenLevel_ui": 5, "ContentsLocale_ui": 10000036},
        {"TID_ui": 4, "OpenContentsType_ui": 9, "OpenLevel_ui": 6, "ContentsLocale_ui": 10000017}])");
    auto panel = reach(5, expOfLevel5, {.PrevExp = expOfLevel3});
    // A tap right after opening does nothing, so one that was meant for the field can't close the
    // panel unread. Two seconds later it works.
    tap(panel->CloseButton);
    EXPECT_TRUE(panel);
    pass(2);
    tap(panel->CloseButton);
    EXPECT_FALSE(panel);
    EXPECT_EQ(featuresShown(), "Ranking PvP ");
    // The popup ignores an early tap in the same way, but it goes by itself within four seconds.
    tap(findOne<LevelupPopup>()->CloseButton);
    EXPECT_TRUE(findOne<LevelupPopup>());
    pass(4);
    EXPECT_FALSE(findOne<LevelupPopup>());

    reach(5, expOfLevel5, {.PrevExp = expOfLevel3});
    // Going back closes the panel at once, without the wait that a tap needs, and must still lead
    // to the popup.
    UIMgr::Prev();
    frames(1);
    EXPECT_EQ(featuresShown(), "Ranking PvP ");
    pass(4);

    // Equal experience before and after means that no feature is new, so nothing may follow this
    // panel.
    panel = reach(5, expOfLevel5, {.PrevExp = expOfLevel5});
    UIMgr::ShowGaugePanel("", 0);
    pass(10);
    EXPECT_EQ(panel->object()->get<Panel>()->alpha(), 0) << "it lies over a loading screen";
    UIMgr::CloseGaugePanel();
    // The ten seconds under the loading screen don't count: the panel lives for about seven more
    // after it, still there at 6.8 and gone at 7.1.
    pass(6.8f);
    EXPECT_EQ(panel->object()->get<Panel>()->alpha(), 1);
    EXPECT_TRUE(panel);
    pass(0.3f);
    EXPECT_FALSE(panel);
    EXPECT_EQ(featuresShown(), "");
}

// Points count whether they were left over or have just been gained, and either kind opens the
// character's sheet. Without any, level 10 still has a word of encouragement, while level 11 shows
// nothing.
TEST_F(LevelUp, TellsWhetherThereArePointsToSpend) {
    const struct {
        uint32_t level, left, gained;
        std::string text;
    } cases[] = {{10, 0, 0, "Keep going! There's much more to discover."},
                 {11, 0, 0, ""},
                 {11, 1, 0, "You have stat points to spend."},
                 {11, 0, 1, "You have stat points to spend."}};
    for (const auto& [level, left, gained, text] : cases) {
        const auto panel = reach(level, 0, {.PrevStatPoint = left}, gained);
        EXPECT_EQ(panel->AddStatPointLabel->text(), text) << level;
        EXPECT_EQ(bool(findOne<CharacterInfoPanel>()), left + gained != 0);
        panel->Close();
    }
}

}  // namespace
}  // namespace halvard
