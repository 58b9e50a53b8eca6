#include "client/ui/enchant/EquipmentEnchantPanel.h"

#include "client/game/store/InventoryStore.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

void EquipmentEnchantPanel::OnChangPanelTab(int32_t /*tab*/) {
    NOT_BUILT("EquipmentEnchantPanel.OnChangPanelTab");
}

void EquipmentEnchantPanel::SelectScroll(uint32_t /*itemTid*/) {
    NOT_BUILT("EquipmentEnchantPanel.SelectScroll");
}

void EquipmentEnchantPanel::SelectPiece(eItemType, uint64_t) {
    NOT_BUILT("EquipmentEnchantPanel.SelectPiece");
}

void EquipmentEnchantPanel::onEnable() {
    UIBasePanel::onEnable();
    InventoryStore::instance()->isEnchanting = true;
}

void EquipmentEnchantPanel::onDisable() {
    UIBasePanel::onDisable();
    InventoryStore::instance()->isEnchanting = false;
}

}  // namespace halvard
