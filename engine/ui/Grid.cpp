/*
 * Arranges an object's active children by writing their local positions. Both layouts work out
 * places that run right and down from zero, let one helper shift the whole to its pivot, and call
 * onReposition last. A grid takes fixed steps, while a table measures all children before it
 * places the first, as a late row can still widen a column.
 */
#include "engine/ui/Grid.h"

namespace halvard {

COMPONENT(Grid)
COMPONENT(Table)

namespace {

// Puts children at places that go right and down from the origin, shifted so that the pivot point of the
// whole, which goes down to the end, lies at the origin.
void place(const std::vector<Ref<SceneObject>>& children, const std::vector<Vec2>& places, Vec2 end,
           Pivot pivot) {
    // Places at 0, 100 and 200 with a pivot halfway across shift by 100, to -100, 0 and 100.
    Vec2 point = pivotPoint(pivot), shift = end * Vec2(point.x, 1 - point.y);
    for (size_t i = 0; i < children.size(); ++i)
        children[i]->setLocalPosition({places[i] - shift, children[i]->localPosition().z});
}

}  // namespace

std::vector<Ref<SceneObject>> Layout::children() const {
    std::vector<Ref<SceneObject>> active;
    for (int i = 0; i < object()->childCount(); ++i)
        if (auto child = object()->child(i); child->activeSelf()) active.push_back(child);
    return active;
}

void Grid::reposition() {
    auto active = children();
    std::vector<Vec2> places;
    int lastColumn = 0, lastRow = 0;
    int perLine = maxPerLine > 0 ? maxPerLine : std::max(int(active.size()), 1);
    for (int i = 0; i < int(active.size()); ++i) {
        int column = i % perLine, row = i / perLine;
        // Going down, maxPerLine limits the rows: at 3 per line, index 5 turns from column 2, row
        // 1 into column 1, row 2.
        if (arrangement == Arrangement::Down) std::swap(column, row);
        places.push_back({cellWidth * float(column), -cellHeight * float(row)});
        lastColumn = std::max(lastColumn, column);
        lastRow = std::max(lastRow, row);
    }
    place(active, places, {cellWidth * float(lastColumn), -cellHeight * float(lastRow)}, pivot);
    onReposition();
}

void Table::reposition() {
    auto active = children();
    size_t perRow = std::max(active.size(), size_t(1));
    if (columns > 0) perRow = std::min(perRow, size_t(columns));
    // Rounded up for a last row that is not full: 7 children at 3 per row need 3 heights.
    std::vector<float> widths(perRow), heights((active.size() + perRow - 1) / perRow);
    std::vector<Rect> contents;
    for (const auto& child : active) {
        Rect content = boundsOf(*child, *object());
        Vec2 place = child->localPosition(), size = content.size() + padding * 2.0f;
        // The size is taken before this, so a child without content still gets a cell as large as
        // its padding.
        if (content.size() == Vec2(0)) content = {place, place};
        float &width = widths[contents.size() % perRow], &height = heights[contents.size() / perRow];
        width = std::max(width, size.x);
        height = std::max(height, size.y);
        contents.push_back({content.min - place, content.max - place});
    }
    std::vector<Vec2> places;
    Vec2 corner(0);  // of the cell, top left
    for (size_t i = 0; i < active.size(); ++i) {
        if (i % perRow == 0 && i > 0) corner = {0, corner.y - heights[i / perRow - 1]};
        // Lines up the contents, not the origins: content that begins 20 left of its child, with a
        // padding of 5, puts the child 25 into the cell.
        places.push_back(corner + Vec2(padding.x - contents[i].min.x, -padding.y - contents[i].max.y));
        corner.x += widths[i % perRow];
    }
    Vec2 end(0);
    for (float width : widths) end.x += width;
    for (float height : heights) end.y -= height;
    place(active, places, end, pivot);
    onReposition();
}

}  // namespace halvard
