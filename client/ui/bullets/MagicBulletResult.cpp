/*
 * Plays the scene after an attempt to raise the level of a magic bullet. Opened() reads the group
 * and level, fills the first view and starts the coroutine Play(), which waits for a touch, runs
 * the effect and then calls Reveal(), where success and failure each show their own part.
 * OnClickButton() lets the coroutine go on and later closes the screen. The level is read on
 * opening, so the outcome must be stored in the training data before that.
 */
#include "client/ui/bullets/MagicBulletResult.h"

#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/data/tables/MagicBulletLowData.h"
#include "client/game/rules/bullets/BulletSteps.h"
#include "client/game/rules/bullets/BulletTraining.h"
#include "client/game/rules/stats/StatTexts.h"
#include "client/services/SoundMgr.h"
#include "client/ui/bullets/MagicBulletHelper.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

constexpr float revealTime = 2.7f;  // seconds from the touch on

// The layers that both endings share. The outcome starts hidden, and the Reveal() of its screen
// turns it on.
UiBox bulletResult(const UiBox& outcome) {
    using namespace hint;
    // Makes the setup for an endless turn, with round as the seconds for 360 degrees: the rays at
    // 24 turn slowly, those at 3 eight times as fast.
    const auto turning = [](float round) {
        return [=](TweenRotation& turn) {
            turn.to = {0, 0, 360}, turn.duration = round, turn.style = TweenStyle::Loop;
        };
    };
    const UiBox bullet =
        stack({icon("VisualSprite", "enchant_rays", 380).at(Pivot::Center).with<TweenRotation>(turning(24)),
               icon("PlayEffect", "enchant_rays", 520)
                   .tint(theme::gold)
                   .at(Pivot::Center)
                   .with<TweenRotation>(turning(3))
                   .hidden(),
               picture("ItemSprite", 150).at(Pivot::Center)});
    return stack(
        {shade("Shade").noField().tint(EnchantResultScreen::darkness),
         stack("ClickButton").cover().touchable(), stack({bullet.over()}).size(400, 260).at(Pivot::Top, 30),
         stack({heading("LevelLabel").font(32).centered().outlined().over()})
             .size(300, 44)
             .at(Pivot::Top, 296),
         stack({heading("InfoLabel").centered().outlined().over()}).size(800, 44).at(Pivot::Top, 344),
         outcome.hidden(),
         stack({label("TouchInfomationText", texts::tapToContinue).centered().outlined().over().hidden()})
             .size(700, 40)
             .at(Pivot::Bottom, 34)});
}

UiBox risenStats() {
    using namespace hint;
    const UiBox levels =
        row({space(), heading("PrevLevelLabel").right().width(80),
             icon("Arrow", theme::rightArrow, 28).noField(), heading("NewLevelLabel").width(80), space()});
    // Two columns of items 425 wide take 850, which fits into the 872 that the padding of 14 on
    // each side leaves of 900.
    return column("New_Info_success", {levels, scroll("StatsView", {list<MagicBulletRiseItem>("Stats", 2)})})
        .size(900, 220)
        .at(Pivot::Bottom, 84)
        .pad(14)
        .look(theme::glass);
}

UiBox shrinkingGauge() {
    using namespace hint;
    return column("GaugeGroup", {row({label("KeptLabel"), label("LostLabel").right()}),
                                 filledSprite("GaugeSprite", theme::progress).height(30)})
        .size(560, 100)
        .at(Pivot::Bottom, 190)
        .pad(14)
        .look(theme::glass);
}

}  // namespace

COMPONENT(MagicBulletRiseItem)
HINTS(MagicBulletRiseItem,
      hint::row({hint::label("MainInfoLabel").font(17).fill(3),
                 hint::label("BeforeInfoLabel").font(17).right(),
                 hint::icon("Arrow", theme::rightArrow, 16).noField(), hint::label("AfterInfoLabel").font(17),
                 hint::label("GapLabel").font(17)})
          .size(425, 30))
SCREEN(MagicBulletResultSuccess, "Popup/MagicBullet/MagicBulletResultSuccess")
HINTS(MagicBulletResultSuccess, depth(40), bulletResult(risenStats()))
SCREEN(MagicBulletResultFailed, "Popup/MagicBullet/MagicBulletResultFailed")
HINTS(MagicBulletResultFailed, depth(40), bulletResult(shrinkingGauge()))

void MagicBulletResult::Opened(const Arguments& asked) {
    constexpr uint32_t attackText = 10002602, defenceText = 10002603;
    const uint32_t kind = asked.kind;
    const bool isAttack = kind == MagicBulletHelper::attackBullet;
    EndCallBack = asked.closed;
    group_ = MagicBulletHelper::GetGroupTID(kind);
    level_ = MagicBulletHelper::NetBulletLevel(kind);
    MagicBulletHelper::SetMagicBulletSprite(kind, ItemSprite);
    VisualSprite->color =
        isAttack ? UIConstants::MagicBulletExpAttackColor : UIConstants::MagicBulletExpDefenseColor;
    // The old level stands here until Play() writes level_, so the outcome is not given away
    // before the effect.
    LevelLabel->setText(formatText("Lv.{0}", levelBefore()));
    start(Play(GetLocale(isAttack ? attackText : defenceText)));
}

// The name is taken by value because the coroutine uses it after several waits, when the temporary
// string of the caller is long gone.
Routine MagicBulletResult::Play(std::string bulletName) {
    const Ending end = ending();
    co_await seconds(0.5f);
    // Showing this text is also what admits the touch, as OnClickButton() ignores touches while it
    // is hidden.
    TouchInfomationText->setActive(true);
    const auto isTouched = [this] { return isTouched_; };
    co_await until(isTouched);

    PlayEffect->setActive(true);
    SoundMgr::PlayTableSound("Direct_SoulBulletStr_03", eSoundLayer::All);
    // Grows the picture from its normal size to 1.3 times that during the effect. The function
    // holds its own reference to the sprite.
    tween(this, {.duration = revealTime},
          [bullet = ItemSprite](float part) { bullet->object()->setLocalScale(Vec3(1 + 0.3f * part)); });
    co_await seconds(end.soundTime);
    SoundMgr::PlayTableSound(end.sound, eSoundLayer::All);
    // Both waits together last revealTime: with a soundTime of 1 they are 1 and 1.7 seconds. A
    // soundTime above 2.7 would make this one negative.
    co_await seconds(revealTime - end.soundTime);

    InfoLabel->setText(formatText("{0} {1}", bulletName, GetLocale(end.text)));
    LevelLabel->setText(formatText("Lv.{0}", level_));
    Reveal();
    co_await seconds(end.readTime);
    // From here on a touch closes the screen. Until readTime has passed the text stays hidden, so
    // a hasty touch can't skip the result.
    isOver_ = true;
    TouchInfomationText->setActive(true);
}

void MagicBulletResult::OnClickButton() {
    if (!TouchInfomationText->activeSelf()) return;
    if (isOver_) return Close();
    // Hidden again at once, so further touches during the effect do nothing.
    TouchInfomationText->setActive(false);
    isTouched_ = true;
}

// The two endings

void MagicBulletResultSuccess::Reveal() {
    // Takes the old level to be one below the stored one: after a rise to 5 the labels read +4 and
    // +5.
    PrevLevelLabel->setText(formatText("+{0}", level_ - 1));
    NewLevelLabel->setText(formatText("+{0}", level_));
    Stats->Show(bulletStatsOfRise(group_, level_ - 1, level_), &MagicBulletRiseItem::Init);
    New_Info_success->setActive(true);
}

void MagicBulletRiseItem::Init(const BulletEquipOptionData& stat) {
    MainInfoLabel->setText(stat.StatName);
    BeforeInfoLabel->setText(stat.CurStatValueText);
    // NextStatValue is the gain and not the new value: with 10 now and a gain of 3 the label shows
    // 13, and the gap shows the 3.
    AfterInfoLabel->setText(
        UIFormula::statStrings(stat.StatType, stat.CurStatValue + stat.NextStatValue).value);
    // A stat that this level does not raise gets a dash in place of +0.
    GapLabel->setText(stat.NextStatValue == 0 ? "[BDBDBD](-)[-]"
                                              : formatText("[3CA119](+{0})[-]", stat.NextStatValueText));
}

void MagicBulletResultFailed::Reveal() {
    constexpr uint32_t keptText = 10002673, lostText = 10002674;
    constexpr float percentage = 0.0001f;  // of the table's rate
    const auto row = bulletLevelRow(group_, level_);
    // A rate of 250000 is a loss of 25 percent: the labels tell 75 and 25, and left is 0.75.
    // Without a row nothing is lost and the gauge stays full.
    const float lost = row ? float(row->UpgradeFailedLossRate) * percentage : 0;
    // A loss above 100 percent empties the gauge but can't make its fill negative.
    const float left = std::max(1 - lost / 100, 0.0f);
    KeptLabel->setText(GetLocale(keptText, 100 - lost));
    LostLabel->setText(GetLocale(lostText, lost));
    GaugeGroup->setActive(true);
    // Within a second the fill goes evenly from 1 to left; for 0.75 it is 0.875 halfway.
    tween(this, {.duration = 1},
          [gauge = GaugeSprite, left](float part) { gauge->setFill(1 + (left - 1) * part); });
}

}  // namespace halvard
