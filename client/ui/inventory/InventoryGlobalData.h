#pragma once

#include "engine/core/NotBuilt.h"

namespace halvard {

// The order of the inventory.
class InventoryGlobalData {
public:
    void Reset() { NOT_BUILT("InventoryGlobalData.Reset"); }
};

}  // namespace halvard
