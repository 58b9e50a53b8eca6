#include "client/ui/quickslot/UIQuickSlotMgr.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

bool UIQuickSlotMgr::IsNoItemCoolTimeMsg() {
    NOT_BUILT("UIQuickSlotMgr.IsNoItemCoolTimeMsg");
    return false;
}

uint32_t UIQuickSlotMgr::SelectHpPotionTid() {
    NOT_BUILT("UIQuickSlotMgr.SelectHpPotionTid");
    return 0;
}

void UIQuickSlotMgr::Slot_PotionChange(uint32_t) {
    NOT_BUILT("UIQuickSlotMgr.Slot_PotionChange");
}

void UIQuickSlotMgr::Slot_Delete(uint32_t) {
    NOT_BUILT("UIQuickSlotMgr.Slot_Delete");
}

}  // namespace halvard
