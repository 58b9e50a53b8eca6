/*
 * Turns a slot number into its record, its content and the key under which the thing is found. A
 * slot without a record yields empty content, which tests as false.
 */
#include "client/ui/quickslot/SlotContent.h"

#include "client/game/store/InventoryStore.h"
#include "client/game/store/SkillStore.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"

namespace halvard {

Rec<QuickSlotInfo> quickSlot(uint32_t slot) {
    return findBy(SkillStore::instance()->QuickSlotInfos, &QuickSlotInfo::Slot, slot);
}

SlotContent SlotContent::in(uint32_t slot) {
    const auto record = quickSlot(slot);
    return record ? of(*record) : SlotContent();
}

bool SlotContent::isQuickPotion() const {
    // The gsn is a table id only for a stack, so that is checked before it is compared with
    // potions.
    return isItem() && key().isStack() && UIQuickSlotMgr::IsQuickslotPotion(gsn);
}

ItemKey SlotContent::key() const {
    if (type == eQuickSlotType::eQuickSlotType_Equipment) return {eItemType::eItemType_Equipment, gsn};
    if (type == eQuickSlotType::eQuickSlotType_Rune) return {eItemType::eItemType_Rune, gsn};
    if (!isItem()) return {};
    // Stacks and time-limited items share one slot type. A gsn found among the time-limited ones
    // marks the key as such; otherwise it is read as the id of a stack.
    const auto timeLimited =
        findBy(InventoryStore::instance()->UniqueItemInfos, &UniqueItemInfo::unique_item_gsn, gsn);
    return {eItemType::eItemType_Item, gsn, bool(timeLimited)};
}

}  // namespace halvard
