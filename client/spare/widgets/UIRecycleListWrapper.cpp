/*
 * Shows a long list with few rows. Waking measures the sample row and makes enough copies to cover
 * the view; the base class then asks through fill for each row's entry, and InitializeItem shows
 * or hides the row and tells it its index.
 */
#include "client/spare/widgets/UIRecycleListWrapper.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Scroll.h"

namespace halvard {

COMPONENT(UIRecycleListItem)
COMPONENT(UIRecycleListWrapper)

void UIRecycleListItem::InitializeItem(int32_t shownIndex, const Ref<UIRecycleListWrapper>& list) {
    index = shownIndex;
    Parent = list;
}

void UIRecycleListWrapper::onWake() {
    auto scroll = object()->inParents<ScrollView>();
    auto panel = scroll ? scroll->object()->get<Panel>() : nullptr;
    if (!panel || !basicItem) return;
    const int axis = scroll->movement == Movement::Horizontal ? 0 : 1;
    const float size = std::ceil(boundsOf(*basicItem, *basicItem).size()[axis] + offsetItemSize[axis]);
    if (size <= 0) return;
    Cells cells;
    cells.toNextLine[axis] = isReverseIndex ? size : -size;
    setUp(scroll, cells);
    // Three rows more than fit whole: a view of 500 with rows of 100 gets 8.
    makeRows(basicItem, object(), size_t(panel->clipRect().size()[axis] / size) + 3, 1);
    basicItem->setActive(false);
    restart(size_t(maxSize));
}

void UIRecycleListWrapper::InitList(int32_t count, bool reset) {
    // There are no rows before waking or if the setup gave up, and the count is then dropped.
    if (GetAllObjects().empty()) return;
    maxSize = std::max(count, 0);
    reset ? restart(size_t(maxSize)) : resize(size_t(maxSize));
}

void UIRecycleListWrapper::Refresh(int32_t index) {
    if (auto row = GetObject(size_t(index))) InitializeItem(row, index);
}

float UIRecycleListWrapper::GetDragAmount() const {
    const Rect content = view()->contentBounds(), shown = view()->object()->get<Panel>()->clipRect();
    const Vec2 hidden = content.size() - shown.size();
    if (!isMovable()) return 0;
    // The scrolled part of what doesn't fit: content of 1000 in a view of 400, moved by 150, gives
    // 0.25.
    const float amount = view()->movement == Movement::Horizontal ? (shown.min.x - content.min.x) / hidden.x
                                                                  : (content.max.y - shown.max.y) / hidden.y;
    return std::clamp(amount, 0.0f, 1.0f);
}

void UIRecycleListWrapper::InitializeItem(const Ref<SceneObject>& row, int32_t index) {
    // Comes first, as the check below reads the new state.
    row->setActive(index < maxSize);
    if (auto item = row->get<UIRecycleListItem>(); item && row->activeSelf())
        item->InitializeItem(index, Ref<UIRecycleListWrapper>(this));
}

}  // namespace halvard
