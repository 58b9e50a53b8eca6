#pragma once

// The bar of quick slots.

namespace halvard::UIQuickSlotMgr {

// Whether it tells of an item's cool time itself just now.
bool IsNoItemCoolTimeMsg();

}  // namespace halvard::UIQuickSlotMgr
