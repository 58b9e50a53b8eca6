/*
 * Enchants one piece at a time and checks the outcome in the bag, on the page and on the result
 * screen. A test picks a piece and a scroll, taps UpgradeButton and, where the piece is at risk,
 * confirms the question; EventActive stays set from the tap until the step is over, and seeResult
 * goes through the result that a risky step brings. Further tests interrupt a step, listen for
 * what others are told, or check the result screen, the outcome rules and the stat comparison
 * without a step.
 */
#include "client/game/rules/enchant/EnchantRules.h"
#include "client/game/rules/enchant/EnchantStats.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/jewels.h"
#include "client/net/protocol/presets.h"
#include "client/services/Leaving.h"
#include "client/services/Waiting.h"
#include "client/ui/enchant/EnchantPair.h"
#include "client/ui/enchant/EquipmentEnchantResult_Single.h"
#include "client/ui/enchant/EquipmentEnchant_Single.h"
#include "tests/client/ui/enchant/EnchantTest.h"

namespace halvard {
namespace {

struct SingleEnchant : EnchantTest {
    // Touches its way through the result.
    void seeResult() {
        until([] { return bool(findOne<EquipmentEnchantResult_Single>()); });
        const auto result = findOne<EquipmentEnchantResult_Single>();
        // Two early taps must not close the result. The third comes after 4.1 seconds and does.
        tap(result->ClickButton);
        tap(result->ClickButton);
        EXPECT_TRUE(result) << "closed before it could be read";
        pass(4.1f);
        tap(result->ClickButton);
        EXPECT_FALSE(result);
    }
};

TEST_F(SingleEnchant, RaisesASwordWithoutRisk) {
    const ItemKey sword = piece(knightSword, 1), scrolls = stack(scroll, 1);
    stack(gold, 1000);
    const auto page = openAt<EquipmentEnchant_Single>(Tab::Normal);
    pick({sword, scrolls});
    EXPECT_TRUE(shows(page, "+1") && shows(page, "+2") && shows(page, "180"));
    expectNoFaults();
    tap(page->UpgradeButton);
    EXPECT_EQ(question(), "");
    EXPECT_TRUE(page->EventActive);
    // While the step runs, neither another tab, nor a new choice, nor Prev may disturb it, so the
    // sword is still chosen afterwards.
    panel->OnChangPanelTab(int32_t(Tab::Attr));
    panel->Opened({.chosen = {eItemType_Equipment, 1}});
    EXPECT_EQ(panel->Prev(), PrevReturnType::Not);
    EXPECT_EQ(page->SelectInvenPiece, sword);
    until([&] { return !page->EventActive; });
    EXPECT_EQ(levelOf(sword), 2u);
    EXPECT_EQ(panel->Slots->slotOf(sword)->UseItemCheckLabel->text(), "Chosen");
    EXPECT_EQ(page->SelectInvenItemTid, 0u);  // it was the last one
    EXPECT_FALSE(page->NeedMoney->object()->activeSelf());
    tap(page->UpgradeButton);
    EXPECT_EQ(refusal(), "Choose a scroll or a stone.");
}

TEST_F(SingleEnchant, ListsWhatComesMeanwhile) {
    const ItemKey sword = piece(knightSword);
    openAt(Tab::Normal);
    pick({sword});
    give(scroll, 1);
    // With a sword chosen, the list offers what can be used on it, so the new scroll appears here
    // and the sword does not.
    EXPECT_EQ(listed(), Keys{ItemKey::ofStack(scroll)});
}

TEST_F(SingleEnchant, TheFightBehindItTellsNothing) {
    constexpr uint32_t bagIsFull = 91210900;
    openAt(Tab::Normal);
    me.send(NotiSendSystemMsg{.SystemMsgTid = bagIsFull});
    EXPECT_EQ(refusal(), "");
    // The same message gets through once the panel is hidden, so it was the open panel that held
    // it back.
    panel->Hide();
    me.send(NotiSendSystemMsg{.SystemMsgTid = bagIsFull});
    EXPECT_NE(refusal(), "");
}

TEST_F(SingleEnchant, RisksASword) {
    const ItemKey lucky = piece(fortune, 4), doomed = piece(hairline), blessing = stack(blessed, 1),
                  scrolls = stack(scroll, 1);
    stack(gold, 1000);
    const auto page = openAt<EquipmentEnchant_Single>(Tab::Normal);
    pick({lucky, blessing});
    tap(page->UpgradeButton);
    EXPECT_EQ(question(), "It may be destroyed. Enchant it anyway?");
    confirm();
    seeResult();
    until([&] { return !page->EventActive; });
    // One blessed scroll gives three levels here, from 4 to 7.
    EXPECT_EQ(levelOf(lucky), 7u);

    tap(page->Pair->LeftEquipObject->object());
    pick({doomed, scrolls});
    tap(page->UpgradeButton);
    confirm();
    seeResult();
    EXPECT_FALSE(isThere(doomed));
    EXPECT_EQ(me.count(splinters), 5u);
    until([&] { return !page->EventActive; });
    EXPECT_FALSE(page->SelectInvenPiece);
    // Both scrolls are used up and the doomed piece is gone, so lucky is all that is left to list.
    EXPECT_EQ(listed(), Keys{lucky});
}

TEST_F(SingleEnchant, TheGameCanBeLeftMeanwhile) {
    const ItemKey sword = piece(fortune, 4), scrolls = stack(scroll, 1);
    stack(gold, 1000);
    loadScene();
    const auto page = openAt<EquipmentEnchant_Single>(Tab::Normal);
    pick({sword, scrolls});
    tap(page->UpgradeButton);
    // The test ends with the question still unanswered and EventActive set, so the teardown runs
    // in the middle of a step.
    EXPECT_TRUE(page->EventActive);
}

TEST_F(SingleEnchant, AnAnswerMeansWhatWasAskedAbout) {
    const ItemKey risked = piece(fortune, 4), other = piece(hairline), scrolls = stack(scroll, 1);
    stack(gold, 1000);
    const auto page = openAt<EquipmentEnchant_Single>(Tab::Normal);
    pick({risked, scrolls});
    tap(page->UpgradeButton);
    // Another piece is offered while the question is open. The confirmation must still count for
    // the piece it was asked about, so risked goes from 4 to 5 and other survives.
    panel->Opened({.chosen = other});
    confirm();
    seeResult();
    EXPECT_EQ(levelOf(risked), 5u);
    EXPECT_TRUE(isThere(other));
}

TEST_F(SingleEnchant, ACursedScrollTakesALevelAndAsksNothing) {
    const ItemKey sword = piece(knightSword, 5), plain = piece(knightSword), curse = stack(cursed, 2);
    stack(gold, 1000);
    const auto page = openAt<EquipmentEnchant_Single>(Tab::Normal);
    list(Item);
    pick({curse});
    // A piece at level 0 has no level to lose, so the curse leaves just the sword at 5 in the
    // list.
    EXPECT_EQ(listed(), Keys{sword});
    pick({sword});
    tap(page->UpgradeButton);
    EXPECT_EQ(question(), "");
    until([&] { return !page->EventActive; });
    EXPECT_EQ(levelOf(sword), 4u);
    EXPECT_EQ(levelOf(plain), 0u);
}

// Nobody gets stuck, whatever comes in between.
TEST_F(SingleEnchant, AStepEndsHoweverItIsCutShort) {
    const ItemKey sword = piece(knightSword);
    stack(gold, 10'000), stack(scroll, 10);
    // Each case prepares the step with before, ahead of the tap, and cuts in with during, right
    // after it. All four share one sword and a stock of ten scrolls, so a round that does use one
    // leaves enough for the next.
    const struct {
        const char* name;
        std::function<void()> before, during;
    } cases[] = {{"refused", [&] { refuse<ReqEquipEnchant>(); }, [] {}},
                 {"connection lost", [&] { delay<ReqEquipEnchant>(1); }, [&] { cutConnection(); }},
                 {"hidden by another screen", [] {}, [&] { panel->Hide(); }},
                 {"closed by another screen", [] {}, [&] { panel->Close(); }}};
    for (const auto& test : cases) {
        SCOPED_TRACE(test.name);
        const auto page = openAt<EquipmentEnchant_Single>(Tab::Normal);
        panel->Opened({.chosen = sword});
        pick({ItemKey::ofStack(scroll)});
        test.before();
        tap(page->UpgradeButton);
        test.during();
        pass(1);
        EXPECT_FALSE(page->EventActive);
        // The waiting sign may remain only while a reconnect is being tried.
        EXPECT_EQ(UIMgr::IsShowIndicator(), UILogic::IsReconnectTrying());
        // The panel may already be gone, as in the last case. The two frames let the closing
        // finish before the next round opens it again.
        if (panel) panel->Close();
        frames(2);
    }
}

TEST_F(SingleEnchant, OthersHearOfAPieceAfterItsResult) {
    const ItemKey sword = piece(knightSword);
    stack(gold, 1000), stack(scroll, 1);
    const auto page = openAt<EquipmentEnchant_Single>(Tab::Normal);
    pick({sword, ItemKey::ofStack(scroll)});
    listen();
    tap(page->UpgradeButton);
    until([&] { return levelOf(sword) == 1; });
    // The level is already in the bag, but others must hear of it only when the step has ended.
    EXPECT_EQ(told, Keys());
    until([&] { return !page->EventActive; });
    EXPECT_EQ(told, Keys{sword});
}

TEST_F(SingleEnchant, OthersHearOfAPieceWhoseResultCameTooLate) {
    const ItemKey sword = piece(knightSword);
    stack(gold, 1000), stack(scroll, 1);
    const auto page = openAt<EquipmentEnchant_Single>(Tab::Normal);
    pick({sword, ItemKey::ofStack(scroll)});
    // The answer takes a second and the panel closes before it, so the news has to go out without
    // the page. Listening starts after the closing, so what is told comes from the late answer.
    delay<ReqEquipEnchant>(1);
    tap(page->UpgradeButton);
    panel->Close();
    frames(2);
    listen();
    pass(1);
    EXPECT_EQ(levelOf(sword), 1u);
    EXPECT_EQ(told, Keys{sword});
}

TEST_F(SingleEnchant, EffectsPlayEachTime) {
    const auto page = openAt<EquipmentEnchant_Single>(Tab::Normal);
    for (int step = 0; step < 2; ++step) {
        page->Pair->PlayOutcome(true);
        pass(0.2f);
        EXPECT_GT(page->Pair->StartSuccessEffect->get<Widget>()->alpha(), 0.5f);
        pass(1);
        page->Pair->StopEffects();
    }
}

TEST_F(SingleEnchant, TellsOfAJewelThatFailed) {
    // BagTest:: is needed, since the new variable is already in scope in its own initialiser and
    // would hide the jewel's id.
    const auto ruby = EnchantLevel::ofJewel(BagTest::ruby, 4);
    logIn();
    const auto result = open<EquipmentEnchantResult_Single>({{ruby, false, 4}, says("closed")});
    tap(result->ClickButton);
    pass(2);
    EXPECT_TRUE(shows(result, "It stayed as it was.") && shows(result, "+2"));
    EXPECT_TRUE(result->Parts[size_t(EnchantPart::Item)]->activeSelf());
    result->Close();
    // The word stands here once, so the caller was told exactly once.
    EXPECT_EQ(called, "closed ");
}

// A touched one that came back would neither play nor close.
TEST_F(SingleEnchant, AHiddenResultDoesNotComeBack) {
    logIn();
    const auto result =
        open<EquipmentEnchantResult_Single>({{EnchantLevel::ofPiece(fortune, 4), false, 5}, says("closed")});
    tap(result->ClickButton);
    result->Hide();
    frames(2);
    EXPECT_FALSE(result);
    EXPECT_EQ(called, "closed ");
}

TEST_F(SingleEnchant, OutcomesByTheLevelsGained) {
    const auto sword = EnchantLevel::ofPiece(fortune, 4), relic = EnchantLevel::ofPiece(902490003, 3);
    // An outcome holds the level before, whether the piece was lost, and the level after. Going
    // from 4 to 8 counts as 3 gained, so the gain stops at 3. Staying at 4 or losing the piece is
    // a failure, but dropping from 4 to 3 is not. For the relic even 3 levels are not notable.
    const struct {
        EnchantOutcome outcome;
        uint32_t gained;
        bool hasFailed, isNotable;
    } cases[] = {{{sword, false, 5}, 1, false, true}, {{sword, false, 8}, 3, false, true},
                 {{sword, false, 4}, 0, true, true},  {{sword, true, 0}, 0, true, true},
                 {{sword, false, 3}, 0, false, true}, {{relic, false, 6}, 3, false, false}};
    for (const auto& test : cases) {
        EXPECT_EQ(test.outcome.gained(), test.gained);
        EXPECT_EQ(test.outcome.hasFailed(), test.hasFailed);
        EXPECT_EQ(test.outcome.isNotable(), test.isNotable);
    }
}

TEST_F(SingleEnchant, ComparesStatsBeforeAndAfter) {
    const auto stats = compareStats(EnchantLevel::ofPiece(duskreaver, 1), 2);
    EXPECT_EQ(stats.lines, 4);
    // The base range is 15-25 at both levels and the bonus rises from +1 to +2, yet the text after
    // puts a colour around the range too.
    EXPECT_TRUE(stats.before.starts_with("15-25[8ee000](+1)[-]\n")) << stats.before;
    EXPECT_TRUE(stats.after.starts_with("[FF9F16]15-25[-][8ee000](+2)[-]\n")) << stats.after;
    EXPECT_TRUE(stats.after.ends_with("[FF9F16]5,000[-]")) << stats.after;
    EXPECT_EQ(compareStats(EnchantLevel::ofPiece(1, 1), 2).lines, 0);
}

}  // namespace
}  // namespace halvard
