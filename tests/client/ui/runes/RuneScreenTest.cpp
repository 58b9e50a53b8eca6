/*
 * Drives the rune screen through wearing, filtering, enchanting and mixing, with the practice
 * server answering. Runes and materials are handed out first, then openRunes() enters and slides
 * the screen in on a tab, and the tests tap runes by key in the shared list. Enchanting and mixing
 * take time, so much of this is about what happens in between: a run that is stopped, a rune that
 * is changed, a tab that is left or a connection that is cut.
 */
#include "client/game/rules/runes/RunePreview.h"
#include "client/game/store/Gain.h"
#include "client/net/protocol/presets.h"
#include "client/net/protocol/runes.h"
#include "client/services/Waiting.h"
#include "client/ui/runes/AutoRuneEnchantPanel.h"
#include "client/ui/runes/RuneEnchantPopupPanel.h"
#include "client/ui/runes/RuneEnchantPopup_Enchant.h"
#include "client/ui/runes/RuneEnchantPopup_Mix.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/world/effects/EffectMgr.h"
#include "engine/ui/Scroll.h"
#include "practice/server/features/BonusHours.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {
namespace {

struct RuneScreen : BagTest {
    using Tab = RuneEnchantPopupPanel::eRuneEnchantType;
    static constexpr uint32_t thirdRune = 902100043, runeDust = 102060012, finished = 12;

    RuneScreen() { gallery::mountBundles(EffectMgr::EFFECT_ASSETBUNDLE_NAME); }

    Ref<RuneEnchantPopupPanel> screen;

    // Sets the level on the server's own record. The tests do this before openRunes(), so the
    // screen finds the rune at that level from the start.
    ItemKey runeAt(uint32_t tid, uint32_t level) {
        const auto made = practice::gainRune(me, tid);
        made->EnchantGrade = level;
        return ItemKey::of(made);
    }
    void openRunes(Tab tab = Tab::Enchant) {
        enter();
        screen = slideIn<RuneEnchantPopupPanel>();
        screen->OnClickButtonRuneTab(tab);
        frames(2);
    }
    void tapRune(const ItemKey& rune) { tapSlot(screen->Slots, rune); }
    // Looks the rune up anew at every call, so it shows the present state even after an update has
    // replaced the record.
    static Rec<RuneInfo> record(const ItemKey& key) { return recordIn<RuneInfo>(key.find()); }
    static uint32_t levelOf(const ItemKey& key) { return record(key)->EnchantGrade; }
};

TEST_F(RuneScreen, WearsARuneAtTheSecondTap) {
    const ItemKey first = rune(furyRune), other = rune(secondRune);
    openRunes();
    EXPECT_EQ(keysIn(screen->Slots), (Keys{first, other}));
    // The first tap selects the rune and the second puts it on. It stays selected, so one more tap
    // is enough to take it off.
    tapRune(first);
    tapRune(first);
    until([&] { return LowMainObject(first.find()).EquipCheck(); });
    EXPECT_TRUE(shows(screen, "Unequip"));
    tapRune(first);
    until([&] { return !LowMainObject(first.find()).EquipCheck(); });
    tap(screen->PieceTabs->GetButtonArr()[2]);
    EXPECT_EQ(keysIn(screen->Slots), Keys{other});
}

TEST_F(RuneScreen, AnotherFilterShowsFromTheStart) {
    const ItemKey first = rune(furyRune), other = rune(secondRune);
    openRunes();
    // Scrolled to the end, the list no longer has a slot for the first rune. Without a return to
    // the top, the shorter filtered list could come up empty.
    screen->Slots->ScrollPanel->setDragAmount(0, 1);
    frames(30);
    EXPECT_FALSE(screen->Slots->slotOf(first));
    tap(screen->PieceTabs->GetButtonArr()[2]);
    EXPECT_EQ(keysIn(screen->Slots), Keys{other});
}

TEST_F(RuneScreen, TellsWhatTheNextLevelBrings) {
    // The same option serves as main and sub option, so one rune shows both kinds of preview.
    const auto rune = makeRec<RuneInfo>();
    rune->Tid = secondRune, rune->MainOptionId = 21001;
    rune->SubOptionId_1 = 21001, rune->SubOptionValue_1 = 2;
    const struct {
        uint32_t level;
        const char *main, *next, *title, *sub;
    } cases[] = {{0, "20", "[37A624]10 ▲[-]", "", "[808080]( - )[-]"},
                 {2, "40", "[37A624]15 ▲[-]", "Next: a stronger option", "[37A624]1~3 ▲ [-]"},
                 {5, "70", "[37A624]10 ▲[-]", "Next: a new option", "2"},
                 {12, "180", "", "", ""}};
    // At +2, for example, the main option is worth 40 and the next level adds 15, while the sub
    // option may gain 1 to 3. At +12 there is no next level, so the texts about it are empty.
    for (const auto& test : cases) {
        SCOPED_TRACE(test.level);
        rune->EnchantGrade = test.level;
        const RunePreview preview = previewOf(*rune);
        ASSERT_TRUE(preview.main.size() == 1 && preview.sub.size() == 1);
        EXPECT_EQ(preview.main[0].value, test.main);
        EXPECT_EQ(preview.main[0].next, test.next);
        EXPECT_EQ(preview.subTitle, test.title);
        EXPECT_EQ(preview.sub[0].value, "2");
        EXPECT_EQ(preview.sub[0].next, test.sub);
    }
}

TEST_F(RuneScreen, WhatThePlayerHasFollowsWhatComes) {
    const ItemKey chosen = rune(furyRune);
    stack(gold, 1);
    openRunes();
    tapRune(chosen);
    const auto held = findOne<RuneEnchantPopup_Enchant>()->MyCostInfo;
    EXPECT_EQ(held->GetItemCount(), 1u);
    // The page is already open, so the count has to go from 1 to 5 without the rune being chosen
    // again.
    give(gold, 4);
    EXPECT_EQ(held->GetItemCount(), 5u);
}

TEST_F(RuneScreen, EnchantsStepByStep) {
    const ItemKey first = rune(furyRune);
    stack(runeDust, 500), stack(gold, 100'000);
    openRunes();
    const auto page = findOne<RuneEnchantPopup_Enchant>();
    tap(page->EnchantButton);
    EXPECT_EQ(refusal(), "Choose a rune first.");
    tapRune(first);
    EXPECT_TRUE(shows(page, "+0  >  +1") && shows(page, "20") && shows(page, "[37A624]10 ▲[-]"));
    tap(page->EnchantButton);
    EXPECT_TRUE(page->isBusy());
    // While the page is busy, the list must not swap the rune under it.
    tapRune(first);
    EXPECT_EQ(refusal(), "Wait until the enchanting is done.");
    until([&] { return !page->isBusy(); });
    // One try costs two dust, from 500 down to 498.
    EXPECT_EQ(me.count(runeDust), 498u);

    tap(page->AutoEnchantButton);
    const auto levels = findOne<AutoRuneEnchantPanel>();
    tap(levels->StartButton);
    EXPECT_EQ(refusal(), "Choose a level first.");
    // The first button stands for level 4, and the run repeats single tries until the rune gets
    // there.
    tap(levels->Levels->GetButtonArr()[0]);
    tap(levels->StartButton);
    EXPECT_FALSE(levels);
    until([&] { return !page->isBusy(); });
    EXPECT_EQ(levelOf(first), 4u);
    EXPECT_TRUE(page->AutoEnchantButton->activeSelf());
}

TEST_F(RuneScreen, CostsLessInBonusHours) {
    const ItemKey first = rune(furyRune);
    stack(runeDust, 500), stack(gold, 100'000);
    openRunes();
    tapRune(first);
    // The hours begin with the rune already chosen, so the price on the open page has to drop by
    // itself, from two dust to one.
    practice::startBonusHours(server);
    frames(3);
    const auto page = findOne<RuneEnchantPopup_Enchant>();
    EXPECT_EQ(page->CostInfo1->GetItemCount(), 1u);
    tap(page->EnchantButton);
    until([&] { return !page->isBusy(); });
    EXPECT_EQ(me.count(runeDust), 499u);
}

// However a run ends, the next one gets its own answer.
TEST_F(RuneScreen, ARunEndsHoweverItIsCutShort) {
    const ItemKey first = rune(furyRune), other = rune(secondRune);
    stack(runeDust, 500), stack(gold, 100'000);
    openRunes();
    const auto page = findOne<RuneEnchantPopup_Enchant>();
    const struct {
        const char* name;
        std::function<void()> during;
    } cases[] = {{"stopped", [&] { tap(page->StopAutoEnchantButton); }},
                 {"another tab", [&] { screen->OnClickButtonRuneTab(Tab::Mix); }},
                 {"another rune is handed over", [&] { screen->SetRuneData(other.number); }}};
    for (const auto& test : cases) {
        SCOPED_TRACE(test.name);
        // The round before ended on the other rune, and perhaps on another tab. Handing the rune
        // over puts both right.
        screen->SetRuneData(first.number);
        frames(2);
        tap(page->AutoEnchantButton);
        const auto levels = findOne<AutoRuneEnchantPanel>();
        tap(levels->Levels->GetButtonArr()[2]);
        // With a second's delay the answer is still on its way when the run is cut short.
        delay<ReqRuneEnchant>(1);
        tap(levels->StartButton);
        test.during();
        EXPECT_FALSE(page->isBusy());
        // The tap on the next rune is accepted, but its request waits for the answer to the old
        // one. Were it sent at once, the late answer could be taken for that of the new rune.
        const size_t asked = sent.size();
        screen->SetRuneData(other.number);
        frames(2);
        tap(page->EnchantButton);
        EXPECT_EQ(sent.size(), asked) << "while the first request is under way";
        until([&] { return !page->isBusy(); });
        // The last request is for the rune chosen afterwards, so the tap that had to wait was not
        // lost.
        EXPECT_EQ(lastSent<ReqRuneEnchant>()->Gsn, other.number);
        EXPECT_FALSE(UIMgr::IsShowIndicator());
    }
    // This time the connection goes before the answer. The page has to give up its wait, because
    // nothing will come to end it.
    delay<ReqRuneEnchant>(1);
    tap(page->EnchantButton);
    cutConnection();
    pass(1);
    EXPECT_FALSE(page->isBusy());
    EXPECT_TRUE(UIMgr::IsShowIndicator()) << "it is that of the reconnect";
}

TEST_F(RuneScreen, MixesTwoFinishedRunes) {
    // The list for mixing takes finished runes, so the one at +3 is missing. The ward is finished
    // and listed, but a tap on it is turned down.
    const ItemKey main = runeAt(secondRune, finished), sub = runeAt(thirdRune, finished),
                  ward = runeAt(wardRune, finished), young = runeAt(thirdRune, 3);
    openRunes(Tab::Mix);
    const auto page = findOne<RuneEnchantPopup_Mix>();
    EXPECT_EQ(keysIn(screen->Slots), (Keys{main, sub, ward}));
    EXPECT_FALSE(screen->Slots->slotOf(young));
    tapRune(ward);
    EXPECT_EQ(refusal(), "This rune can't be fused.");
    tapRune(main);
    tap(page->UpgradeButton);
    EXPECT_EQ(refusal(), "Choose two runes first.");
    tapRune(sub);
    tap(page->UpgradeButton);
    tapRune(ward);  // too late
    until([&] { return page->MixResultGroup->activeSelf(); });
    EXPECT_EQ(lastSent<ReqRuneMix>()->SubGsn, sub.number);
    EXPECT_EQ(record(sub)->StateType, uint32_t(PieceState::RuneMixed));
    // The mix may or may not bring a new rune, and the test accepts both. The second rune is used
    // up either way; the main one is used up when a new rune comes and stays as it was otherwise.
    const bool isNew = shows(page, "A new rune!");
    EXPECT_EQ(record(main)->StateType == 0, !isNew);
    tap(page->ResultConfirmButton);
    frames(2);
    // Confirming the result clears both places, so the next mix needs a new choice.
    tap(page->UpgradeButton);
    EXPECT_EQ(refusal(), "Choose two runes first.");
}

TEST_F(RuneScreen, LeavingTheTabCancelsAMix) {
    const ItemKey main = runeAt(secondRune, finished), sub = runeAt(thirdRune, finished);
    openRunes(Tab::Mix);
    const auto page = findOne<RuneEnchantPopup_Mix>();
    const auto mix = [&] {
        tapRune(main);
        tapRune(sub);
        tap(page->UpgradeButton);
    };
    // The request does not go out with the tap but some time later. Leaving the tab in that time
    // calls it off, and two seconds are enough to show that it doesn't come after all.
    mix();
    screen->OnClickButtonRuneTab(Tab::Enchant);
    pass(2);
    EXPECT_FALSE(lastSent<ReqRuneMix>());
    screen->OnClickButtonRuneTab(Tab::Mix);
    frames(2);
    mix();
    // The lock comes after the tap but before the request. The runes are checked once more at that
    // point, so the mix ends with a message and nothing is sent.
    record(sub)->LockType = 1;
    pass(1);
    EXPECT_EQ(refusal(), "It's locked or part of a preset.");
    EXPECT_FALSE(lastSent<ReqRuneMix>());
}

}  // namespace
}  // namespace halvard
