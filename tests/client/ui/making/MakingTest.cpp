/*
 * Plays crafting through its screen, from the choice of a recipe to the requests sent and the
 * goods received. A test gives the character materials and gold, opens a recipe, presses the
 * button and confirms the question. The client then withdraws what is missing from the storage,
 * runs a gauge and sends the making request only after it, so a run can still be stopped for free
 * until then. Material labels, the last request of a type and the character's item counts show the
 * outcome. The weekly limit and the result screen are also tested by themselves, without a run.
 */
#include "client/data/ItemLookups.h"
#include "client/data/tables/MakeItemLowData.h"
#include "client/game/rules/time/ResetTimes.h"
#include "client/game/store/MakingStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/making.h"
#include "client/net/protocol/storage.h"
#include "client/services/Waiting.h"
#include "client/ui/hud/frame/HudButtons.h"
#include "client/ui/iteminfo/ItemShortcuts.h"
#include "client/ui/making/MakingGauge.h"
#include "client/ui/making/MakingItemChangePanel.h"
#include "client/ui/making/MakingItemPanel.h"
#include "client/ui/making/MakingItemResultPanel.h"
#include "client/ui/making/MakingRows.h"
#include "client/ui/storage/StorageRules.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {
namespace {

struct Making : BagTest {
    static constexpr uint32_t moonwort = 903850003, ingot = 903850001, leather = 903850002,
                              splinters = 903600021, claymore = knightSword;
    // Recipes
    static constexpr uint32_t healingPotion = 38501, weaponScroll = 38511, ironIngot = 38521,
                              emberfang = 38533, helmet = 38537, oldGauntlets = 38540, secondRune = 38551,
                              guildSeal = 38555;

    // Turns false once the screen is gone, so the tests use it both to reach the labels and to see
    // whether the screen has closed.
    Ref<MakingItemPanel> panel;

    // Logs in first, so a second call starts over with a new login and counts what was given in
    // between. Tests that need materials in the storage log in themselves, deposit, and open the
    // panel afterwards.
    void openAt(uint32_t recipe) {
        logIn();
        me.tellWeight();
        panel = open<MakingItemPanel>({recipe});
        frames(2);
    }
    // Moves part of a stack into the storage and needs a login beforehand. The frames leave time
    // for the answer, so that a screen opened next counts the goods where they now lie.
    void store(const ItemKey& item, uint64_t count) {
        ItemChoice choice;
        choice.add(item.find(), count);
        deposit(choice, {});
        frames(5);
    }
    // Returns right after the confirmation, while the withdrawal and the gauge are still ahead. A
    // test has to wait for the gauge or call results() before it looks at the goods.
    void make() {
        tap(panel->MakingButton);
        confirm();
    }
    // Waits for the result screen and clicks until it is gone, because a click may only skip the
    // rest of the attempts and leave the screen open.
    Ref<MakingItemResultPanel> results() {
        until([] { return bool(findOne<MakingItemResultPanel>()); });
        const auto screen = findOne<MakingItemResultPanel>();
        until([&] {
            screen->OnClickButton();
            return !screen;
        });
        return screen;
    }
    // Reads "owned/needed". The first number includes the storage and the second grows with the
    // number to make: 4 ores in the bag and 16 stored, for seven potions at 2 each, read "20/14".
    std::string needOf(size_t material) const {
        return panel->MakingItemMaterialItemList[material]->NeedCntLabel->text();
    }
    // Leaves the question open when there is one, so the caller has to confirm or cancel it before
    // the next step.
    bool asksToMake() {
        tap(panel->MakingButton);
        return !question().empty();
    }
};

TEST_F(Making, AWeeksLimitLastsUntilMonday) {
    constexpr uint32_t scrollOfTheWeek = 38512;
    // A Wednesday. The running week began on Monday, 4 March, at an hour between the two dates
    // below: a count from 06:00 belongs to it and stays, one from 04:00 is from the week before
    // and starts again.
    NetData::instance()->SetServerTime(DateTime(2030, 3, 6, 12));
    EXPECT_FALSE(UILogic::isInitMakingItemCount(scrollOfTheWeek, "2030-03-04 06:00:00"));
    EXPECT_TRUE(UILogic::isInitMakingItemCount(scrollOfTheWeek, "2030-03-04 04:00:00"));
}

TEST_F(Making, OpensFromTheMenuAndFromAnItem) {
    logIn();
    pressHudButton(eHudButton::MakingItemButton);
    frames(2);
    panel = findOne<MakingItemPanel>();
    ASSERT_TRUE(panel);
    // The screen is already open here, and the same reference is read afterwards, so the link has
    // to change the recipe in place.
    ItemLabelInfo source;
    source.MakeItemTid = secondRune;
    UIItemInfoHelper::openSource(source);
    frames(2);
    EXPECT_NE(panel->NameLabel->text().find("Second rune of fury"), std::string::npos);

    const auto other = findAll<MakingRecipeItem>().back();
    tap(other->ItemIcon->object());
    EXPECT_EQ(panel->NameLabel->text(), other->NameLabel->text());
}

TEST_F(Making, BrewsSevenPotionsWithOreFromTheStorage) {
    stack(gold, 10'000), stack(moonwort, 7);
    const ItemKey ores = stack(ore, 20);
    logIn();
    // Keeps 4 of the 20 ores in the bag, so the run cannot do without a withdrawal.
    store(ores, 16);
    panel = open<MakingItemPanel>({healingPotion});
    // The moonwort sets the limit: 7 at one a potion, while 20 ores at two a potion would do for
    // ten.
    tap(panel->AddButton_Max);
    EXPECT_EQ(panel->CntLabel->text(), "7");
    EXPECT_EQ(needOf(0), "20/14");
    make();
    until([&] { return panel->GaugeGroup->running(); });
    // Only the difference is fetched: 14 needed less the 4 in the bag. The making request must
    // still be unsent, as the gauge has only just begun.
    EXPECT_EQ(lastSent<ReqGetStorage>()->listGetStorageInfo.at(0)->Cnt, 10u);
    EXPECT_FALSE(lastSent<ReqMakingItem>());
    results();
    EXPECT_EQ(lastSent<ReqMakingItem>()->CreateCnt, 7u);
    EXPECT_EQ(me.count(ore) + me.count(moonwort), 0u);
    // An attempt yields a potion of one kind or the other, or 2 splinters when it fails. Half the
    // splinters is therefore the number of failures, and the sum is 7 whatever the luck.
    EXPECT_EQ(me.count(potion) + me.count(manaPotion) + me.count(splinters) / 2, 7u);
    EXPECT_FALSE(panel->IsPlayMaking());
    EXPECT_EQ(panel->CntLabel->text(), "1");
}

TEST_F(Making, AStoppedRunUsesUpNothing) {
    stack(gold, 1000), stack(ore, 40);
    openAt(ironIngot);
    make();
    until([&] { return panel->GaugeGroup->running(); });
    // Going back is refused while the gauge runs; the cancel button is the way to stop.
    EXPECT_EQ(panel->Prev(), PrevReturnType::Not);
    tap(panel->GaugeGroup->GaugeCancelButton);
    EXPECT_EQ(refusal(), "Crafting stopped. Nothing was used up.");
    EXPECT_FALSE(panel->GaugeGroup->running());
    make();
    until([&] { return panel->GaugeGroup->running(); });
    // Closing the screen directly has to end the run as well. The pause gives a gauge that went on
    // without its screen the time to send its request.
    panel->Close();
    pass(5);
    EXPECT_FALSE(lastSent<ReqMakingItem>());
}

TEST_F(Making, AConfirmationBelowWhichTheScreenHasClosedMakesNothing) {
    stack(gold, 1000), stack(ore, 4);
    openAt(ironIngot);
    EXPECT_TRUE(asksToMake());
    // Closes the screen while its question is still waiting, so the confirmation below answers for
    // a screen that is gone.
    UIMgr::Prev();
    EXPECT_FALSE(panel);
    confirm();
    pass(5);
    EXPECT_FALSE(lastSent<ReqMakingItem>());
}

TEST_F(Making, NothingElseHappensWhileTheStorageAnswers) {
    stack(gold, 1000);
    const ItemKey ores = stack(ore, 8);
    logIn();
    store(ores, 8);
    panel = open<MakingItemPanel>({ironIngot});
    // Holds back the storage's answer, so that the clicks below fall between the confirmation and
    // the gauge.
    delay<ReqGetStorage>(3);
    make();
    frames(2);
    EXPECT_TRUE(panel->IsPlayMaking());
    raiseClick(panel->MakingButton);  // although the indicator covers them
    raiseClick(panel->AddButton);
    frames(6);
    // A second question could start another run, and a higher count would no longer match the
    // materials being withdrawn.
    EXPECT_EQ(question(), "");
    EXPECT_EQ(panel->CntLabel->text(), "1");
    results();
    EXPECT_EQ(me.count(ingot), 1u);

    // The next run needs stored ore again. With the withdrawal refused it must end by itself, free
    // the screen and leave the single ingot from before.
    refuse<ReqGetStorage>();
    make();
    until([&] { return !panel->IsPlayMaking(); });
    EXPECT_EQ(me.count(ingot), 1u);
}

TEST_F(Making, TheFeeOfTheStorageLeavesEnoughForThePrice) {
    const uint64_t price = 10;
    stack(gold, price);
    const ItemKey ores = stack(ore, 4);
    logIn();
    store(ores, 4);
    panel = open<MakingItemPanel>({ironIngot});
    // Makes sure that the deposit cost nothing. Otherwise the refusal below could come from gold
    // already short of the price, not from the fee for the withdrawal.
    ASSERT_EQ(me.count(gold), price);
    make();
    EXPECT_EQ(refusal(), "You can't afford the fee.");
    // The fee and the price are weighed together before anything is sent; a withdrawal paid first
    // would leave too little for the crafting.
    EXPECT_FALSE(lastSent<ReqGetStorage>());
}

TEST_F(Making, MaterialsThatAskForTheSameShareWhatIsOwned) {
    stack(gold, 100'000);
    const ItemKey first = piece(claymore);
    openAt(emberfang);
    // The recipe asks for the same sword in two places. The first place takes the only one, so the
    // second finds none left, and no question comes up.
    EXPECT_EQ(needOf(0) + " " + needOf(1), "1/1 0/1");
    EXPECT_FALSE(asksToMake());

    const ItemKey second = piece(claymore);
    openAt(emberfang);
    // With two swords the first place sees both and the second sees the one that remains.
    EXPECT_EQ(needOf(0) + " " + needOf(1), "2/1 1/1");
    make();
    results();
    const auto request = lastSent<ReqMakingItem>();
    // A set drops duplicates, so naming the same sword for both places would leave one number here
    // and fail the comparison.
    std::set<uint64_t> used;
    for (const auto& chosen : request->listEquipSelectGsn) used.insert(*chosen->Gsn);
    EXPECT_EQ(used, (std::set{first.number, second.number}));
}

TEST_F(Making, TakesASubstituteAndLeadsToTheRecipeOfAMaterial) {
    stack(gold, 1000), stack(splinters, 5), stack(leather, 1), stack(ore, 6);
    openAt(weaponScroll);
    // No ingot is owned, so the first material falls back to 5 splinters, which are at hand.
    EXPECT_EQ(needOf(0), "5/5");
    const auto choose = [&](size_t row) {
        tap(panel->MakingItemMaterialItemList[0]->ChangeButton);
        const auto rows = findAll<MakingItemChangeItem>();
        EXPECT_EQ(rows.size(), 3u);
        return rows.at(row);
    };
    // The first row offers no change, while the third leads to the ore, of which the recipe takes
    // 6.
    EXPECT_FALSE(choose(0)->ChangeButton->activeSelf());
    tap(findOne<MakingItemChangePanel>()->CloseButton);
    tap(choose(2)->ChangeButton);
    EXPECT_EQ(needOf(0), "6/6");
    make();
    results();
    // The ore paid for this run: the five splinters are untouched, and the attempt added one thing
    // to them.
    EXPECT_EQ(me.count(splinters) + me.count(scroll), 5u + 1);
    EXPECT_EQ(me.count(ore), 0u);

    // A row can also lead to the recipe that makes its material, here the ingot, and the same
    // screen then shows that recipe.
    tap(choose(1)->LinkButton);
    EXPECT_NE(panel->NameLabel->text().find("Iron ingot"), std::string::npos);
}

TEST_F(Making, AChosenSubstituteStaysWhileItSuffices) {
    stack(gold, 1000), stack(splinters, 10), stack(leather, 5), stack(ore, 19);
    openAt(weaponScroll);
    tap(panel->MakingItemMaterialItemList[0]->ChangeButton);
    tap(findAll<MakingItemChangeItem>().at(2)->ChangeButton);
    // Every run takes 6 ores, so the stock falls from 19 to 13, 7 and 1. One ore no longer
    // suffices, and only then does the choice move on to the splinters, which pay for the fourth
    // run.
    for (const char* left : {"19/6", "13/6", "7/6", "10/5"}) {
        EXPECT_EQ(needOf(0), left);
        make();
        results();
    }
    EXPECT_EQ(me.count(ore), 1u);
    EXPECT_EQ(me.count(splinters), 5u);
}

TEST_F(Making, ASubstituteThatNobodyChoseMakesRoomForTheOriginal) {
    stack(gold, 1000), stack(splinters, 10), stack(leather, 2);
    openAt(weaponScroll);
    EXPECT_EQ(needOf(0), "10/5");
    make();
    // The ingot arrives during the run. Five splinters are left afterwards and would do for
    // another, but they were picked automatically, so the original material takes its place again.
    me.give(ingot, 1);
    results();
    EXPECT_EQ(needOf(0), "1/1");
}

TEST_F(Making, MaterialsWithTheSameSubstitutesAreChosenAfreshWhenOneRunsOut) {
    // Material 1 names no item of its own, only group 2 as its substitutes: splinters, ore or
    // moonwort, one of any.
    const TestRows materials(MakeItemLowData::MakeItemMaterialInfoList, R"([
        {"TID_ui": 1, "MaterialGroup_ui": 1, "MaterialType_ui": 2, "NeedCount_ui": 1, "SubstitutionMaterial_ui": 2},
        {"TID_ui": 2, "MaterialGroup_ui": 2, "MaterialType_ui": 2, "NeedCount_ui": 1, "MaterialItemID_ui": 903600021},
        {"TID_ui": 3, "MaterialGroup_ui": 2, "MaterialType_ui": 2, "NeedCount_ui": 1, "MaterialItemID_ui": 902100061},
        {"TID_ui": 4, "MaterialGroup_ui": 2, "MaterialType_ui": 2, "NeedCount_ui": 1, "MaterialItemID_ui": 903850003}])");
    // The recipe lists material 1 twice, so both places draw on the same three stacks.
    const TestRows recipes(MakeItemLowData::MakeItemInfoInfoList, R"([
        {"TID_ui": 1, "MainCategory_ui": 1, "SubCategory_ui": 1, "ConditioMaterial_j": "[1, 1]",
         "MakeResultType_b": 2, "MakeResultItemID_ui": 901000001, "MakeResultCount_ui": 1,
         "SuccessRate_ui": 1000000, "MakeLimitPlayerType_ui": 1}])");
    stack(splinters, 1), stack(ore, 2), stack(moonwort, 5);
    openAt(1);
    make();
    results();
    // The run used the splinter and one of the two ores. The first place then moves on to the last
    // ore, and the second must not count that ore again, so it takes the moonwort with "5/1".
    EXPECT_EQ(needOf(0), "1/1");
    EXPECT_EQ(needOf(1), "5/1");
}

TEST_F(Making, ARuneOfAnyPresetIsKept) {
    stack(gold, 1000), stack(ore, 1);
    const ItemKey worn = rune(furyRune);
    rune(furyRune);
    openAt(secondRune);
    EXPECT_EQ(needOf(0), "2/2");
    // Puts one of the two runes into a preset. It is still owned, but the material count has to
    // leave it out, and setting the recipe again makes the screen count afresh.
    PresetStore::instance()->PresetMainInfoDic[2].RunePresetDic[1] = worn.number;
    panel->SetLateInit(secondRune);
    EXPECT_EQ(needOf(0), "1/2");
}

TEST_F(Making, AConfirmationTakesNoOtherMaterialThanWasShown) {
    stack(gold, 1000), stack(ingot, 1), stack(leather, 1), stack(splinters, 5);
    openAt(weaponScroll);
    tap(panel->MakingButton);
    // The ingot vanishes while the question is open. The five splinters could replace it, but the
    // player agreed to an ingot, so the confirmation starts nothing and the label reads "0/1".
    me.take(ingot, 1);
    frames(3);
    confirm();
    EXPECT_FALSE(panel->IsPlayMaking());
    EXPECT_EQ(needOf(0), "0/1");
}

TEST_F(Making, ClosedRecipesTellWhy) {
    stack(gold, 100'000), stack(ingot, 100), stack(leather, 100);
    // The materials and gold are plentiful, so that a refusal comes from the recipe's own
    // conditions. A note alone does not close a recipe: the scroll shows its limit and can still
    // be made.
    const struct {
        uint32_t recipe;
        std::string_view reason;
        bool isOpen;
    } cases[] = {{weaponScroll, "This character: 0 of 5", true},
                 {weaponScroll, "Resets daily", true},
                 {helmet, "Guild members only", false},
                 {oldGauntlets, "~ 2024.12.31 23:59", false},
                 {guildSeal, "Guild masters only", false}};
    openAt(0);
    for (const auto& test : cases) {
        panel->SetLateInit(test.recipe);
        EXPECT_TRUE(shows(panel, test.reason)) << test.reason;
        EXPECT_EQ(asksToMake(), test.isOpen) << test.reason;
        // An open recipe leaves its question on the screen, which would count as the answer to the
        // next case.
        if (test.isOpen) tap(findOne<UIPopupQuestion>()->CancelButton);
    }
    // Uses up the limit of five; with the sixth attempt no question may come up.
    for (int i = 0; i < 5; ++i) {
        panel->SetLateInit(weaponScroll);
        make();
        results();
    }
    EXPECT_EQ(MakingStore::instance()->GetMakeItemLimitItemCnt(weaponScroll), 5u);
    panel->SetLateInit(weaponScroll);
    EXPECT_TRUE(shows(panel, "This character: 5 of 5"));
    EXPECT_FALSE(asksToMake());
}

TEST_F(Making, ResultsShowAlthoughTheScreenWasClosed) {
    stack(gold, 1000), stack(ore, 4);
    openAt(ironIngot);
    // Keeps the answer away long enough for the screen to close after the request has gone out.
    // From then on the materials are spent, so the results have to show without the screen.
    delay<ReqMakingItem>(2);
    make();
    until([&] { return bool(lastSent<ReqMakingItem>()); });
    panel->Close();
    until([] { return bool(findOne<MakingItemResultPanel>()); });
    EXPECT_EQ(refusal(), "");
}

TEST_F(Making, ClosesWhenTheServerHasItOtherwise) {
    stack(gold, 1000), stack(ore, 4);
    openAt(ironIngot);
    // This refusal closes the screen instead of leaving it on a recipe the server sees
    // differently, and the crafting state must end with it, or the client would count as busy.
    refuse<ReqMakingItem>(NetError::ErrorCode_430);
    make();
    until([&] { return !panel; });
    EXPECT_FALSE(UILogic::IsPlayMakingItem());
    EXPECT_FALSE(findOne<MakingItemResultPanel>());
}

TEST_F(Making, FailuresLeaveSomething) {
    const auto recipe = LowDataMgr::GetMakeItemInfoInfo(healingPotion);
    Records<MakingItemResultInfo> attempts;
    for (int i = 0; i < 7; ++i) {
        const auto attempt = attempts.emplace_back(makeRec<MakingItemResultInfo>());
        // Three of seven attempts succeed and the first of them is a great success, which leaves
        // four failures.
        attempt->Success = i < 3;
        if (i == 0) attempt->GreateSuccess = true;
    }
    const auto screen = open<MakingItemResultPanel>({recipe, attempts});
    // The display cannot be left while attempts are still being shown. The first click skips to
    // the end, and the second one closes the screen.
    EXPECT_EQ(screen->Prev(), PrevReturnType::Not);
    pass(1.5f);
    screen->OnClickButton();  // skips the rest
    pass(1.5f);
    // The labels count one great success, two ordinary ones and four failures, so a great success
    // is not counted twice.
    EXPECT_EQ(
        screen->TotalLabels[0]->text() + screen->TotalLabels[1]->text() + screen->TotalLabels[2]->text(),
        "124");
    screen->OnClickButton();
    EXPECT_FALSE(screen);
    // Four failures at 2 splinters each give 8.
    EXPECT_EQ(refusal(), "Recovered from failures: Splinters x8");
}

}  // namespace
}  // namespace halvard
