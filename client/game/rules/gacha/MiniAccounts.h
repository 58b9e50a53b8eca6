#pragma once

// What the player has won in the small game.

#include <cstdint>

namespace halvard::MiniAccounts {

struct EquipItemData {
    uint32_t tid = 0, cnt = 0, grade = 0;
};

}  // namespace halvard::MiniAccounts
