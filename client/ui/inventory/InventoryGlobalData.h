#pragma once

#include <cstdint>

namespace halvard {

// The order of the inventory.
class InventoryGlobalData {
public:
    void Reset();
    void LoadInventoryData();              // of the character that has logged in
    void RemoveItemUid(uint32_t itemTid);  // its stack is used up
};

}  // namespace halvard
