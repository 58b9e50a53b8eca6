/*
 * Fits the recycling list to a scroll view and its grid: Init() takes the steps between cells from
 * the grid, copies the template into rows and restarts with the given number of entries. From then
 * on fill() hides rows behind the last entry and hands the others to callback_. Show() replaces
 * callback_ before it resizes, so the rows are filled from the new entries.
 */
#include "client/widgets/lists/UIPaging.h"

#include <algorithm>
#include <cmath>

#include "client/assets/ObjectPoolManager.h"
#include "client/assets/ResourceMgr.h"

namespace halvard {

COMPONENT(UIPaging)
COMPONENT(UIPagingFBRI)

// On a grid: a row at the size of its cells.
struct FittedRow : Component {
    Ref<SceneObject> row;
    FIELDS(FittedRow, row)
};
COMPONENT(FittedRow)

static Ref<SceneObject> fitted(const Ref<SceneObject>& row, const Grid& grid) {
    const auto own = grid.object()->get<FittedRow>();
    if (!own || !row || !row->get<TouchRoom>()) return row;  // a drawn one stays as it is
    const bool isSameClass = &own->row->components().front()->type() == &row->components().front()->type();
    return isSameClass ? own->row : row;
}

void UIPaging::SetRowAside(SceneObject& grid) {
    const auto row = grid.add<FittedRow>()->row = grid.child(0);
    row->setActive(false);
    row->setParent(grid.parent(), false);
}

UIPaging::RowTemplate::RowTemplate(std::string_view AssetName)
    : object_(ResourceMgr::AllocateUI(AssetName)), lent_(bool(object_)) {}

// Gives back only what the pool lent; a caller's own object stays. Rows are copies, so the
// template may go once the list is made.
UIPaging::RowTemplate::~RowTemplate() {
    if (lent_) ObjectPoolManager::Instance().Free(object_);
}

UIPaging::Counts UIPaging::countsFor(const ScrollView& view, const Grid& grid) {
    constexpr size_t inMotion = 2;  // lines that come into view while it is dragged
    const Vec2 room = view.object()->get<Panel>()->clipRect().size();
    const bool isAcross = view.movement == Movement::Horizontal;
    const float lines = isAcross ? room.x / grid.cellWidth : room.y / grid.cellHeight;
    const size_t perLine = isAcross ? 1 : size_t(std::max(grid.maxPerLine, 1));
    // A view 400 high with cells of 90 shows 4.4 lines: 5 and 2 make 7, or 21 rows at 3 a line.
    return {.CreateObjCnt = (size_t(std::ceil(lines)) + inMotion) * perLine, .CallBackCnt = perLine};
}

Ref<UIPaging> UIPaging::CreatePaging(const Ref<ScrollView>& view, const Ref<Grid>& grid,
                                     const RowTemplate& row, const Counts& counts, FillRow callback) {
    auto paging = view->object()->add<UIPaging>();
    paging->Init(view, grid, row, counts, std::move(callback));
    return paging;
}

// There are as many rows as entries, so lastFirstLine() is 0 and no line moves.
Ref<UIPaging> UIPaging::CreateDefaultPaging(const Ref<SceneObject>& ParentScrollViewAndGrid,
                                            const RowTemplate& row, size_t itemCount, FillRow callback) {
    return CreatePaging(ParentScrollViewAndGrid->inChildren<ScrollView>(true),
                        ParentScrollViewAndGrid->inChildren<Grid>(true), row,
                        {.CreateObjCnt = itemCount, .MaxItemCnt = itemCount}, std::move(callback));
}

void UIPaging::ReSettingCallBack(const Ref<ScrollView>& view, FillRow callback) {
    if (auto paging = view->object()->get<UIPaging>()) paging->AddCallBack(std::move(callback));
}

void UIPaging::Init(const Ref<ScrollView>& view, const Ref<Grid>& grid, const RowTemplate& row,
                    const Counts& counts, FillRow callback) {
    callback_ = std::move(callback);
    grid_ = grid;
    grid->setEnabled(false);
    setEnabled(view->movement != Movement::Unrestricted);  // such a view shows all its rows
    // Cells of 100 by 60 step by (100, 0) and then (0, -60); a horizontal view swaps these, so
    // entries run down first. At least 1 per line, as the list divides by it.
    Cells cells{{grid->cellWidth, 0}, {0, -grid->cellHeight}, std::max<size_t>(counts.CallBackCnt, 1)};
    if (view->movement == Movement::Horizontal) std::swap(cells.toNext, cells.toNextLine);
    setUp(view, cells);
    makeRows(fitted(row.object(), *grid), grid->object(), counts.CreateObjCnt, counts.ResourceSize);
    // Comes last, as it fills the rows through callback_. With 0 entries callback_ may be empty,
    // as fill() does not call it.
    ResizeMaxCnt(counts.MaxItemCnt);
}

void UIPaging::noteRecords(RecordIds records) {
    const RecordIds before = std::exchange(records_, std::move(records));
    for (size_t i = 0; i < records_.size(); ++i) {
        // When A, B, C become B, C, the first place has B, known from before: taps are refused. A
        // new D behind C, or in place of A, refuses none.
        const bool isInPlace = !records_[i] || (i < before.size() && before[i] == records_[i]);
        if (!isInPlace && std::ranges::count(before, records_[i])) return refuseTaps();
    }
}

void UIPaging::fill(size_t index, const Ref<SceneObject>& row) {
    const bool isShown = index < entryCount();
    row->setActive(isShown);
    if (isShown) callback_(index, row);
}

void UIPaging::ResizeMaxCnt(size_t inMaxCnt) {
    restart(inMaxCnt);
}

void UIPaging::RefreshGrid() {
    grid_->reposition();
    setRoom(boundsOf(*grid_->object(), *view()->object()));
}

Ref<UIPagingFBRI> UIPagingFBRI::CreatePaging(const Ref<ScrollView>& view, const Ref<Grid>& grid,
                                             const RowTemplate& row, const Counts& counts, FillRow callback) {
    auto paging = view->object()->add<UIPagingFBRI>();
    paging->Init(view, grid, row, counts, std::move(callback));
    return paging;
}

void UIPagingFBRI::ResizeMaxCnt(size_t inMaxCnt) {
    // Comes first, as isMovable() measures the content after the room has its new size.
    UIPaging::ResizeMaxCnt(inMaxCnt);
    view()->setEnabled(isMovable());
}

}  // namespace halvard
