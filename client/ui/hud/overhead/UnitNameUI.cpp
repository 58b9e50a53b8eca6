/*
 * Runs the plate over one unit at a time: the board calls Show() to give it a unit, then follow()
 * to move it and eachSecond() to refresh what changes with time. UpdateName() is the centre of it:
 * it takes the contents from nameplateOf(), fills the labels and bars, and has arrange() stack the
 * parts from below. The height of that stack, top_, is used in turn when the plate is placed.
 * Since a plate passes from unit to unit, nSuid tells whether the object in OwnerUnit is still the
 * one it was given. For a relic it also keeps a shield effect and a link to the open popup, both
 * of which are given up when the plate is disabled.
 */
#include "client/ui/hud/overhead/UnitNameUI.h"

#include "client/data/CardLookups.h"
#include "client/data/SkillLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/EffectLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/NpcLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/game/rules/relics/WarPossessionHelper.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/units.h"
#include "client/services/Hud.h"
#include "client/services/Toasts.h"
#include "client/ui/commands/TestMonsterStatUI.h"
#include "client/ui/guild/GuildTexts.h"
#include "client/ui/hud/CharacterDisplay.h"
#include "client/ui/hud/HudRivals.h"
#include "client/ui/hud/NameColors.h"
#include "client/ui/hud/field/UINpcTalkPanel.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/hud/overhead/Nameplate.h"
#include "client/ui/hud/overhead/Overhead.h"
#include "client/ui/relics/WarPossessionOccupationPanel.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/input/InGameInputMgr.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/StillGroup.h"
#include "engine/ui/Touch.h"

namespace halvard {

// Half of this, 36, is also the least distance that arrange() keeps between the middle and the
// brackets.
static constexpr float plateBarWidth = 72;

// All lie in one place until arrange() moves them.
static UiBox plateParts() {
    using namespace hint;
    const auto text = [](std::string_view name, int font) {
        return hudLabel(name, font).centered().grows().verbatim();
    };
    const auto bar = [](std::string_view name, Color color, float height) {
        return stack(name).look(theme::white).tint(color).height(height);
    };
    // Both brackets go into SpriteList under their own object names, left before right. onWake()
    // and arrange() rely on that order.
    const UiBox bracket = icon("NameTraget_L", "hud_bracket").as("SpriteList");
    return stack(
        {text("NameLabel", 17), text("TitleLabel", 15),
         column("StatusGroup", {bar("HpSlider", theme::health, 6), bar("MpSlider", theme::mana, 3)})
             .gap(1)
             .pad(1)
             .width(plateBarWidth)
             .look(theme::white)
             .tint({0.03f, 0.04f, 0.07f, 0.85f})
             .pivot(Pivot::Top)
             .hidden(),
         stack("NameTarget", {bracket, bracket.named("NameTraget_R")}).hidden(),
         stack("GuildMark", {picture("GuildBgSprite", 24), picture("GuildSprite", 18)}).hidden(),
         icon("AlertGuildMark", "hud_alert", 22).hidden(), icon("MonsterSprite", "hud_boss", 26).hidden(),
         picture("IconSprite", 44).hidden(), icon("NpcTalkIconSprite", "hud_talk", 44).hidden(),
         roundButton("InfoSprite", "hud_relic", 44).hidden(), text("TimeLabel", 16).hidden(),
         text("ScanLabel", 24).tint(theme::gold).hidden(), text("TestMonsterStatLabel", 14).hidden()});
}

SCREEN(UnitNameUI, "HUD/UnitNameUI")
HINTS(UnitNameUI, plateParts())

void UnitNameUI::onWake() {
    onClick(IconSprite->object(), bind<&UnitNameUI::walkToNpc>(this));
    onClick(NpcTalkIconSprite, bind<&UnitNameUI::walkToNpc>(this));
    onClick(InfoSprite, bind<&UnitNameUI::openRelicPopup>(this));
    // Both brackets use the same image, so the right one is turned round.
    SpriteList.back()->object()->setLocalEuler({0, 0, 180});
    // With its pivot at the top the text hangs down from its place, away from the name above it.
    TestMonsterStatLabel->setPivot(Pivot::Top);
    // There are hundreds of plates, all of which are drawn in each frame.
    destroyNow(object()->get<Widget>());
    // After a change to the parts it has to be told through changed(), as UpdateName() and
    // eachSecond() do at their end.
    parts_ = object()->add<StillGroup>();
}

void UnitNameUI::onDisable() {
    // The popup must be looked up before the reference is cleared, since relicPopup() reads it.
    if (const auto popup = relicPopup()) popup->Hide();
    CachingOccupationPanel = nullptr;
    const auto shield = std::exchange(InvincibilityEffectObj, nullptr);
    // The effect was spawned by the unit and is given back to that same unit, so OwnerUnit must
    // still be the old one here.
    if (shield && OwnerUnit) OwnerUnit->effects.Free(shield);
}

// Starts the plate afresh for a unit, which must not be null. measure() and UpdateName() come
// before place(), which needs the NameDummyYValue of the one and the top_ of the other.
void UnitNameUI::Show(const Ref<Unit>& unit) {
    OwnerUnit = unit;
    nSuid = unit->Suid;
    isScanTarget = isTarget_ = false;
    // Hiding the bars also matters to UpdateName(): it fills bars that are not running from the
    // unit's own points, so those of the previous unit do not stay.
    for (const auto& part : {TimeLabel->object(), TestMonsterStatLabel->object(), StatusGroup->object()})
        part->setActive(false);
    object()->setActive(true);
    measure();
    UpdateName();
    OverheadView().place(*object(), *unit, heightOf(*unit) + NameDummyYValue, Vec2(0), top_);
}

Ref<SceneObject> UnitNameUI::GetOwner() const {
    return OwnerUnit ? OwnerUnit->object() : nullptr;
}

// The object may live on with another Suid, so holding a reference to it is not enough.
bool UnitNameUI::isAlive() const {
    return OwnerUnit && OwnerUnit->Suid == nSuid && OwnerUnit->Usable();
}

void UnitNameUI::measure() {
    // A unit without a row in its table gets no extra height.
    const auto dummyOf = [](const auto& row) { return row ? float(row->NameDummyYValue) : 0; };
    const UnitInfo& info = *OwnerUnit->MyUnitInfo;
    // For a player the height comes from the polymorph, so it has to be measured again when that
    // changes.
    NameDummyYValue = OwnerUnit->isPlayer()
                          ? dummyOf(LowDataMgr::GetPolymorphInfoInfo(uint32_t(*info.PolymorphTid)))
                      : OwnerUnit->isNpc() ? dummyOf(LowDataMgr::GetNpcInfoInfo(info.Cid))
                                           : dummyOf(OwnerUnit->monster);
}

void UnitNameUI::follow(const OverheadView& view, uint32_t targetSuid, float lift) {
    if (!isAlive()) return object()->setActive(false);
    const Unit& unit = *OwnerUnit;
    if (std::exchange(isTarget_, nSuid == targetSuid) != isTarget_) UpdateName();
    // These points are read in each call, so the bars need no news of a change.
    if (followsPoints_) showPoints(unit.MyUnitInfo->CurrentHpinfo);
    view.place(*object(), unit, heightOf(unit) + NameDummyYValue, {0, lift}, top_);
}

void UnitNameUI::UpdateName() {
    if (!OwnerUnit) return;
    const Nameplate plate = nameplateOf(*OwnerUnit, isTarget_);
    NameLabel->setFontSize(plate.font);
    NameLabel->setText(plate.name);
    NameLabel->color = plate.nameColor;
    TitleLabel->setText(plate.title);
    TitleLabel->color = plate.titleColor;
    UIGuildHelper::SetGuildMark(plate.emblem, GuildSprite);
    UIGuildHelper::SetGuildMark(plate.emblemBack, GuildBgSprite);

    // The points of the other members come with the news of the party.
    followsPoints_ = plate.hasBars && (OwnerUnit->IsMain || !OwnerUnit->isPlayer());
    const auto points = OwnerUnit->MyUnitInfo->CurrentHpinfo;
    // For other players the bars are filled here only when they first appear. Later calls leave
    // them alone, so they do not overwrite what takeMemberPoints() has set.
    if (followsPoints_ || !StatusGroup->running()) showPoints(points);
    const bool hasMana = OwnerUnit->isPlayer() || (points && points->CurrentMaxMp > 0);
    MpSlider->object()->setActive(hasMana);
    // The bars are 6 and 3 high with a gap of 1 and a padding of 1 above and below: 6 + 1 + 3 + 2
    // = 12, or 6 + 2 = 8 without mana.
    StatusGroup->setHeight(hasMana ? 12 : 8);
    // The texts and the font size must be set by now, since the marks and brackets are placed by
    // the width of the labels.
    arrange(plate);
    UpdateInvincibilityTime();
    parts_->changed();
}

// Stacks the visible parts upwards and leaves their full height in top_. With bars, a name in font
// 17 and a title, top_ goes from 4 to 18, 38 and 57, and the brackets are centred at 37.5. A
// hidden part takes no room.
void UnitNameUI::arrange(const Nameplate& plate) {
    constexpr float sign = 46, mark = 28;
    // Shows an object on top of the others, and gives its middle.
    top_ = 4;
    const auto pile = [&](SceneObject* part, bool isShown, float height) {
        part->setActive(isShown);
        const float middle = top_ + height / 2;
        part->setLocalPosition({0, middle, 0});
        if (isShown) top_ += height;
        return middle;
    };
    // Puts a mark to the left of a text and gives the distance from the middle to the outer edge.
    // For a text 100 wide the mark is at -64 and the distance is 78, or 50 if the mark is hidden.
    // The label must have its place already.
    const auto putBefore = [](SceneObject& part, bool isShown, const Label& text) {
        part.setActive(isShown);
        part.setLocalPosition(text.object()->localPosition() - Vec3((float(text.width()) + mark) / 2, 0, 0));
        return float(text.width()) / 2 + (isShown ? mark : 0);
    };

    pile(StatusGroup->object(), plate.hasBars, 14);
    // The group hangs from its top, so the middle that pile() gave it does not fit. After 14 were
    // added to 4 its top is at 16, and the 12 of both bars reach down to 4.
    StatusGroup->object()->setLocalPosition({0, top_ - 2, 0});
    const float bottom = top_;
    pile(NameLabel->object(), !plate.name.empty(), float(plate.font + 3));
    pile(TitleLabel->object(), !plate.title.empty(), 19);
    const float middle = (bottom + top_) / 2;
    // The widest line decides, so that both brackets stand clear of name, title and marks alike.
    const float reach =
        std::max({putBefore(*MonsterSprite, plate.isBoss, *NameLabel),
                  putBefore(*GuildMark, plate.emblem != 0, *TitleLabel),
                  putBefore(*AlertGuildMark, plate.isAlertGuild, *TitleLabel), plateBarWidth / 2});
    NameTarget->setActive(isTarget_);
    for (float side = -1; const auto& bracket : SpriteList) {
        const int height = plate.title.empty() ? 24 : 32;
        // Whole numbers: 24 gives a width of 16, and 32 gives 21.
        bracket->setSize(height * 2 / 3, height);
        bracket->color = plate.bracketColor;
        bracket->object()->setLocalPosition({side * (reach + 12), middle, 0});
        side = 1;
    }

    pile(ScanLabel->object(), isScanTarget, 28);
    // The sprite is set only if there is a portrait, and the sign stays hidden if that fails.
    pile(IconSprite->object(), !plate.portrait.empty() && UIMgr::SetSprite(IconSprite, plate.portrait), sign);
    pile(NpcTalkIconSprite.get(), plate.hasQuest, sign);
    pile(InfoSprite.get(), OwnerUnit->isHolything(), sign);
    // The time is not added to top_, so it does not raise what is placed by the height of the
    // plate, such as a speech bubble.
    TimeLabel->object()->setLocalPosition({0, top_ + 10, 0});
    TestMonsterStatLabel->object()->setLocalPosition({0, -8, 0});
}

void UnitNameUI::showPoints(const Rec<CurrentHpInfo>& points) {
    // Without points the bars keep what they showed last.
    if (!points) return;
    HpSlider->setFill(UILogic::HpFillAmount(points));
    MpSlider->setFill(UILogic::MpFillAmount(points));
}

void UnitNameUI::takeMemberPoints(const PartyPlayerInfo& member) {
    if (OwnerUnit->isPlayer() && *OwnerUnit->MyUnitInfo->Cuid == *member.Cuid)
        showPoints(member.CurrentHpinfo);
}

void UnitNameUI::AddScanNumText(bool isActive, int32_t number) {
    // The flag must be set before UpdateName(), as arrange() shows the number and makes room for
    // it by this flag.
    isScanTarget = isActive;
    ScanLabel->setText(isActive ? std::to_string(number) : "");
    UpdateName();
}

void UnitNameUI::blinkIfFighting() {
    if (!isTarget_ || !OwnerUnit->isEnemy()) return;
    const auto& hero = CharacterMgr::instance()->MainPlayer;
    // Each call flips the colour while the enemy targets the hero and is of another team. As soon
    // as one of these no longer holds, the flag turns false and the usual colour comes back.
    isPingPong = !isPingPong && hero && hero->TeamID != OwnerUnit->TeamID &&
                 OwnerUnit->targets.TargetUnitSuid == hero->Suid;
    NameLabel->color = isPingPong ? UILogic::MonsterAttackNameColor : UILogic::MonsterNameUIColor;
    // The title of a relic keeps the colour that its Nameplate gave it.
    if (!OwnerUnit->isHolything()) TitleLabel->color = NameLabel->color;
}

void UnitNameUI::eachSecond() {
    if (OwnerUnit->isPlayer()) NameLabel->color = playerNameColor(*OwnerUnit);
    if (!OwnerUnit->isEnemy()) return;
    TestMonsterStatLabel->setText(TestMonsterStatUI::MonsterDistance(*OwnerUnit) +
                                  TestMonsterStatUI::MonsterName(*OwnerUnit));
    TestMonsterStatLabel->object()->setActive(!TestMonsterStatLabel->text().empty());
    UpdateInvincibilityTime();
    parts_->changed();
}

// Shows the time left and the shield until the end has passed, the last moment included. It runs
// from both UpdateName() and eachSecond(), so it must bear being repeated: the effect is spawned
// only while none is held.
void UnitNameUI::UpdateInvincibilityTime() {
    constexpr uint32_t shieldEffect = 800000001;
    if (!OwnerUnit->isHolything()) return;
    const UnitInfo& info = *OwnerUnit->MyUnitInfo;
    const DateTime end = UILogic::GetDate(*info.InvincibilityActiveDT), now = UILogic::serverTime();
    TimeLabel->object()->setActive(now <= end);
    if (now <= end) {
        TimeLabel->setText(WarPossessionHelper::GetInvincibilityStringByTimeSpan(end - now));
        if (!InvincibilityEffectObj)
            InvincibilityEffectObj =
                OwnerUnit->effects.SpawnEffect(LowDataMgr::GetEffectLowData(shieldEffect));
    } else {
        // Emptying the field lets a later period of invincibility spawn a new effect.
        OwnerUnit->effects.Free(std::exchange(InvincibilityEffectObj, nullptr));
    }
    if (const auto popup = info.CurrentHpinfo ? relicPopup() : nullptr)
        popup->OnSettingRealTimeSync(info.CurrentHpinfo->CurrentHp, info.CurrentHpinfo->CurrentMaxHp, end);
}

Ref<WarPossessionOccupationPanel> UnitNameUI::relicPopup() const {
    const auto& popup = CachingOccupationPanel;
    // The panel may have been closed, or opened since then for another relic. Only a running one
    // whose plate is this one counts.
    return popup && popup->running() && popup->plate.get() == this ? popup : nullptr;
}

void UnitNameUI::openRelicPopup() {
    if (!isAlive() || !UILogic::GetRefreshTime(1, "OccupationPanelOpenCoolTime").isFlag) return;
    const UnitInfo& info = *OwnerUnit->MyUnitInfo;
    // The points are checked here because they are read below to open the panel.
    if (!info.CurrentHpinfo || !WarPossessionHelper::isOccupationPanelOpenPossible()) return;
    UIPanelCloser::OnCloseHudFrontSimplePanels();
    UIPanelCloser::OnCloseHudPopupList(eHudButton::OccupationButton);
    CachingOccupationPanel = UIMgr::Open<WarPossessionOccupationPanel>(
        {*info.Cid, *info.CurrentHpinfo->CurrentHp, *info.CurrentHpinfo->CurrentMaxHp});
    // Without this link relicPopup() would not recognise the panel, and it would get no news of
    // points and time.
    if (CachingOccupationPanel) CachingOccupationPanel->plate = this;
}

void UnitNameUI::walkToNpc() {
    // A copy of the reference keeps the hero alive during the call.
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (hero && isAlive()) talkTo(*hero, OwnerUnit);
}

void UnitNameUI::OpenQuestPanel() {
    constexpr uint32_t nothingToSay = 10004094;
    if (!isAlive() || !OwnerUnit->isNpc()) return;
    if (isQuestTalker(*OwnerUnit)) {
        // The talk may change what the quest sign has to show, so the plate is written anew
        // afterwards.
        const Action<bool> talked = bind(this, [this](bool) { UpdateName(); });
        UIMgr::Open<UINpcTalkPanel>({*OwnerUnit->MyUnitInfo->Cid, talked});
    } else if (!OwnerUnit->ShowNPCFunction()) {
        // Reached when the NPC has neither a quest to talk about nor a function to open.
        refuseWith(nothingToSay);
    }
}

}  // namespace halvard
