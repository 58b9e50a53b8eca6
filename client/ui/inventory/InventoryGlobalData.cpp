/*
 * The three operations touch no stored order: each hands its own qualified name to NOT_BUILT, and
 * RemoveItemUid ignores its argument.
 */
#include "client/ui/inventory/InventoryGlobalData.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void InventoryGlobalData::Reset() {
    NOT_BUILT("InventoryGlobalData.Reset");
}

void InventoryGlobalData::RemoveItemUid(uint32_t /*itemTid*/) {
    NOT_BUILT("InventoryGlobalData.RemoveItemUid");
}

void InventoryGlobalData::LoadInventoryData() {
    NOT_BUILT("InventoryGlobalData.LoadInventoryData");
}

}  // namespace halvard
