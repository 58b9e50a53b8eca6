/*
 * Marks an enchant step as running for as long as the object lives. The constructor sets
 * EventActive on the page and isEnchanting in the store and stops two HUD updates. The destructor
 * takes all this back and then fires the update events for the things it was given.
 */
#include "client/ui/enchant/RunningStep.h"

#include "client/base/EventListner.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/store/InventoryStore.h"
#include "client/services/HUDPanel.h"
#include "client/ui/enchant/EquipmentEnchant_Base.h"
#include "client/ui/hud/field/HUDPanel_SubMoney.h"
#include "engine/objects/Engine.h"

namespace halvard {

static void holdBack(bool isHeld) {
    InventoryStore::instance()->isEnchanting = isHeld;
    HUDPanel::SetUpdateBattleStat(!isHeld);
    UILogic::ActiveHudSubMoneyItemUpdateEvent(!isHeld);
}

RunningStep::RunningStep(const Ref<EquipmentEnchant_Base>& page, std::vector<ItemKey> things)
    : page_(page), things_(std::move(things)) {
    page_->EventActive = true;
    holdBack(true);
}

// A jewel also changes the piece that holds it. The store itself tells of stacks.
static void announce(const ItemKey& thing) {
    if (thing.kind == eItemType::eItemType_Equipment) fire(EquipmentDataUpdateEvent, thing.number);
    if (thing.kind != eItemType::eItemType_Jewel) return;
    fire(JewelDataUpdateEvent, thing.number);
    const auto jewel = recordIn<JewelInfo>(thing.find());
    if (jewel && jewel->EquipmentGsn != 0) fire(EquipmentDataUpdateEvent, jewel->EquipmentGsn);
}

RunningStep::~RunningStep() {
    if (engine().quitting()) return;
    // The holds are lifted before the events are fired, so that listeners find the page free and
    // the HUD updating again.
    guarded(page_.get(), [this] {
        page_->EventActive = false;
        holdBack(false);
    });
    for (const ItemKey& thing : things_) guarded(page_.get(), [&] { announce(thing); });
}

}  // namespace halvard
