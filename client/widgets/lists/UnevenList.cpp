/*
 * Shows entries of different heights with rows that are reused once their entry has left the view.
 * Show() sums the heights into a top for each entry, and Arrange() finds those in view and gives
 * them rows. onFrame() arranges again only when the view has moved. A null id marks a free row, so
 * entries need ids that are not null and differ from each other.
 */
#include "client/widgets/lists/UnevenList.h"

#include <algorithm>

namespace halvard {

COMPONENT(UnevenList)

Ref<UnevenList> UnevenList::Create(const Ref<ScrollView>& view, FillRow callback) {
    auto list = view->object()->add<UnevenList>();
    list->view_ = view;
    list->callback_ = std::move(callback);
    list->start_ = view->object()->localPosition();
    list->original_ = view->object()->child(0);
    list->original_->setActive(false);
    const Rect row = boundsOf(*list->original_, *view->object());
    list->room_ = SceneObject::create("Room", view->object())->add<Widget>();
    list->room_->setPivot(Pivot::TopLeft);
    list->room_->setSize(int(row.size().x), 0);
    list->room_->object()->setLocalPosition({row.min.x, row.max.y, 0});
    return list;
}

void UnevenList::Show(const std::vector<Entry>& entries) {
    float height = 0;
    entries_.clear();
    for (const Entry& entry : entries) {
        // Heights of 24, 48 and 24 give tops of 0, 24 and 72.
        entries_.push_back({entry, height});
        height += entry.height;
    }
    room_->setHeight(int(std::ceil(height)));
    view_->setEnabled(height > view_->object()->get<Panel>()->clipRect().size().y);
    if (entries_.size() < end_) view_->moveTo(start_);
    Arrange(true);
    if (!entries_.empty()) view_->returnInside();
}

void UnevenList::onFrame() {
    if (arrangedAt_ != Vec2(view_->object()->localPosition())) Arrange(false);
}

void UnevenList::Arrange(bool fillsAll) {
    arrangedAt_ = view_->object()->localPosition();
    const Rect seen = view_->object()->get<Panel>()->clipRect();
    const float top = room_->object()->localPosition().y;
    // Both searches rely on entries lying in order of their tops. With the room's top at 0 and the
    // view's at -100, an entry at 24 and 48 high ends at -72 and is skipped; one at 72 ends at
    // -120 and comes first.
    const auto first = std::ranges::partition_point(
        entries_, [&](const Placed& entry) { return top - entry.top - entry.height >= seen.max.y; });
    const auto end = std::ranges::partition_point(
        entries_, [&](const Placed& entry) { return top - entry.top > seen.min.y; });
    end_ = size_t(end - entries_.begin());

    // Rows are freed before the loop below looks for free ones, which saves clones.
    for (Row& row : rows_)
        if (std::ranges::find(first, end, row.id, &Entry::id) == end) row.id = nullptr;
    for (auto entry = first; entry < end; ++entry) {
        auto row = std::ranges::find(rows_, entry->id, &Row::id);
        const bool isNew = row == rows_.end();
        if (isNew) row = std::ranges::find(rows_, nullptr, &Row::id);
        if (row == rows_.end()) row = rows_.insert(row, {clone(original_, view_->object())});
        row->id = entry->id;
        row->object->setLocalPosition(original_->localPosition() - Vec3(0, entry->top, 0));
        row->object->setActive(true);
        // A row that stays with its entry is filled again only for Show(), as the content may have
        // changed under the same id.
        if (isNew || fillsAll) callback_(size_t(entry - entries_.begin()), row->object);
    }
    // Comes last, so a row reused above is not switched off and on.
    for (const Row& row : rows_)
        if (!row.id) row.object->setActive(false);
}

}  // namespace halvard
