/*
 * Turns stacks into icon data in the same order. They are marked as items, so UIItemIcon writes
 * even a count of 1.
 */
#include "client/ui/items/RewardIcons.h"

#include "client/net/protocol/items.h"

namespace halvard {

std::vector<UIItemIcon::Data> iconsOf(const std::vector<Rec<ItemInfo>>& stacks) {
    std::vector<UIItemIcon::Data> icons;
    for (const auto& stack : stacks)
        icons.push_back(
            {.Tid = stack->Tid, .Count = stack->Cnt, .Tabletype = uint8_t(eItemType::eItemType_Item)});
    return icons;
}

}  // namespace halvard
