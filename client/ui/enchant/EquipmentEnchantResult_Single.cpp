/*
 * Plays the result of improving one thing as a series of stages taken from an EnchantStyle. Opened
 * sorts the outcome into an eEnchantResult, enters the style's first stage and fills in all texts
 * while their parts are still hidden. The first touch starts Play, which enters the stages for
 * that result one after another; Enter switches parts, sounds and background. A later touch closes
 * the screen once the reading time is over.
 */
#include "client/ui/enchant/EquipmentEnchantResult_Single.h"

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/game/rules/enchant/EnchantStats.h"
#include "client/services/SoundMgr.h"
#include "client/ui/enchant/EnchantStatView.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"
#include "engine/world/Particles.h"

namespace halvard {
namespace {

UiBox spinning(const UiBox& box, float round) {
    return box.with<TweenRotation>([=](TweenRotation& turn) {
        // A full turn ends where it began, so the loop runs on without a jump.
        turn.to = {0, 0, 360}, turn.duration = round, turn.style = TweenStyle::Loop;
    });
}

UiBox growing(const UiBox& box, float from, float time) {
    // Only the starting scale is given. The rays start small, at 0.2 or 0.4, while the crack
    // starts at 1.6 and so comes down from above its size.
    return box.with<TweenScale>(
        [=](TweenScale& growth) { growth.from = Vec3(from), growth.duration = time; });
}

UiBox shower(Color color, int count) {
    return hint::sparks("Sparks",
                        [=](ParticleSystem& sparks) {
                            sparks.playOnWake = true;
                            sparks.burst = count, sparks.startLifetime = 1.3f, sparks.gravity = 25;
                            sparks.radius = 30, sparks.startSpeed = 340, sparks.startSize = 18;
                            sparks.startColor = color, sparks.endColor = {color.r, color.g, color.b, 0};
                        })
        .at(Pivot::Center);
}

UiBox resultScreen() {
    using namespace hint;
    constexpr uint32_t touchText = 91360005;
    const auto effect = [](EnchantPart part, const UiBoxes& content) {
        // The number of the part is its index in Parts and also its bit in a stage's masks, so all
        // three follow EnchantPart. Parts made here are hidden until a stage shows them.
        return stack("Part_" + std::to_string(int(part)), content).as("Parts", int(part)).over().hidden();
    };
    const auto rays = [](Color color, float size, float round) {
        return spinning(icon("Rays", "enchant_rays", size).noField().tint(color).at(Pivot::Center), round);
    };
    const auto rise = [&](EnchantPart part, Color color, float size) {
        // Bigger rays throw more sparks: sizes 420, 520 and 620 give 52, 65 and 77, cut to whole
        // numbers.
        return effect(part, {growing(rays(color, size, 14), 0.2f, 0.5f), shower(color, int(size / 8))});
    };
    using enum EnchantPart;
    const UiBox levels = row({space(), heading("PrevLevelLabel").font(40).right().outlined().width(160),
                              icon("Arrow", theme::rightArrow, 34).noField(),
                              heading("CurLevelLabel").font(40).outlined().width(160), space()});
    const UiBox remains = row("GetItemObject", {space(), hint::picture("RemainsSprite", 40),
                                                label("RemainsLabel").outlined().width(60), space()})
                              .height(44);
    // Item is written out instead of going through effect because it is the one part that is
    // visible from the start.
    const UiBoxes middle = {
        effect(First, {rays(theme::mana, 380, 24)}),
        effect(Wait, {growing(rays(theme::plain, 460, 3), 0.4f, 1.3f), shower(theme::mana, 40)}),
        rise(Success1, theme::good, 420),
        rise(Success2, theme::gold, 520),
        rise(Success3, rgb(255, 120, 230), 620),
        effect(Fail,
               {growing(icon("Crack", "enchant_crack", 300).noField().tint(theme::bad).at(Pivot::Center),
                        1.6f, 0.25f)}),
        stack("Part_" + std::to_string(int(Item)), {part("ItemObject").scaled(1.7f).at(Pivot::Center)})
            .as("Parts", int(Item))
            .over()};
    return stack(
        {stack("BgTexture").with<Picture>().cover(), stack("ClickButton").cover().touchable(),
         stack(middle).size(300, 300).at(Pivot::Center).moved(0, 120),
         stack({effect(Good, {column({levels.height(50), part("ItemStatusObject").fill()}).over()})})
             .size(640, 230)
             .at(Pivot::Bottom, 80),
         stack({effect(Bad, {heading("FailLabel").centered().outlined().over()})})
             .size(700, 50)
             .at(Pivot::Bottom, 190),
         stack({effect(Remains, {remains.over()})}).size(700, 50).at(Pivot::Bottom, 130),
         stack({label("SingleInformationLabel", touchText).centered().outlined(),
                label("ScreenTouchInfomationLabel", texts::tapToContinue).centered().outlined().hidden()})
             .size(700, 40)
             .at(Pivot::Bottom, 34)});
}

// A rise is turned into the enum by its number, two levels into the value 2, so the enum's first
// values must follow the levels gained. Without a rise, Kept needs a failure that the piece
// survived; everything else is Lost.
eEnchantResult resultOf(const EnchantOutcome& outcome) {
    if (outcome.isRaised()) return eEnchantResult(outcome.gained());
    return outcome.isLost || !outcome.hasFailed() ? eEnchantResult::Lost : eEnchantResult::Kept;
}

}  // namespace

// Both screens share one layout and differ in their path, so a change to resultScreen shows in
// both.
SCREEN(EquipmentEnchantResult_Single, "Popup/EnchantResult/EquipmentEnchantResult_Single")
HINTS(EquipmentEnchantResult_Single, depth(40), resultScreen())
SCREEN(EquipmentEnchantResult_Accessory, "Popup/EnchantResult/EquipmentEnchantResult_Accessory")
HINTS(EquipmentEnchantResult_Accessory, depth(40), resultScreen())

void EquipmentEnchantResult_Single::Opened(const Arguments& asked) {
    constexpr uint32_t highestMark = 10000099;
    const EnchantOutcome& outcome = asked.outcome;
    // The style must be given, and it has to outlive the screen: only its address is kept, and
    // Play and Enter read it long after Opened is done.
    const EnchantStyle& style = *asked.style;
    const EnchantLevel& before = outcome.before;
    EndCallBack = asked.closed;
    style_ = &style;
    EnchantResult = resultOf(outcome);
    // Needs style_, which Enter uses for the name of the background, so the assignment above has
    // to come first.
    Enter(style.first());
    if (before.isJewel)
        ItemObject->Paint(LowMainObject(LowDataMgr::GetJewelInfoInfo(before.tid)));
    else
        ItemObject->Paint(LowMainObject(LowDataMgr::GetEquipInfo(before.tid)));
    // Only a rise can earn the mark: with a maximum of 10, going from 9 to 10 gets it, while a
    // failed try at 10 does not.
    const bool isHighest = outcome.isRaised() && outcome.level >= before.maxLevel;
    PrevLevelLabel->setText(formatText("+{0}", before.level));
    CurLevelLabel->setText(formatText("+{0}", outcome.level) + (isHighest ? GetLocale(highestMark) : ""));
    // Without a rise there is nothing to compare, so the view gets an empty comparison.
    ItemStatusObject->Show(outcome.isRaised() ? compareStats(before, outcome.level) : ComparedStats());
    // Filled in after a success as well, where it does no harm: the label is seen only if a stage
    // shows the Bad part.
    FailLabel->setText(GetLocale(EnchantResult == eEnchantResult::Kept ? style.keptText : style.lostText));
    OnBrokenItem(outcome);
}

void EquipmentEnchantResult_Single::OnBrokenItem(const EnchantOutcome& outcome) {
    const Price remains = outcome.left();
    // This switches the row inside the Remains part, not the part itself. If a stage shows Remains
    // and nothing was left, the row still stays off.
    GetItemObject->setActive(remains.item != 0);
    showItemSprite(RemainsSprite, remains.item);
    RemainsLabel->setText(formatText("+{0}", remains.count));
}

void EquipmentEnchantResult_Single::OnClickButton() {
    // The exchange gives back the old value, so only the first touch finds false and starts the
    // stages. Later ones do nothing until IsSkipEffect is set.
    if (!std::exchange(isButtonClick, true))
        start(Play());
    else if (IsSkipEffect)
        Close();
}

Routine EquipmentEnchantResult_Single::Play() {
    constexpr float readable = 4;  // seconds until the next touch closes it
    SingleInformationLabel->setActive(false);
    // Counts from the first touch and runs beside the stages, so a style whose stages take longer
    // than this can be closed before its last one.
    after(readable, [this] {
        IsSkipEffect = true;
        ScreenTouchInfomationLabel->setActive(true);
    });
    // There must be a list for each eEnchantResult, as its number is the index.
    for (const EnchantStage& stage : style_->stages[size_t(EnchantResult)]) {
        // The wait is measured from the stage before, so the times add up: 0, 1.5 and 0.5 enter at
        // 0, 1.5 and 2 seconds.
        if (stage.after > 0) co_await seconds(stage.after);
        Enter(stage);
    }
}

void EquipmentEnchantResult_Single::Enter(const EnchantStage& stage) {
    for (size_t part = 0; part < Parts.size(); ++part) {
        // Each bit stands for the part with that index: a hidden mask of 6 switches off parts 1
        // and 2. Hiding comes first, so a part in both masks ends up shown, and one in neither
        // stays as it was.
        if (stage.hidden >> part & 1) Parts[part]->setActive(false);
        if (stage.shown >> part & 1) Parts[part]->setActive(true);
    }
    for (std::string_view sound : stage.sounds)
        if (!sound.empty()) SoundMgr::PlayTableSound(sound, eSoundLayer::All);
    // A background of 0 keeps the present picture. This returns from the method, so whatever a
    // stage must do in every case belongs above it.
    if (stage.background == 0) return;
    // The style gives the pattern and the stage the number. If no texture is found, the old one
    // stays.
    if (const auto texture = UIMgr::LoadUITexture(formatText(style_->backgrounds, stage.background)))
        BgTexture->texture = texture;
}

}  // namespace halvard
