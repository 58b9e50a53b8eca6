#pragma once

namespace halvard {

// The order of the inventory.
class InventoryGlobalData {
public:
    void Reset();
};

}  // namespace halvard
