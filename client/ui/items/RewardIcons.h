#pragma once

// Stacks that the server has given, as reward popups take them.

#include "client/ui/items/UIItemIcon.h"
#include "engine/core/Rec.h"

namespace halvard {

struct ItemInfo;

std::vector<UIItemIcon::Data> iconsOf(const std::vector<Rec<ItemInfo>>& stacks);

}  // namespace halvard
