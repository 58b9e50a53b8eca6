#include "client/ui/inventory/InventoryGlobalData.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void InventoryGlobalData::Reset() {
    NOT_BUILT("InventoryGlobalData.Reset");
}

}  // namespace halvard
