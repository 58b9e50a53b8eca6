#pragma once

// Any number of slots, five in a line, of which only those in sight exist. It is as high as its box.
//
//     Slots->Init(bind<&BagPanel::FillSlot>(this), bind<&BagPanel::TapSlot>(this));   // once
//     Slots->Show(things_.size());                                                    // whenever they change

#include "client/widgets/items/InvenObject.h"

namespace halvard {

class Grid;
class ScrollView;
class UIPaging;

class ItemGrid : public Component {
public:
    static constexpr size_t kColumns = 5;
    static constexpr float kSlotSize = 76, kGap = 6, kWidth = kColumns * (kSlotSize + kGap) - kGap;

    Ref<ScrollView> ScrollPanel;
    Ref<halvard::Grid> Grid;
    FIELDS(ItemGrid, ScrollPanel, Grid)

    // All entries have a cell, also those beyond the unlocked ones, and so has each slot that can be bought.
    static size_t cellsFor(size_t entries, size_t unlocked, size_t buyable);

    void Init(Action<size_t, InvenObject&> fill, Action<InvenObject&> tapped);
    void Show(size_t cells);  // it stays where it was scrolled to
    void StartOver();         // what is shown next is shown from the start
    void Redraw();

    // Of those that exist now.
    std::vector<Ref<InvenObject>> slots() const;
    Ref<InvenObject> slotOf(const ItemKey& key) const;

private:
    void Fill(InvenObject& slot, size_t index) { fill_(index, slot); }

    Action<size_t, InvenObject&> fill_;
    Action<InvenObject&> tapped_;
    Ref<UIPaging> paging_;  // from the first Show on
};

}  // namespace halvard
