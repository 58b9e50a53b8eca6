/*
 * Shows as many rows as asked for by switching them on and off. The first is Prefab itself, and
 * clones follow as more are needed. Refresh() calls show(), lays out the grid if asked to, then
 * returns the components of the active rows.
 */
#include "client/widgets/lists/UISimpleList.h"

#include <algorithm>

#include "engine/ui/Grid.h"
#include "engine/ui/Scroll.h"

namespace halvard {

COMPONENT(UISimpleList)

void UISimpleList::Init(const Ref<SceneObject>& prefab) {
    if (!Prefab) Prefab = prefab;
}

void UISimpleList::show(size_t count) {
    if (!Prefab) return;
    if (rows_.empty()) rows_.push_back(Prefab);
    while (rows_.size() < count) {
        auto row = clone(Prefab, Grid->object());
        row->setLocalPosition(Vec3(0));
        rows_.push_back(row);
    }
    // Counted before the loop below changes it.
    const auto before = size_t(std::ranges::count_if(rows_, &SceneObject::activeSelf));
    for (size_t i = 0; i < rows_.size(); ++i) rows_[i]->setActive(i < count);
    // The view may have been scrolled beyond the new end.
    const auto view = object()->parent() ? object()->parent()->get<ScrollView>() : nullptr;
    if (view && count > 0 && (count < before || before == 0)) view->returnInside();
}

void UISimpleList::RefreshGrid() {
    Grid->reposition();
}

int UISimpleList::PushDown(const std::vector<Ref<SceneObject>>& below) {
    // With 7 children at 3 a line and cells 40 high, 2 more lines make 80; after a last call of
    // 40, the objects move down by 40. A shorter list moves them up.
    const int moreLines = (std::max(int(Grid->children().size()), 1) - 1) / Grid->maxPerLine;
    const int height = moreLines * int(Grid->cellHeight), by = height - std::exchange(pushed_, height);
    for (const auto& object : below) object->setLocalPosition(object->localPosition() - Vec3(0, by, 0));
    return by;
}

}  // namespace halvard
