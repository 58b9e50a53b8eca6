#include "client/ui/guild/storage/UIGuildStorageGroup_Base.h"

namespace halvard {

UiBox storageList(const UiBox& titles, const ClassInfo& row, uint32_t emptyText) {
    using namespace hint;
    return column({titles, stack({well({paging("ScrollView", "Grid", row, 1)}),
                                  label("EmptyLabel", emptyText).centered().tint(theme::dim)})
                               .fill()})
        .gap(4);
}

void UIGuildStorageGroup_List::MakeList(const ClassInfo& row, UIPaging::FillRow fill) {
    constexpr size_t rows = 10;
    list_ = UIPaging::CreatePaging(ScrollView, Grid, std::string(row.name).c_str(), {.CreateObjCnt = rows},
                                   std::move(fill));
}

void UIGuildStorageGroup_List::ShowList(size_t entries) {
    EmptyLabel->setActive(entries == 0);
    list_->ResizeInPlace(entries);
}

}  // namespace halvard
