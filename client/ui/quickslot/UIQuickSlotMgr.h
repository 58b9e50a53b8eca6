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

// The potion that is drunk at low health has a slot of its own. A change fires UIQuickSlotUpdateEvent.
inline constexpr uint32_t HpPotionSlotIndex = 9999;
uint32_t SelectHpPotionTid();  // 0 for none
void Slot_PotionChange(uint32_t itemTid);
void Slot_Delete(uint32_t slot);

}  // namespace halvard::UIQuickSlotMgr
