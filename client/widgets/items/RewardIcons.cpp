/*
 * Turns stacks into icon data, marked as belonging to the stack item table, and fills a list with
 * one icon for each entry.
 */
#include "client/widgets/items/RewardIcons.h"

#include "client/net/protocol/items.h"
#include "client/widgets/lists/UISimpleList.h"

namespace halvard {

std::vector<UIItemIcon::Data> iconsOf(const std::vector<Rec<ItemInfo>>& stacks) {
    std::vector<UIItemIcon::Data> icons;
    for (const auto& stack : stacks)
        icons.push_back(
            {.Tid = stack->Tid, .Count = stack->Cnt, .Tabletype = uint8_t(eItemType::eItemType_Item)});
    return icons;
}

std::vector<Ref<UIItemIcon>> showIcons(const Ref<UISimpleList>& list,
                                       const std::vector<UIItemIcon::Data>& things) {
    auto icons = list->Refresh<UIItemIcon>(things.size());
    // Icons and data are paired by position, so the list must not give more icons than were asked
    // for.
    for (size_t i = 0; i < icons.size(); ++i) icons[i]->Init(things[i]);
    return icons;
}

}  // namespace halvard
