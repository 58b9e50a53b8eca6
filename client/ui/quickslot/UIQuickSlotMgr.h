#pragma once

// The bar of quick slots.

#include <cstdint>

namespace halvard::UIQuickSlotMgr {

// Such a potion is drunk for as long as its slot is held, and shows no cool time.
constexpr bool IsQuickslotPotion(uint32_t itemTid) {
    return itemTid == 301010021 || itemTid == 301010121 || itemTid == 301010221;
}

// Whether it tells of an item's cool time itself just now.
bool IsNoItemCoolTimeMsg();

}  // namespace halvard::UIQuickSlotMgr
