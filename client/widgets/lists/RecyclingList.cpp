/*
 * Shows many entries with few rows: rows_ keeps them in entry order, and its front stands at line
 * firstLine_. setUp() comes first, then makeRows(), then restart() or resize(), which place and
 * fill the rows and size room_ to span all entries. From then on onFrame() compares the view's
 * position with start_ and moves a line of rows to the other end when the rows are off centre.
 */
#include "client/widgets/lists/RecyclingList.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/ui/Scroll.h"

namespace halvard {

constexpr int behindRows = -1, beforeRows = 1000;  // depths

Ref<SceneObject> RecyclingList::GetObject(size_t index) const {
    // An index before the first row wraps round to a huge number, so the one comparison below
    // refuses both ends.
    const size_t row = index - firstLine_ * cells_.perLine;
    return row < rows_.size() ? rows_[row] : nullptr;
}

bool RecyclingList::isMovable() const {
    auto panel = view_->object()->get<Panel>();
    if (!panel) return true;
    const Vec2 hidden = view_->contentBounds().size() - panel->clipRect().size();
    return (view_->movement == Movement::Vertical ? hidden.y : hidden.x) > 0;
}

void RecyclingList::setUp(Ref<ScrollView> view, const Cells& cells) {
    view_ = std::move(view);
    // The new list may already be on the object, hence the check against this. The view goes back
    // to the old start first, as start_ is read from its position below.
    if (auto before = view_->object()->get<RecyclingList>(); before && before != this) {
        view_->moveTo(before->start_);
        before->destroyRows();
        destroyNow(before->room_->object());
        destroyNow(before);
    }
    start_ = view_->object()->localPosition();
    cells_ = cells;
    room_ = SceneObject::create("Room", view_->object())->add<Widget>();
    room_->depth = behindRows;  // a finger between two rows drags too
    room_->object()->add<TouchArea>();
    room_->object()->add<DragScroll>();
}

void RecyclingList::makeRows(const Ref<SceneObject>& original, const Ref<SceneObject>& parent, size_t count,
                             float scale) {
    if (!original) return;
    // Rounds up to whole lines, as moveLine() moves whole ones: 10 rows at 4 a line become 12.
    while (rows_.size() < count || rows_.size() % cells_.perLine != 0) {
        auto row = clone(original, parent);
        row->setLocalRotation(noRotation);
        row->setLocalScale(Vec3(scale));
        row->getOrAdd<TouchArea>();
        row->setActive(true);
        rows_.push_back(row);
    }
}

void RecyclingList::destroyRows() {
    for (const auto& row : std::exchange(rows_, {})) destroyNow(row);
}

void RecyclingList::restart(size_t entries) {
    cancel("Taps");
    room_->depth = behindRows;
    entries_ = entries;
    firstLine_ = 0;
    view_->moveTo(start_);
    for (size_t i = 0; i < rows_.size(); ++i) place(i);
    makeRoom();
}

void RecyclingList::resize(size_t entries) {
    if (entries < entries_) refuseTaps();
    entries_ = entries;
    // Needs the new entries_. With 3 lines of rows at 4 a line, 20 entries make 5 lines, so
    // firstLine_ falls from 7 to 2.
    firstLine_ = std::min(firstLine_, lastFirstLine());
    for (size_t i = 0; i < rows_.size(); ++i) place(i);
    makeRoom();
    const bool isAtStart = Vec2(view_->object()->localPosition()) == start_;
    if (entries > 0 && !isAtStart) view_->returnInside();
}

// Another row has just slid under the finger that taps.
void RecyclingList::refuseTaps() {
    constexpr float untilNoticed = 0.5f;
    room_->depth = beforeRows;
    cancel("Taps");
    after(untilNoticed, "Taps", [this] { room_->depth = behindRows; });
}

void RecyclingList::fillAll() {
    for (size_t i = 0; i < rows_.size(); ++i) fill(firstLine_ * cells_.perLine + i, rows_[i]);
}

void RecyclingList::place(size_t row) {
    const size_t index = firstLine_ * cells_.perLine + row;
    const size_t line = index / cells_.perLine, column = index % cells_.perLine;
    rows_[row]->setLocalPosition({cells_.toNext * float(column) + cells_.toNextLine * float(line), 0});
    rows_[row]->setName(std::to_string(index));
    fill(index, rows_[row]);
}

// The rows that the view does not show lie half above and half below it.
void RecyclingList::onFrame() {
    if (rows_.empty()) return;
    auto panel = view_->object()->get<Panel>();
    if (!panel) return;
    // A dot product with this counts in lines: for a step of (0, -100) it is (0, -0.01), and a
    // view that stands 250 higher has moved 2.5 lines.
    const Vec2 line = cells_.toNextLine / glm::dot(cells_.toNextLine, cells_.toNextLine);
    const Vec2 moved = start_ - Vec2(view_->object()->localPosition());
    const size_t lines = rows_.size() / cells_.perLine;
    const float shown = std::abs(glm::dot(panel->clipRect().size(), line));
    // With 8 lines, 4 of them shown, 2 should be spare at each end. Moved by 5.6 with firstLine_ 3
    // gives 0.6, so a line moves and leaves -0.4. The limit of a half keeps it from going straight
    // back.
    const float tooFar = glm::dot(moved, line) - float(firstLine_) - (float(lines) - shown) / 2;
    if (firstLine_ < lastFirstLine() && tooFar > 0.5f)
        moveLine(true);
    else if (firstLine_ > 0 && tooFar < -0.5f)
        moveLine(false);
}

size_t RecyclingList::lastFirstLine() const {
    return lineCount() - std::min(lineCount(), rows_.size() / cells_.perLine);
}

void RecyclingList::moveLine(bool toEnd) {
    const size_t perLine = cells_.perLine, rest = rows_.size() - perLine;
    std::rotate(rows_.begin(), rows_.begin() + ptrdiff_t(toEnd ? perLine : rest), rows_.end());
    toEnd ? ++firstLine_ : --firstLine_;
    // firstLine_ must have changed by now, as place() reads it. fill() may destroy the rows, so
    // the loop asks each time.
    for (size_t i = 0; i < perLine && !rows_.empty(); ++i) place(toEnd ? rest + i : i);
}

void RecyclingList::makeRoom() {
    room_->object()->setActive(entries_ > 0 && !rows_.empty());
    // With no entries, lineCount() - 1 would wrap round.
    if (!room_->object()->activeSelf()) return;
    const Rect row = boundsOf(*rows_.front(), *view_->object());
    const Vec2 first = -cells_.toNextLine * float(firstLine_);
    const Vec2 last = first + cells_.toNextLine * float(lineCount() - 1) +
                      cells_.toNext * float(std::min(entries_, cells_.perLine) - 1);
    setRoom({row.min + glm::min(first, last), row.max + glm::max(first, last)});
}

void RecyclingList::setRoom(const Rect& all) {
    // 1e9 also fits an int, where a larger float might not.
    const Vec2 size = glm::min(all.size(), Vec2(1e9f));  // a server may name any number of entries
    room_->setSize(int(size.x), int(size.y));
    room_->object()->setLocalPosition({all.center(), 0});
}

}  // namespace halvard
