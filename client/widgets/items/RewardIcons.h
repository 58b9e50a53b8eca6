#pragma once

// Lists of rewards: stacks that the server has given as their data, and the icons that show them.

#include "client/net/protocol/forward/items.h"
#include "client/widgets/items/UIItemIcon.h"
#include "engine/core/Rec.h"

namespace halvard {

class UISimpleList;

std::vector<UIItemIcon::Data> iconsOf(const std::vector<Rec<ItemInfo>>& stacks);

// Fills a list of icons, and gives those that show now.
std::vector<Ref<UIItemIcon>> showIcons(const Ref<UISimpleList>& list,
                                       const std::vector<UIItemIcon::Data>& things);

}  // namespace halvard
