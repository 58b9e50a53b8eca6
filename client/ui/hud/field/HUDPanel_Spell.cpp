/*
 * Shows the magic bullet of the current preset and asks the server to change it. A choice runs
 * through SetPresetSpell and a removal through ReleasePresetSpell, and both meet in equip. Nothing
 * changes here until the server's answer arrives, when the hero is told and the slot is redrawn.
 */
#include "client/ui/hud/field/HUDPanel_Spell.h"

#include "client/data/Codes.h"
#include "client/data/UIConstants.h"
#include "client/game/rules/items/ItemCalls.h"
#include "client/game/store/PresetStore.h"
#include "client/services/SoundMgr.h"
#include "client/services/Toasts.h"
#include "client/ui/bullets/MagicBulletHelper.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(HUDPanel_Spell)
HINTS(HUDPanel_Spell, HudItemSlot::layout("hud_bullet"))

std::vector<uint32_t> HUDPanel_Spell::choices() const {
    auto bullets = itemsOf("MagicBulletSlotSetting");
    // Sorted by tid, so the order does not depend on that of the setting.
    std::ranges::sort(bullets);
    return bullets;
}

uint32_t HUDPanel_Spell::chosen() const {
    return PresetStore::instance()->current().ManaBullet;
}

void HUDPanel_Spell::decorate(HudSlotItem& item) const {
    // An empty slot has tid 0 and counts as untrained, without asking the helper.
    const float training = item.ItemTid ? MagicBulletHelper::GetMagicBulletExpAmount(item.ItemTid) : 0;
    // The tid itself serves as the value of the enum; one that is neither ATTACK nor DEFENSE gets
    // the general progress colour.
    const auto kind = eMagicBulletType(item.ItemTid);
    item.ExpSprite->object()->setActive(true);
    item.ExpSprite->setFill(training);
    item.ExpSprite->color = kind == eMagicBulletType::ATTACK    ? UIConstants::MagicBulletExpAttackColor
                            : kind == eMagicBulletType::DEFENSE ? UIConstants::MagicBulletExpDefenseColor
                                                                : theme::progress;
    // Training is a share, so 1 means a full bar, and the sign for a level-up appears.
    item.LevelUpObject->setActive(training >= 1);
}

void HUDPanel_Spell::choose(uint32_t tid) {
    SoundMgr::PlayTableSound("Item_Pick_Soulshot", eSoundLayer::All);
    // The sound is played in any case, but choosing the same bullet again sends no request.
    if (tid != chosen()) SetPresetSpell(tid);
}

void HUDPanel_Spell::clear() {
    SoundMgr::PlayTableSound("Item_Drop_Soulshot", eSoundLayer::All);
    if (chosen() != 0) ReleasePresetSpell();
}

void HUDPanel_Spell::SetPresetSpell(uint32_t tid) {
    constexpr uint32_t noBullet = 19000586;
    // Zero is refused here because to equip it means to remove the bullet; ReleasePresetSpell
    // calls equip(0) directly.
    if (tid == 0) return refuseWith(noBullet);
    equip(tid);
}

void HUDPanel_Spell::equip(uint32_t tid) {
    UILogic::ServerEquipManaBullet(tid, bind(this, [this, tid](bool isEquipped) {
                                       if (!isEquipped) return;
                                       // There may be no hero at the moment of the answer; the
                                       // slot is redrawn all the same.
                                       if (const auto hero = CharacterMgr::instance()->MainPlayer)
                                           hero->SetEquipMagicBulletTid(tid);
                                       Refresh();
                                   }));
}

}  // namespace halvard
