#include "client/widgets/lists/UISimpleList.h"

#include "engine/ui/Grid.h"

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
    for (size_t i = 0; i < rows_.size(); ++i) rows_[i]->setActive(i < count);
}

void UISimpleList::RefreshGrid() {
    Grid->reposition();
}

}  // namespace halvard
