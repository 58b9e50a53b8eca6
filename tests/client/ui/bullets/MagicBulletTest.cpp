/*
 * Checks the training of a magic bullet: feeding it, previewing levels, and trying to raise its
 * level once the gauge is full. train() and stack() prepare what the server has saved, and
 * openBullets() then enters the game and opens the panel, so the preparation has to come first.
 * One button feeds or tries for a level, depending on the gauge, and the tests tell the two apart
 * by the requests that were sent.
 */
#include "client/data/tables/MagicBulletLowData.h"
#include "client/game/rules/bullets/BulletSteps.h"
#include "client/game/store/BulletStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/bullets.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/presets.h"
#include "client/services/HUDPanel.h"
#include "client/ui/bullets/MagicBulletHelper.h"
#include "client/ui/bullets/MagicBulletResult.h"
#include "client/ui/bullets/MagicBulletUpgradeItem.h"
#include "client/ui/bullets/MagicBulletUpgradePanel.h"
#include "client/ui/hud/field/HUDPanel_Spell.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Sprite.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {
namespace {

struct MagicBullet : BagTest {
    static constexpr uint32_t fury = MagicBulletHelper::attackBullet;

    Ref<MagicBulletUpgradeItem> bullet;

    // Returns the record that the practice server itself holds, so a test can read the outcome of
    // an attempt from it or set it back.
    Rec<MagicBulletLevelInfo> train(uint32_t level, int32_t exp) {
        const auto training = makeRec<MagicBulletLevelInfo>();
        training->magic_bullet_group = fury;
        training->magic_bullet_level = level, training->magic_bullet_exp = exp;
        me.saved.listMagicBulletLevelInfo = {training};
        return training;
    }
    void openBullets() {
        enter();
        bullet = open<MagicBulletUpgradePanel>()->AtkStatus;
        frames(2);
    }
};

TEST_F(MagicBullet, IsFedUntilItsGaugeIsFull) {
    train(2, 50);
    stack(fury, 100), stack(gold, 400);
    openBullets();
    // The count is what is held against what is needed. An experience of 50 reads as 20%, so a
    // full gauge is 250, and the 20 pieces sent below make up the missing 200 at ten each.
    EXPECT_TRUE(shows(bullet, "Train") && shows(bullet, "100/20") && shows(bullet, "20%"));
    tap(bullet->LevelUpButton);
    EXPECT_EQ(lastSent<ReqMagicBulletAddExp>()->AddCnt, 20u);
    EXPECT_EQ(me.count(fury), 80u);
    EXPECT_TRUE(shows(bullet, "Try to level up") && shows(bullet, "100%"));
    pass(1);
    // With a full gauge the same button asks for a level. The gold is too little for that, and the
    // client must refuse by itself without sending a request.
    tap(bullet->LevelUpButton);
    EXPECT_EQ(refusal(), "You can't afford the fee.");
    EXPECT_FALSE(lastSent<ReqMagicBulletUpgrade>());
}

TEST_F(MagicBullet, PreviewsHigherLevels) {
    train(3, 0);
    stack(fury, 100), stack(gold, 100'000);
    openBullets();
    // Makes one text of the rows, each as name, present value and gain. Without a preview the gain
    // is empty, which leaves the space before the semicolon.
    const auto stats = [&] {
        std::string text;
        for (const auto& row : bullet->StatusGrid->GetItemList<MagicBulletStatusItem>())
            text += row->StatusNameLabel->text() + " " + row->StatusCurrentLabel->text() + " " +
                    row->StatusUpLabel->text() + ";";
        return text;
    };
    EXPECT_EQ(stats(), "Attack 8 ;Accuracy 6 ;Critical 1% ;");
    // Steps add up: two taps preview two levels above the present one, and the last column tells
    // the gain over the present value, not the new total.
    tap(bullet->MasteryStepUpButton);
    tap(bullet->MasteryStepUpButton);
    EXPECT_EQ(stats(), "Attack 8 4;Accuracy 6 3;Critical 1% 2%;");
    EXPECT_TRUE(bullet->CoverButton->activeSelf());
    tap(bullet->MasteryResetButton);
    EXPECT_FALSE(bullet->CoverButton->activeSelf());
    // Looking ahead costs nothing, so no feeding may have been sent.
    EXPECT_FALSE(lastSent<ReqMagicBulletAddExp>());
}

TEST_F(MagicBullet, ALoadedOneIsTakenOutBeforeItIsTrained) {
    train(1, 0);
    stack(fury, 100), stack(gold, 100'000);
    openBullets();
    const auto slot = HUDPanel::part<HUDPanel_Spell>();
    // The first round has the server refuse to unload the bullet, and then the feeding must not be
    // sent. The second round lets it through, and the feeding must follow.
    for (const bool isReleased : {false, true}) {
        slot->SetPresetSpell(fury);
        pass(0.5f);
        // A refusal holds for one request, so the second round needs nothing to undo it.
        if (!isReleased) refuse<ReqEquipManaBullet>();
        tap(bullet->LevelUpButton);
        EXPECT_EQ(question(), "This bullet is loaded.\nUnload it and train it?");
        confirm();
        pass(0.5f);
        EXPECT_EQ(bool(lastSent<ReqMagicBulletAddExp>()), isReleased);
    }
    EXPECT_EQ(PresetStore::instance()->current().ManaBullet, 0u);
}

TEST_F(MagicBullet, AnAttemptIsRevealedAtATouch) {
    const auto training = train(1, 100);
    stack(gold, 1'000'000);
    openBullets();
    // Success is left to chance, so attempts go on until both outcomes were seen. The limit of 40
    // keeps the loop from running forever if one of them never comes.
    std::set<bool> outcomes;
    for (int attempt = 0; attempt < 40 && outcomes.size() < 2; ++attempt) {
        training->magic_bullet_level = 1, training->magic_bullet_exp = 100;
        // The store gets a copy. If it shared the server's record, the new level would reach the
        // client without an answer.
        BulletStore::instance()->AddMagicBulletLevelInfo(makeRec<MagicBulletLevelInfo>(*training));
        const std::string levelBefore = bullet->LevelLabel->text();
        tap(bullet->LevelUpButton);
        const auto result = findOne<MagicBulletResult>();
        ASSERT_TRUE(result);
        // The server has decided by now, although the screen has yet to reveal it.
        const bool hasRisen = training->magic_bullet_level == 2;
        outcomes.insert(hasRisen);
        // A touch this soon must neither reveal the outcome nor close the result.
        result->Prev();
        EXPECT_TRUE(result) << "too early";
        pass(0.6f);
        EXPECT_EQ(result->LevelLabel->text(), "Lv.1");
        // This touch starts the reveal, and the level stays at the old one until then.
        result->Prev();
        pass(5);
        EXPECT_EQ(result->LevelLabel->text(), hasRisen ? "Lv.2" : "Lv.1");
        EXPECT_TRUE(shows(result, hasRisen ? "[3CA119](+2)[-]" : "30% lost"));
        // The gauge was full at 100. A failure takes 30% of it, so 0.7 is left.
        if (!hasRisen) EXPECT_NEAR(cast<MagicBulletResultFailed>(result)->GaugeSprite->fill(), 0.7f, 0.01f);
        EXPECT_EQ(bullet->LevelLabel->text(), levelBefore) << "behind the result";
        // Once all is revealed, a touch closes the result, and only then does the panel behind it
        // show the new level.
        result->Prev();
        frames(2);
        EXPECT_FALSE(result);
        EXPECT_EQ(bullet->LevelLabel->text(), hasRisen ? "2" : "1");
    }
    EXPECT_EQ(outcomes.size(), 2u);
}

TEST_F(MagicBullet, WithoutALevelItIsAtTheFirst) {
    // Level 0 is treated as level 1, where a full gauge is 100. With 40 there already, six pieces
    // of ten make up the rest.
    train(0, 40);
    openBullets();
    EXPECT_EQ(nextBulletStep(fury)->foodCount, 6u);
    EXPECT_TRUE(shows(bullet, "40%"));
}

TEST_F(MagicBullet, WithoutItsRowsNothingIsAskedFor) {
    train(1, 40);
    stack(fury, 100), stack(gold, 100'000);
    // A piece that brings 0 points can never fill the gauge, so no number of pieces is right, and
    // the tap must end in a refusal instead of a request.
    const TestRows meals(MagicBulletLowData::MagicBulletTrainingPointInfoList,
                         R"([{"TID_ui": 1, "TrainingLevel_ui": 1, "GetTrainingPoint_ui": 0}])");
    openBullets();
    tap(bullet->LevelUpButton);
    EXPECT_EQ(refusal(), "You can't afford the fee.");
    EXPECT_FALSE(lastSent<ReqMagicBulletAddExp>());
    // Nothing is known of a group 7: it has no next step, and its last level is 0.
    EXPECT_FALSE(nextBulletStep(7));
    EXPECT_EQ(lastBulletLevel(7), 0u);
}

}  // namespace
}  // namespace halvard
