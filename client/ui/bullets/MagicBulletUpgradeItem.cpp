/*
 * Shows one magic bullet and trains it, either by feeding it or by an upgrade attempt. InitItem
 * picks the bullet, and from then on both preview buttons and the data events end in Refresh,
 * which redraws level, gauge, costs and stats from the current state. A press on the training
 * button goes through OnClickLevelUpButton, a release of the bullet if it is loaded, and Train,
 * which looks up the next step again before it sends anything. While an upgrade is being revealed
 * isRevealing_ holds Refresh back, so each way out of it has to clear that flag.
 */
#include "client/ui/bullets/MagicBulletUpgradeItem.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/rules/bullets/BulletSteps.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/bullets.h"
#include "client/services/HUDPanel.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/bullets/MagicBulletHelper.h"
#include "client/ui/bullets/MagicBulletResult.h"
#include "client/ui/enchant/EnchantPair.h"
#include "client/ui/hud/field/HUDPanel_Spell.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIObjects.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

constexpr uint32_t upgradeText = 10002605;

UiBox bulletPanel() {
    using namespace hint;
    constexpr uint32_t levelText = 91400041, ownLevelText = 91430011, nextLevelText = 91430012;
    const auto background = [](std::string_view name, Color color) {
        return icon(name, theme::whitePlate).noField().tint(color).over().as("Backgrounds").hidden();
    };
    const UiBox bullet =
        stack({icon("VisualSprite", "enchant_rays", 150).at(Pivot::Center),
               icon("MaxUpgradeEffect", "enchant_rays", 190)
                   .tint(theme::gold)
                   .at(Pivot::Center)
                   .with<TweenRotation>([](TweenRotation& turn) {
                       turn.to = {0, 0, 360}, turn.duration = 12, turn.style = TweenStyle::Loop;
                   })
                   .hidden(),
               picture("BulletSprite", 84).at(Pivot::Center),
               enchantBurst("MasteryUpgradeEffect", "enchant_burst", theme::gold, 0.8f)})
            .size(150, 130);
    const UiBox levels =
        row({label("Level", levelText).noField().width(70), heading("LevelLabel").font(34).width(50), space(),
             smallButton("MasteryResetButton", ownLevelText).width(96),
             smallButton("MasteryStepUpButton", nextLevelText).width(96)});
    // The three backgrounds share the field Backgrounds, and their order here is the index that
    // Refresh passes to showOnly: 0 normal, 1 upgrade, 2 highest level. Reordering them would show
    // the wrong one.
    const UiBox top = stack({background("NormalBg", {0.16f, 0.2f, 0.3f, 0.6f}),
                             background("LevelUpBg", {0.42f, 0.32f, 0.1f, 0.6f}),
                             background("LevelMAXBg", {0.36f, 0.2f, 0.44f, 0.6f}),
                             row({bullet, column({title("MainLabel"), levels,
                                                  filledSprite("GaugeSprite", theme::progress,
                                                               {label("GaugeLabel").outlined().centered()})})
                                              .centered()
                                              .fill()})
                                 .over(10)})
                          .height(150);
    const UiBox costs = stack({row("CostGroup", {icon("MagicBulletCostSprite", "hud_bullet", 32),
                                                 label("MagicBulletCostLabel"), part("GoodsCost").width(200)})
                                   .pad(8, 0)
                                   .over(),
                               label("LevelMAXLabel").centered().over()})
                            .height(36);
    // The dark cover lies over the training button and starts hidden; Refresh decides when it
    // shows.
    const UiBox button =
        stack({mainButton("LevelUpButton", byCode("LevelUpLabel"))
                   .width(0)
                   .over()
                   .holding({badge("RedDotObjectCode")}),
               stack("CoverButton").look(theme::whitePlate).tint({0, 0, 0, 0.55f}).over().hidden()})
            .height(theme::buttonSize.y);
    return card({top, well({scroll("StatusView", {list<MagicBulletStatusItem>("StatusGrid")})}).pad(8).fill(),
                 costs, button});
}

}  // namespace

COMPONENT(MagicBulletStatusItem)
HINTS(MagicBulletStatusItem, hint::row({hint::label("StatusNameLabel").font(18).fill(3),
                                        hint::label("StatusCurrentLabel").font(18).right().fill(1.4f),
                                        hint::icon("UpSprite", theme::upArrow, 18).tint(theme::good),
                                        hint::label("StatusUpLabel").font(18).tint(theme::good).fill(1.4f)})
                                 .height(30))

void MagicBulletStatusItem::InitItem(const BulletEquipOptionData& stat) {
    // A value of 0 means that the stat is not granted at that level. With 0 now and 5 next the row
    // shows a dash, the arrow and the next text; with 5 now and 0 next, only the current text.
    const bool isThere = stat.CurStatValue != 0, rises = stat.NextStatValue != 0;
    StatusNameLabel->setText(stat.StatName);
    StatusCurrentLabel->setText(isThere ? stat.CurStatValueText : "-");
    StatusCurrentLabel->color = isThere ? theme::plain : theme::dim;
    UpSprite->setActive(rises);
    StatusUpLabel->setText(rises ? stat.NextStatValueText : "");
}

COMPONENT(MagicBulletUpgradeItem)
HINTS(MagicBulletUpgradeItem, bulletPanel())

void MagicBulletUpgradeItem::onWake() {
    using enum eUISoundCommon;
    onClick(MasteryResetButton, Close, bind(this, [this] { Preview({}); }));
    onClick(MasteryStepUpButton, Tab, bind(this, [this] {
                // Steps on from the level in view, not from the bullet's own, so repeated presses
                // walk upwards. If the last level is 10, a press at 9 previews 10 and a press at
                // 10 does nothing.
                if (shownLevel() < lastBulletLevel(group_)) Preview(shownLevel() + 1);
            }));
    onClick(LevelUpButton, Confirm, bind<&MagicBulletUpgradeItem::OnClickLevelUpButton>(this));
    // These events can come at any time, even before InitItem or during a reveal, which is why
    // Refresh checks for both.
    onEvent<&MagicBulletUpgradeItem::Refresh>(this, RefreshMagicBulletPanelInfo, ItemDataUpdateEvent);
}

void MagicBulletUpgradeItem::InitItem(uint32_t kind) {
    constexpr uint32_t attackText = 10002602, defenceText = 10002603;
    const bool isAttack = kind == MagicBulletHelper::attackBullet;
    kind_ = kind;
    group_ = MagicBulletHelper::GetGroupTID(kind);
    // The listed pair holds levels but no bullet. Two bullets may both stand at level 3, and the
    // stats of the earlier one would then be kept.
    listed_ = {};
    // Has to be cleared before Preview below, whose Refresh would otherwise return without
    // drawing.
    isRevealing_ = false;
    MainLabel->setText(GetLocale(isAttack ? attackText : defenceText));
    VisualSprite->color =
        isAttack ? UIConstants::MagicBulletExpAttackColor : UIConstants::MagicBulletExpDefenseColor;
    for (const auto& sprite : {BulletSprite, MagicBulletCostSprite})
        MagicBulletHelper::SetMagicBulletSprite(kind, sprite);
    RedDotObjectCode->Init(ERedDotPoints::HUD_MENU_MANABULLET_SLOT, isAttack ? 0 : 1);
    // Comes last, since it draws at once from kind_ and group_.
    Preview({});
}

// What it shows

uint32_t MagicBulletUpgradeItem::shownLevel() const {
    // Without a preview the level is read anew on each call, so a rise shows at the next Refresh
    // without being stored here.
    return previewed_.value_or(MagicBulletHelper::NetBulletLevel(kind_));
}

void MagicBulletUpgradeItem::Preview(std::optional<uint32_t> level) {
    previewed_ = level;
    Refresh();
}

void MagicBulletUpgradeItem::Refresh() {
    constexpr uint32_t gaugeText = 10002680, highestText = 10002679, attackName = 10002677,
                       defenceName = 10002678, feedText = 10002672;
    // A group of 0 means that InitItem has not run yet. During a reveal the new level must not
    // show before the result screen has told it.
    if (!group_ || isRevealing_) return;
    const bool isLast = MagicBulletHelper::NetBulletLevel(kind_) >= lastBulletLevel(group_);
    // At the highest level there is no step, and this alone empties the button's text and hides
    // the costs below.
    const auto step = isLast ? std::nullopt : nextBulletStep(group_);
    const float progress = bulletProgress(group_);
    LevelLabel->setText(std::to_string(shownLevel()));
    GaugeSprite->setFill(progress);
    // The progress is a fraction: 0.25 fills a quarter of the gauge and is written as 25.
    GaugeLabel->setText(GetLocale(gaugeText, progress * 100));
    // The highest level wins over the kind of step. A missing step below that level falls back to
    // the normal background.
    UILogic::showOnly(Backgrounds, isLast ? 2 : step && step->isUpgrade ? 1 : 0);
    MaxUpgradeEffect->setActive(isLast);
    const bool isAttack = kind_ == MagicBulletHelper::attackBullet;
    LevelMAXLabel->setText(isLast ? GetLocale(highestText, GetLocale(isAttack ? attackName : defenceName))
                                  : "");
    LevelUpButton->setActive(!isLast);
    LevelUpLabel->setText(step ? GetLocale(step->isUpgrade ? upgradeText : feedText) : "");
    // Covers the button when there is nothing to train or a preview is open, since training
    // applies to the bullet's own level and not to the one in view. At the highest level the
    // button itself is hidden instead.
    CoverButton->setActive(!isLast && (!step || previewed_));
    ShowCosts(step);
    CreateStatusPaging();
}

void MagicBulletUpgradeItem::ShowCosts(const std::optional<BulletStep>& step) {
    // Only feeding uses up bullets, so an upgrade, or a feed that needs none, shows the goods
    // alone.
    const bool isFed = step && !step->isUpgrade && step->foodCount > 0;
    const uint64_t held = InventoryStore::instance()->GetItemCount_ItemGroup(group_);
    CostGroup->setActive(bool(step));
    MagicBulletCostSprite->object()->setActive(isFed);
    MagicBulletCostLabel->setText(isFed ? formatText("{0:N0}/{1:N0}", held, step->foodCount) : "");
    // Holding 30 of 50 gives 30/50 in the warning colour; 50 of 50 is enough and stays plain.
    MagicBulletCostLabel->color = isFed && held < step->foodCount ? theme::bad : theme::plain;
    // Without a step the old price stays in the widget, but it is out of sight because CostGroup
    // is hidden.
    if (step) GoodsCost->SetPrice(step->goods.item, step->goods.count);
}

void MagicBulletUpgradeItem::CreateStatusPaging() {
    const std::pair levels(MagicBulletHelper::NetBulletLevel(kind_), shownLevel());
    // The exchange stores the new pair and compares the old one in a single step. Going from (3,
    // 3) to (3, 4) lists the stats again, while a Refresh with the same pair leaves the rows
    // alone.
    if (std::exchange(listed_, levels) != levels)
        StatusGrid->Show(bulletStatsAt(group_, levels.first, levels.second),
                         &MagicBulletStatusItem::InitItem);
}

// Changes the look only. Presses during the feeding effect are turned away by the check of run_ in
// OnClickLevelUpButton.
void MagicBulletUpgradeItem::EnableLevelUpButton(bool isOn) {
    LevelUpButton->get<Widget>()->setAlpha(isOn ? 1 : 0.45f);
}

// Training

void MagicBulletUpgradeItem::OnClickLevelUpButton() {
    constexpr uint32_t cannotPayText = 10002670, upgradeLoadedText = 10002608, feedLoadedText = 10002609;
    const auto step = nextBulletStep(group_);
    // run_ covers both the release of a loaded bullet and the feeding effect, so a second press
    // during either starts nothing.
    if (previewed_ || !step || !run_.done()) return;
    if (!step->isPayable()) return refuseWith(cannotPayText);
    const bool isUpgrade = step->isUpgrade;
    // Only a bullet in the current preset needs the question and the release; another one is
    // trained straight away.
    if (PresetStore::instance()->current().ManaBullet != group_) return Train(isUpgrade);
    // The kind of step is captured by value, because the answer comes after this method has
    // returned. Train compares it with the step that is next by then.
    askPlayer(GetLocale(isUpgrade ? upgradeLoadedText : feedLoadedText),
              ifStillOpen(this, [this, isUpgrade] { run_ = start(ReleaseAndTrain(isUpgrade)); }));
}

// A loaded bullet cannot be trained. The wait for the server's answer ends with its indicator.
Routine MagicBulletUpgradeItem::ReleaseAndTrain(bool isUpgrade) {
    // Reads the preset anew on each call, but keeps the group as it was when the routine began.
    const auto isLoaded = [group = group_] { return PresetStore::instance()->current().ManaBullet == group; };
    if (const auto slot = HUDPanel::part<HUDPanel_Spell>()) slot->ReleasePresetSpell();
    while (isLoaded() && UIMgr::IsShowIndicator()) co_await nextFrame();
    // The wait ends when the bullet has left the preset or when the indicator has gone. If the
    // bullet is still loaded then, the release did not come through and the training is dropped
    // without a message.
    if (!isLoaded()) Train(isUpgrade);
}

// What was asked for may no longer be its next step.
void MagicBulletUpgradeItem::Train(bool isUpgrade) {
    constexpr uint32_t notNowText = 10002671;
    const auto step = nextBulletStep(group_);
    // A feed that was asked for must not turn into an upgrade because the step changed during the
    // question or the release, nor the other way round.
    if (!step || step->isUpgrade != isUpgrade) return refuseWith(notNowText);
    isUpgrade ? LevelUpBullet() : UpgradeBulletExp(*step);
}

void MagicBulletUpgradeItem::UpgradeBulletExp(const BulletStep& step) {
    // The effect runs only after a successful answer and while this item is still running. It goes
    // into run_, which blocks further presses until it has ended.
    MagicBulletHelper::ServerMagicBulletAddExp(step.food, step.foodCount, bind(this, [this](bool isFed) {
                                                   if (isFed && running()) run_ = start(ShowFed());
                                               }));
}

Routine MagicBulletUpgradeItem::ShowFed() {
    constexpr uint32_t fedText = 19000261;
    SoundMgr::PlayTableSound("Direct_SoulBulletStr_01", eSoundLayer::All);
    // Switched off first because nothing turns the effect off after its last run; without this, a
    // second feeding would find it already active.
    MasteryUpgradeEffect->setActive(false);
    MasteryUpgradeEffect->setActive(true);
    EnableLevelUpButton(false);
    // For these 0.8 seconds the button is dimmed and run_ is not done; the message and the second
    // sound follow the effect.
    co_await seconds(0.8f);
    UIMgr::ShowToastMessagePanel(GetLocale(fedText), 1);
    SoundMgr::PlayTableSound("Direct_SoulBulletStr_02", eSoundLayer::All);
    EnableLevelUpButton(true);
}

void MagicBulletUpgradeItem::LevelUpBullet() {
    // Taken before the request, since the level itself tells the outcome afterwards: 4 turned into
    // 5 is a success, 4 still at 4 a failure.
    const uint32_t before = MagicBulletHelper::NetBulletLevel(kind_);
    // Ends the freeze and then draws what was held back. The flag has to go first, or Refresh
    // would return at once.
    const Action<> end = bind(this, [this] {
        isRevealing_ = false;
        Refresh();
    });
    const auto reveal = [this, before, end](bool isDone) {
        // Without an answer or a running item no result screen opens that could call end later, so
        // it is called here. Otherwise the item would stay frozen.
        if (!isDone || !running()) return end();
        if (MagicBulletHelper::NetBulletLevel(kind_) != before)
            UIMgr::Open<MagicBulletResultSuccess>({kind_, end});
        else
            UIMgr::Open<MagicBulletResultFailed>({kind_, end});
    };
    // Set before the request goes out, so that no data event arriving with the answer can show the
    // new level ahead of the result screen, and so that end always clears it afterwards.
    isRevealing_ = true;
    MagicBulletHelper::ServerMagicBulletUpgrade(group_, bind(this, reveal));
}

}  // namespace halvard
