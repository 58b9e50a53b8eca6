/*
 * Lays out and fills a card for the player's own character, with class portrait, health and mana
 * bars, attack and defence numbers, a potion slot and a grid of buffs. Battle stats and the potion
 * are refreshed by the events tied in onWake. Health and mana are read again at a steady beat that
 * onEnable starts, and together with the stats.
 */
#include "client/ui/sleep/SleepStatus.h"

#include "client/base/EventListner.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/units.h"
#include "client/ui/character/AttackType.h"
#include "client/ui/character/StatSources.h"
#include "client/ui/hud/CharacterDisplay.h"
#include "client/ui/hud/field/HudBuffIcon.h"
#include "client/ui/hud/field/HudItemSlot.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/parts/ClassIcons.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox sleeper() {
    using namespace hint;
    const auto stat = [](std::string_view name, std::string_view sprite, std::string_view value) {
        return row({icon(name, sprite, 24), label(value)}).gap(6);
    };
    const UiBox points =
        column({filledSprite("HpSprite", theme::health, {label("HpLabel").centered().outlined()}).height(30),
                filledSprite("MpSprite", theme::mana, {label("MpLabel").centered().outlined()}).height(26)})
            .gap(4)
            .fill();
    return column(
        {row({stack({picture("ClassSprite", 58)}).size(72).look(theme::roundFace), points}),
         row({stat("AttackSprite", "hud_attack", "AttackLabel"), stat("Armor", "hud_armor", "PhysicalLabel"),
              stat("Ward", "hud_ward", "MagicLabel"), part("HpPotion")}),
         part<HudBuffGrid>("Buffs")});
}

COMPONENT(SleepStatus)
HINTS(SleepStatus, sleeper().width(360))

void SleepStatus::onWake() {
    onEvent<&SleepStatus::UpdateBattleStat>(this, UpdateStatus);
    onEvent<&SleepStatus::UpdatePotion>(this, ItemDataUpdateEvent);
}

// Fills the whole card at once, since the events tied in onWake only report later changes.
void SleepStatus::onEnable() {
    constexpr int32_t portrait = 2;
    showSprite(ClassSprite, UILogic::GetCharacterClassIcon(NetData::instance()->MyUnitInfo->Cid, portrait));
    UpdateBattleStat();
    UpdatePotion();
    // No event is tied to health and mana here, so the bars are polled.
    start(every(1, [this] { UpdatePlayerHp(); }));
}

void SleepStatus::UpdateBattleStat() {
    // N0 drops decimals and groups the digits, so 12345 shows as 12,345.
    const auto show = [](Label& label, int32_t value) { label.setText(formatText("{0:N0}", value)); };
    UIMgr::SetSprite(AttackSprite, UILogic::GetMyCharacterClassAttackIcon());
    show(*AttackLabel, UIFormula::PlayerStatAtk());
    show(*PhysicalLabel, UIFormula::PlayerStatPhysicalDef());
    show(*MagicLabel, UIFormula::PlayerStatMagicDef());
    // Redraws the bars along with the stats instead of leaving them to the next beat.
    UpdatePlayerHp();
}

void SleepStatus::UpdatePlayerHp() {
    UILogic::SetCharacterHpMP(*HpLabel, *MpLabel, *HpSprite, *MpSprite);
}

// Asks the quick slots for the chosen potion each time, so no item id is kept here that could grow
// stale.
void SleepStatus::UpdatePotion() {
    HpPotion->SetData(UIQuickSlotMgr::SelectHpPotionTid(), false);
}

}  // namespace halvard
