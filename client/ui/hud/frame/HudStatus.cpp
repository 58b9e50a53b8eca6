/*
 * Shows the player's portrait, health, mana, battle stats, crime points and buffs, and opens the
 * character's and the buffs' panels from them. Refresh() redraws everything on news of stats,
 * equipment, settings or buffs, and refreshSoon() does so after a short wait. Health and mana are
 * also compared in onLateFrame(), so they follow changes that no event announces. The battle stats
 * wait until SetUpdateBattleStat() allows them and loading is complete.
 */
#include "client/ui/hud/frame/HudStatus.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/CardEvents.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/units.h"
#include "client/services/Leaving.h"
#include "client/ui/buffs/PopupBuffPanel.h"
#include "client/ui/character/AttackType.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/character/StatSources.h"
#include "client/ui/hud/CharacterDisplay.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/jewels/JewelEquipPopupPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/parts/ClassIcons.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox statusLayout() {
    using namespace hint;
    // The second name is the label's, so that the icon and the figure beside it become separate
    // fields.
    const auto stat = [](std::string_view name, std::string_view sprite, std::string_view value) {
        return row({icon(name, sprite, 22), hudLabel(value, 15).width(38)}).gap(2);
    };
    const UiBox portrait =
        stack("ClassButton", {picture("ClassBgSprite", 58).mayBeEmpty(),
                              badge(ERedDotPoints::HUD_CHARACTERINFO).at(Pivot::TopRight, 2)})
            .size(80)
            .look(theme::roundFace);
    const UiBox bars = column({
        filledSprite("HpSprite", theme::health, {hudLabel("HpLabel", 16).centered()}).height(26),
        filledSprite("MpSprite", theme::mana, {hudLabel("MpLabel", 14).centered()}).height(22),
        row({stat("AttackSprite", "hud_attack", "AttackLabel"),
             stat("PhysicalSprite", "hud_armor", "PhysicalLabel"),
             stat("MagicSprite", "hud_ward", "MagicLabel"),
             stat("PrisonSprite", "hud_crime", "CrimePointLabel")})
            .gap(0)
            .pad(4, 2)
            .look(theme::glass),
    });
    // The whole place for buffs serves as a button, with the bonus button lying inside it.
    const UiBox buffs = place(HudPlace::Buffs)
                            .as("BuffButton")
                            .holding({roundButton("BonusButton", "hud_bonus", 36).at(Pivot::TopLeft)});
    return column({row({portrait, bars.gap(2).width(256)}).gap(4), buffs}).gap(6);
}

COMPONENT(HudStatus)
HINTS(HudStatus, statusLayout())

bool isOpenNpcFunctions() {
    using UIPanelCloser::shownScreen;
    // Besides the two clicks here, HudLevel asks this before it opens the tendency panel.
    return shownScreen("NPCPurchaseShopPanel") || shownScreen("NPCShopPanel") || shownScreen("StoragePanel");
}

// Makes room for a panel just opened: the caller names the other of the two, and the rest are the
// same for both. The item popup is dismissed only if the jewel panel is found, after that panel
// has closed its own information.
static void leaveStatusRivals(std::string_view rival) {
    UIPanelCloser::Leave({rival, "PopupBuffDetailPanel", "CitizenShipPanel"});
    if (const auto jewels = findOne<JewelEquipPopupPanel>()) {
        jewels->CloseInfoPanel();
        UIPanelCloser::Leave({"-ItemInfoPopup"});
    }
}

static void toggleCharacterInfo() {
    if (isOpenNpcFunctions()) return;
    // A second click closes the panel, and leaves the others as they are.
    if (const auto shown = UIPanelCloser::shownScreen("CharacterInfoPanel")) return shown->DelayedHide();
    UIMgr::Open<CharacterInfoPanel>();
    leaveStatusRivals("PopupBuffPanel");
}

static void openBuffList() {
    if (isOpenNpcFunctions()) return;
    // Unlike the character panel, this is no toggle: a further click asks for the list again.
    UIMgr::Open<PopupBuffPanel>({CharacterMgr::instance()->MainPlayer});
    leaveStatusRivals("-CharacterInfoPanel");
}

void HudStatus::onWake() {
    onClick(ClassButton, eUISoundCommon::Confirm, toggleCharacterInfo);
    onClick(BuffButton, eUISoundCommon::Confirm, openBuffList);
    onClick(BonusButton, eUISoundCommon::Confirm, openBuffList);
    // These redraw at once; the two events below go through the delay of refreshSoon().
    onEvent<&HudStatus::Refresh>(this, UpdateStatus, UpdateTendency, EquipmentDataUpdateEvent, SettingChanged,
                                 BuffUpdateEvent);
    onEvent<&HudStatus::refreshSoon>(this, OnPolymorphSommon, PresetUpdateEvent);
}

void HudStatus::SetUpdateBattleStat(bool update) {
    isUpdateBattleStat = update;
    // Catches up on the stats that Refresh() skipped while updates were off.
    if (update) Refresh();
}

// The new stats follow the news of the change.
void HudStatus::refreshSoon() {
    after(0.3f, [this] { Refresh(); });
}

void HudStatus::Refresh() {
    constexpr uint32_t number = 10000429;
    constexpr int32_t portrait = 2;
    const auto net = NetData::instance();
    // Comes ahead of the check for loading, so health, portrait, crime points and buffs are drawn
    // even while the battle stats are held back.
    UpdateHp();
    UIMgr::SetSprite(ClassBgSprite, UILogic::GetCharacterClassIcon(net->MyUnitInfo->Cid, portrait));
    UIMgr::SetSprite(AttackSprite, UILogic::GetMyCharacterClassAttackIcon());
    CrimePointLabel->setText(GetLocale(number, net->MainUserInfo->iCrimePoint));
    // Without buffs a sign leads to the lasting bonuses, and the rest of their room is ground like any other.
    const bool hasBuffs = !UILogic::HudBuffUpdate(1).empty();
    // The touch is switched off and not the object, because the bonus button is a child of it and
    // would vanish too.
    BuffButton->get<TouchArea>()->setEnabled(hasBuffs);
    BonusButton->setActive(!hasBuffs);
    if (!isUpdateBattleStat || !net->IsLodingComplete) return;  // until then there are no stats
    // Zero means that figures are shown. Otherwise the labels are emptied, so that old numbers do
    // not stay behind; UpdateHp() passes on the same choice.
    const bool isShown = get(Setting::CharacterBtn1) == 0;
    AttackLabel->setText(isShown ? GetLocale(number, UIFormula::PlayerStatAtk()) : "");
    PhysicalLabel->setText(isShown ? GetLocale(number, UIFormula::PlayerStatPhysicalDef()) : "");
    MagicLabel->setText(isShown ? GetLocale(number, UIFormula::PlayerStatMagicDef()) : "");
}

void HudStatus::UpdateHp() {
    // While reconnecting, the last figures stay in place.
    if (UILogic::IsReconnectTrying()) return;
    UILogic::SetCharacterHpMP(*HpLabel, *MpLabel, *HpSprite, *MpSprite, get(Setting::CharacterBtn1) == 0);
}

void HudStatus::onLateFrame() {
    const auto& points = NetData::instance()->MyUnitInfo->CurrentHpinfo;
    // There may be no points yet, and then there is nothing to compare.
    if (!points) return;
    const std::array<int32_t, 4> now = {points->CurrentHp, points->CurrentMaxHp, points->CurrentMp,
                                        points->CurrentMaxMp};
    // Stores the new four and compares them with the old in one step, so the labels are redrawn
    // only on a change. Going from 500 of 800 health to 480 redraws once; the next call finds 480
    // on both sides and does nothing.
    if (std::exchange(shownPoints_, now) != now) UpdateHp();
}

}  // namespace halvard
