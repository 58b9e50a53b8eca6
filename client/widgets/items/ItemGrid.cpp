/*
 * Shows a run of cells in a scrolling grid through a paging that reuses slot objects. Init stores
 * the two callbacks, and the first Show builds the paging and wires the taps, so Init has to come
 * before it. From then on Show and Redraw lead through Fill to the stored callback for each cell
 * that needs drawing.
 */
#include "client/widgets/items/ItemGrid.h"

#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"

namespace halvard {

COMPONENT(ItemGrid)
HINTS(ItemGrid,
      stack({scroll("ScrollPanel", {cells("Grid", part<InvenObject>("FittedRow").size(ItemGrid::kSlotSize),
                                          ItemGrid::kColumns)
                                        .gap(ItemGrid::kGap)
                                        .placed(UIPaging::SetRowAside)})
                 .pad(4)
                 .over(-4)})  // room for the badges at the rim
          .width(ItemGrid::kWidth))

size_t ItemGrid::cellsFor(size_t entries, size_t unlocked, size_t buyable) {
    // With 52 entries, 50 unlocked and 10 buyable the count is (52 + 10 + 4) / 5 * 5 = 65, so the
    // last line is full. With 30 entries it is simply 50 + 10.
    if (entries <= unlocked) return unlocked + buyable;
    return (entries + buyable + kColumns - 1) / kColumns * kColumns;
}

void ItemGrid::Init(Action<size_t, InvenObject&> fill, Action<InvenObject&> tapped) {
    fill_ = std::move(fill);
    tapped_ = std::move(tapped);
}

void ItemGrid::Show(size_t cells) {
    if (!paging_) {
        paging_ = UIPaging::Create<InvenObject>(ScrollPanel, Grid);
        // Taps are wired once per slot object, and tapped_ is read at the time of the tap, so a
        // later Init also takes effect here.
        for (const auto& slot : paging_->GetAllObject<InvenObject>())
            onClick(slot->object(), "click", bind(this, [this, slot] { tapped_(*slot); }));
    }
    paging_->Show(std::views::iota(size_t(0), cells), bind<&ItemGrid::Fill>(this));
}

void ItemGrid::StartOver() {
    if (paging_) paging_->StartOver();
}

void ItemGrid::Redraw() {
    if (paging_) paging_->NowAllCallBackObjects();
}

std::vector<Ref<InvenObject>> ItemGrid::slots() const {
    if (!paging_) return {};
    auto all = paging_->GetAllObject<InvenObject>();
    // Inactive slot objects show no cell and may still carry old contents.
    std::erase_if(all, [](const auto& slot) { return !slot->object()->activeSelf(); });
    return all;
}

Ref<InvenObject> ItemGrid::slotOf(const ItemKey& key) const {
    // An empty key finds nothing, rather than the first slot whose key is equally empty.
    for (const auto& slot : slots())
        if (key && slot->key() == key) return slot;
    return nullptr;
}

}  // namespace halvard
