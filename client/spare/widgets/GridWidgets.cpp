/*
 * Places or stretches children by the real sizes of their widgets and of the view around them.
 * UICustomGrid and the stretching layouts let the engine's grid or table go first and then correct
 * its result, so that order must stay. UIDynamicGrid and FoldableGrid do without it and carry a
 * running edge from one child to the next. UIAnchorGrid moves no children: it waits for a grid's
 * onReposition and resizes a sprite.
 */
#include "client/spare/widgets/GridWidgets.h"

#include <cmath>

#include "engine/ui/Scroll.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(UIDynamicGrid)
COMPONENT(UICustomGrid)
COMPONENT(UIAnchorGrid)
COMPONENT(FoldableItem)
COMPONENT(FoldableGrid)
COMPONENT(StretchMargins)
COMPONENT(UIStretchGrid)
COMPONENT(UIStretchTable)

void UIDynamicGrid::onEnable() {
    if (ActiveType == GridActiveType::OnEnable || ActiveType == GridActiveType::Always) Reposition();
}

void UIDynamicGrid::onFrame() {
    if (ActiveType == GridActiveType::Update || ActiveType == GridActiveType::Always) Reposition();
}

void UIDynamicGrid::Reposition() {
    if (AxisType != GridAxisType::Horizontal) return;
    // The last child with a widget, already in its new place, so a shift is handed on along the
    // whole row. The first one is never moved and anchors the rest.
    Ref<SceneObject> before;
    for (int i = 0; i < object()->childCount(); ++i) {
        auto child = object()->child(i);
        if (!child->get<Widget>()) continue;
        if (before) {
            const Vec3 place = child->localPosition();
            // Without a width the offset is dropped too. With offset 5, a first widget at 0 that
            // is 100 wide puts the second at 105; if the second is hidden, the third goes to 105
            // as well.
            const int width = before->activeSelf() ? before->get<Widget>()->width() : 0;
            const float x = before->localPosition().x + (width > 0 ? float(width) + offset : 0);
            child->setLocalPosition({x, place.y, place.z});
        }
        before = child;
    }
}

void UICustomGrid::reposition() {
    Grid::reposition();
    // Half the width, as the place of these widgets is their middle.
    pack([](const Widget& widget) { return float(widget.width()) * 0.5f; });
}

void UICustomGrid::OnRepositionPolymorphAndPet() {
    // Calls the base directly, because the override would pack once with half widths before the
    // pack below.
    Grid::reposition();
    pack([](const Widget& widget) { return float(widget.width()) * widget.object()->localScale().x; });
}

// Expects the positions that Grid::reposition has just set. Widgets are moved in list order and
// look only at later ones, so the neighbour's x is still the one from the grid.
void UICustomGrid::pack(float (*widthOf)(const Widget&)) {
    std::vector<Ref<Widget>> widgets;
    for (const auto& child : children())
        if (auto widget = child->get<Widget>()) widgets.push_back(widget);
    for (auto widget = widgets.begin(); widget != widgets.end(); ++widget) {
        SceneObject& moved = *(*widget)->object();
        const Vec3 place = moved.localPosition();
        const auto next = std::find_if(widget + 1, widgets.end(), [&](const auto& other) {
            // An exact comparison is enough, since the widgets of one line got the same y from the
            // grid.
            return other->object()->localPosition().y == place.y;
        });
        if (next != widgets.end())
            moved.setLocalPosition(
                {(*next)->object()->localPosition().x - widthOf(**next) - spacingX, place.y, place.z});
        else if (widget + 1 == widgets.end())
            moved.setLocalPosition({0, place.y, 0});
    }
}

void UIAnchorGrid::onWake() {
    if (!AnchorGrid) AnchorGrid = object()->get<Grid>();
    if (!TargetSprite) TargetSprite = object()->get<Sprite>();
    if (!AnchorGrid || !TargetSprite) return;
    // Taken before the first resize, as each later height is counted from this size and not from
    // the current one.
    if (InitSpriteSize == Vec2(0)) InitSpriteSize = {TargetSprite->width(), TargetSprite->height()};
    AnchorGrid->onReposition = bind<&UIAnchorGrid::OnEventSizeUpdate>(this);
}

void UIAnchorGrid::OnEventSizeUpdate() {
    const int count = int(AnchorGrid->children().size()), perLine = AnchorGrid->maxPerLine;
    const bool grows =
        perLine > 0 && AnchorGrid->arrangement == Arrangement::Across && PivotType == ePivot::Top;
    // An empty grid passes whatever the settings are and brings the sprite back to one line. With
    // children perLine is above 0 from here on, which the division below relies on.
    if (count > 0 && !grows) return;
    // The first line is already in the initial height. With 3 per line, 6 children give 5 / 3 = 1
    // more line and 7 give 2; a sprite of 60 with cells of 50 is then 160 high.
    const int moreLines = count > 0 ? (count - 1) / perLine : 0;
    const float height = InitSpriteSize.y + AnchorGrid->cellHeight * float(moreLines);
    TargetSprite->setSize(int(InitSpriteSize.x), int(std::nearbyint(height)));
}

void FoldableItem::onWake() {
    if (!TargetWidget) TargetWidget = object()->get<Widget>();
}

// Walks down from 0, where top is the upper edge of the next item. An item 40 high with its pivot
// at the top goes to 0, and one 60 high with its pivot in the middle goes to -40 - 30 = -70. Items
// inactive through a parent are left out too.
void FoldableGrid::RePosition() {
    float top = 0;
    for (const auto& item : object()->allInChildren<FoldableItem>()) {
        if (!item->TargetWidget || !item->TargetWidget->object()->activeInHierarchy()) continue;
        const Widget& widget = *item->TargetWidget;
        const float fromTop = 1 - pivotPoint(widget.pivot()).y;
        widget.object()->setLocalPosition({0, top - float(widget.height()) * fromTop, 0});
        top -= float(widget.height());
    }
}

namespace {

Ref<Panel> viewAround(const Layout& layout) {
    auto view = layout.object()->inParents<ScrollView>();
    return view ? view->object()->get<Panel>() : nullptr;
}

// At least 1, because stretchItems divides by it and takes a remainder.
int perLineOf(const Grid& grid) {
    return std::max(grid.maxPerLine, 1);
}
int perLineOf(const Table& table) {
    return std::max(table.columns, 1);
}

void stretchItems(const Layout& layout, const Panel& view, Arrangement axis, int perLine) {
    // The clip rect is in the view's coordinates and the children's places are relative to the
    // layout, so the rect is shifted by where the layout stands in the view.
    const Vec2 origin = throughWorld(view.object()->pointToLocal(layout.object()->position()));
    const Rect area{view.clipRect().min - origin, view.clipRect().max - origin};
    const auto items = layout.children();
    for (size_t i = 0; i < items.size(); ++i) {
        auto widget = items[i]->get<Widget>();
        if (!widget) continue;
        const auto margins = items[i]->get<StretchMargins>();
        const float before = margins ? margins->before : 0, both = margins ? before + margins->behind : 0;
        const Vec2 pivot = pivotPoint(widget->pivot());
        Vec3 place = items[i]->localPosition();
        if (axis == Arrangement::Across) {
            const float width = area.size().x - both;
            widget->setWidth(int(width));
            // The place is that of the pivot, not of the left edge. In an area from -200 to 200
            // with margins 10 and 20 the width is 370, and a middle pivot goes to -200 + 10 + 185
            // = -5.
            place.x = area.min.x + before + width * pivot.x;
        } else {
            const float share = area.size().y / float(perLine), height = share - both;
            widget->setHeight(int(height));
            // Counted from the top by the index in the line: with 3 per line and a height of 600,
            // item 4 is second and its share starts 200 below the top. A child without a widget
            // still uses up its index.
            place.y = area.max.y - share * float(i % size_t(perLine)) - before - height * (1 - pivot.y);
        }
        items[i]->setLocalPosition(place);
    }
}

}  // namespace

template <class Base>
void Stretching<Base>::reposition() {
    Base::reposition();
    // The base has just undone the stretching. Forgetting the size makes the call below see a
    // change and stretch at once.
    viewSize_ = Vec2(0);
    onLateFrame();
}

template <class Base>
void Stretching<Base>::onLateFrame() {
    const auto view = viewAround(*this);
    // Stores the new size while comparing the old one, so a view that keeps its size costs only
    // the comparison, even if its clip rect moves.
    if (view && std::exchange(viewSize_, view->clipRect().size()) != view->clipRect().size())
        stretchItems(*this, *view, StretchAxis, perLineOf(*this));
}

// The members are defined only in this file and the header declares these two as extern, so a
// further base needs its own line here, and a perLineOf.
template class Stretching<Grid>;
template class Stretching<Table>;

}  // namespace halvard
