/*
 * Builds the box for a storage list: the titles stand above the scrolling part and do not move
 * with it, and the empty label shares a stack with the list, so it takes no room of its own.
 */
#include "client/ui/guild/storage/UIGuildStorageGroup_Base.h"

namespace halvard {

UiBox storageList(const UiBox& titles, const ClassInfo& row, uint32_t emptyText) {
    using namespace hint;
    // The names ScrollView, Grid and EmptyLabel are those of the fields in
    // UIGuildStorageGroup_List, so rename them in both places.
    return column({titles, stack({well({paging("ScrollView", "Grid", row, 1)}),
                                  label("EmptyLabel", emptyText).centered().tint(theme::dim)})
                               .fill()})
        .gap(4);
}

}  // namespace halvard
