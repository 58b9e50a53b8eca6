#pragma once

#include <cstdint>

namespace halvard {

// The order of the inventory.
class InventoryGlobalData {
public:
    void Reset();
    void RemoveItemUid(uint32_t itemTid);  // its stack is used up
};

}  // namespace halvard
