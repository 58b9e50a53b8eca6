/*
 * Connects the potion slot of the HUD to UIQuickSlotMgr, which is asked for the choice each time
 * and told of each change, so no second copy can drift from it. The sweep over the icon is redrawn
 * every late frame.
 */
#include "client/ui/hud/field/HUDPanel_Potion.h"

#include "client/data/ItemLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/items/ItemTimes.h"
#include "client/services/SoundMgr.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/CoolTimeSweep.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(HUDPanel_Potion)
HINTS(HUDPanel_Potion,
      HudItemSlot::layout("potion_red",
                          {stack("CoolTimeSprite")
                               .look(theme::white)
                               .tint({0, 0, 0, 0.65f})
                               .over(4)
                               .with<Sprite>([](Sprite& sweep) { sweep.filling = Filling::Anticlockwise; })}))

uint32_t HUDPanel_Potion::chosen() const {
    return UIQuickSlotMgr::SelectHpPotionTid();
}

void HUDPanel_Potion::choose(uint32_t tid) {
    SoundMgr::PlayTableSound("Item_Pick_Potion_C", eSoundLayer::All);
    UIQuickSlotMgr::Slot_PotionChange(tid);
}

void HUDPanel_Potion::clear() {
    // Empties the manager's slot for health potions by its fixed index, whichever potion is in it.
    UIQuickSlotMgr::Slot_Delete(UIQuickSlotMgr::HpPotionSlotIndex);
}

void HUDPanel_Potion::onLateFrame() {
    // The fill is the share of the cooldown that is left, so it shrinks as time runs and needs no
    // event to end it.
    CoolTimeSprite->setFill(shareLeft(UILogic::coolTimeOf(LowDataMgr::GetItemInfo(Chosen->ItemTid))));
}

}  // namespace halvard
