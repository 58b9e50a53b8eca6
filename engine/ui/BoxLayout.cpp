/*
 * Computes sizes and places for a tree of boxes in two passes. measure runs from the leaves up and
 * leaves size, fixed and flex in every node; Arranger then runs from the root down, divides each
 * rectangle among the children and moves, scales and sizes the objects. The second pass reads what
 * the first one stored, so their order is fixed. Layout components also get settings that match
 * the computed places. The y axis points up, so lines and columns run towards smaller y.
 */
#include "engine/ui/BoxLayout.h"

#include <glm/common.hpp>

#include "engine/core/Log.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {
namespace {

using Nodes = std::vector<BoxNode*>;

template <class T>
Ref<T> componentOf(const BoxNode& node) {
    return node.object ? node.object->get<T>() : nullptr;
}

// 0 for a row, 1 for a column, -1 for the others.
int axisOf(const BoxPlan& plan) {
    return plan.kind == BoxPlan::Row ? 0 : plan.kind == BoxPlan::Column ? 1 : -1;
}

// Floating children are left out: they add nothing to the parent's size and get their places from
// floatingPlace. The pointers lead into node.children, which must not grow while they are in use.
Nodes inLine(BoxNode& node) {
    Nodes nodes;
    for (BoxNode& child : node.children)
        if (child.box.plan().place == BoxPlan::InLine) nodes.push_back(&child);
    return nodes;
}

// Columns and lines of equal cells.
Vec2 cellCount(const BoxPlan& plan, size_t children) {
    // Lines are rounded up: 7 children in 3 columns need (7 + 2) / 3 = 3.
    const int columns = std::max(plan.columns, 1);
    return Vec2(columns, plan.kind == BoxPlan::Cells ? plan.lines : (int(children) + columns - 1) / columns);
}

Vec2 contentSize(BoxNode& node) {
    const BoxPlan& plan = node.box.plan();
    const Nodes children = inLine(node);
    // Starting at minus one gap leaves gaps only between children: widths of 50 and 30 with a gap
    // of 8 give -8 + 58 + 38 = 88.
    Vec2 largest(0), sum(-plan.gap);
    for (const BoxNode* child : children) {
        largest = glm::max(largest, child->size);
        sum += child->size + plan.gap;
    }
    if (auto label = componentOf<Label>(node)) {
        constexpr int fewLetters = 3, air = 4;
        const TextStyle style{.fontSize = label->fontSize(), .spacingY = label->spacingY()};
        return glm::max(largest, Vec2(fewLetters * style.fontSize, style.heightOf(plan.lines) + air));
    }
    if (children.empty() || plan.kind == BoxPlan::Stack) return largest;
    const int axis = axisOf(plan);
    // Each cell is as large as the largest child: 7 children of 64 by 64 in 3 columns with a gap
    // of 8 take 72 * 3 - 8 = 208 both ways.
    if (axis < 0) return (largest + plan.gap) * cellCount(plan, children.size()) - plan.gap;
    // A scroll view asks for no more than its first child along its axis, since the rest can be
    // scrolled to.
    largest[axis] = componentOf<ScrollView>(node) ? children.front()->size[axis] : sum[axis];
    return largest;
}

// However small the boxes around it are.
void keepReadable(Label& label, float scale) {
    constexpr float smallestOnScreen = 12;
    label.setFontSize(std::max(label.fontSize(), int(std::ceil(smallestOnScreen / scale))));
}

// The scale comes down from the root while sizes go up, because the font size of a label must be
// settled before contentSize reads it. The results are in the units of the parent.
void measure(BoxNode& node, float scaleAround = 1) {
    const BoxPlan& plan = node.box.plan();
    const float scale = scaleAround * plan.scale;
    node.fixed = plan.size;
    node.flex = plan.flex;
    if (auto label = componentOf<Label>(node)) {
        keepReadable(*label, scale);
        node.flex = Vec2(1, 0);
    }
    for (BoxNode& child : node.children) measure(child, scale);
    // The child is measured by now, so its share replaces the flex found there. The parent takes
    // over just 0 or 1: a share of 3 counts among siblings and must not give the parent more
    // weight among its own.
    for (BoxNode* child : inLine(node)) {
        if (const int axis = axisOf(plan); axis >= 0 && child->box.plan().share > 0)
            child->flex[axis] = child->box.plan().share;
        node.flex = glm::max(node.flex, glm::sign(child->flex));
        // On axes where the object has no fixed size, that of its own layout holds: {200, 0} with
        // {100, 50} gives {200, 50}.
        if (child->isOwnLayout) node.fixed = glm::mix(child->fixed, node.fixed, glm::sign(node.fixed));
    }
    node.size = glm::max(contentSize(node) + 2.0f * plan.padding, plan.least);
    if (plan.kind == BoxPlan::Cells) {
        // The plan sets the number of lines, so the height does not stretch. A width that nothing
        // stretches is fixed at the measured one, or stretched() would widen it to the whole room.
        node.flex = {plan.columns == 0 ? 1 : node.flex.x, 0};
        if (node.flex.x == 0 && node.fixed.x == 0) node.fixed.x = node.size.x;
    }
    if (componentOf<ScreenAnchor>(node)) node.flex = Vec2(0);
    // Comes after all the rest, as a fixed size beats content, least size and flex.
    for (int axis : {0, 1})
        if (node.fixed[axis] > 0) node.size[axis] = node.fixed[axis], node.flex[axis] = 0;
    node.size *= plan.scale;
    node.fixed *= plan.scale;
}

Vec2 pointAt(const Rect& rect, Pivot pivot) {
    return rect.min + rect.size() * pivotPoint(pivot);
}

// Puts the same point of both on top of each other: 40 centered in 0 to 100 runs from 30 to 70. A
// size larger than the room sticks out of it.
Rect aligned(Vec2 size, const Rect& room, Pivot side) {
    size = glm::round(size);
    const Vec2 corner = pointAt(room, side) - size * pivotPoint(side);
    return {corner, corner + size};
}

Rect shrunk(const Rect& rect, Vec2 by) {
    return {rect.min + by, rect.max - by};
}

// All of the room on the axes on which it has no size of its own.
Vec2 stretched(const BoxNode& node, Vec2 room) {
    return node.isOwnLayout ? room : glm::mix(room, node.size, glm::sign(node.fixed));
}

// The rectangle around still includes the padding. A covering box takes nothing from it but the
// center; a box at a side fills the room on its flexible axes and keeps its measured size on the
// others.
Rect floatingPlace(const BoxNode& node, const Rect& around) {
    const BoxPlan& plan = node.box.plan();
    const Rect room = shrunk(around, Vec2(plan.inset));
    if (plan.place == BoxPlan::Cover) return Rect::around(around.center(), widestView);
    if (plan.place == BoxPlan::Over) return room;
    return aligned(glm::mix(node.size, room.size(), glm::sign(node.flex)), room, plan.side);
}

class Arranger {
public:
    explicit Arranger(std::string_view owner) : owner_(owner) {}

    // The rectangle is in the units of the object that holds the node's.
    void arrange(BoxNode& node, Rect rect) {
        const BoxPlan& plan = node.box.plan();
        const Vec2 middle = rect.center() + plan.moved;
        // From here on the rectangle is in the node's own units: 50 wide at a scale of 0.5 becomes
        // 100. If the object holds the children, their coordinates start from it, so the center
        // moves to 0.
        rect = Rect::around(node.holdsChildren ? Vec2(0) : middle, rect.size() / plan.scale);
        const Nodes children = inLine(node);
        const std::vector<Rect> places = placesIn(node, children, shrunk(rect, plan.padding));

        Vec2 origin(0);  // of the children
        // The object of an own layout was already placed with the node above, and must not be
        // moved or scaled twice.
        if (node.object && !node.isOwnLayout) {
            const Vec2 own = fit(node, rect, children, places);
            // The object lies at its pivot, which may be off the center, so the children are
            // shifted back by as much.
            if (node.holdsChildren) origin = own;
            node.object->setLocalPosition({middle + (own - rect.center()) * plan.scale, 0});
            node.object->setLocalScale(Vec3(plan.scale));
        }
        for (size_t next = 0; BoxNode & child : node.children) {
            const bool floats = child.box.plan().place != BoxPlan::InLine;
            const Rect place = floats ? floatingPlace(child, rect) : places[next++];
            arrange(child, {place.min - origin, place.max - origin});
        }
        // Runs last, so that the steps find the children in place.
        for (const auto& step : plan.placed) step(*node.object);
    }

private:
    std::vector<Rect> placesIn(const BoxNode& node, const Nodes& children, const Rect& room) {
        const BoxPlan& plan = node.box.plan();
        if (axisOf(plan) >= 0) return placesInLine(node, children, room);
        std::vector<Rect> places;
        // The distance from one cell to the next. At least one cell each way, since a grid without
        // children has 0 lines to divide by.
        const Vec2 pitch = (room.size() + plan.gap) / glm::max(cellCount(plan, children.size()), 1.0f);
        for (int i = 0; const BoxNode* child : children) {
            if (plan.kind == BoxPlan::Stack) {
                places.push_back(aligned(stretched(*child, room.size()), room, plan.align));
            } else if (plan.kind == BoxPlan::Cells) {
                // Every child gets the same place here, that of a single cell. Rounding down keeps
                // a full line of such cells within the room.
                const bool fills = plan.columns > 0 && child->flex.x > 0;
                const float width = fills ? std::floor(pitch.x - plan.gap) : child->size.x;
                places.push_back(aligned({width, child->size.y}, room, plan.align));
            } else {
                // Child 4 in 3 columns lies one step right and one step down: {1, -1}.
                const Vec2 cell = pitch - plan.gap, steps(i % plan.columns, -(i / plan.columns));
                const Vec2 middle = aligned(cell, room, Pivot::TopLeft).center() + pitch * steps;
                places.push_back(Rect::around(middle, glm::round(stretched(*child, cell))));
            }
            ++i;
        }
        return places;
    }

    std::vector<Rect> placesInLine(const BoxNode& node, const Nodes& children, const Rect& room) {
        const BoxPlan& plan = node.box.plan();
        const int axis = axisOf(plan);
        auto ownLength = [&](const BoxNode* child) {
            return child->box.plan().share > 0 ? 0 : child->size[axis];
        };
        // The extra gap makes up for the one subtracted with the last child: in a room of 300,
        // children of 100 and 80 leave 300 + 8 - 108 - 88 = 112.
        float left = room.size()[axis] + plan.gap, shares = 0;
        for (const BoxNode* child : children) {
            left -= ownLength(child) + plan.gap;
            shares += child->flex[axis];
        }
        if (left < -1 && !componentOf<ScrollView>(node)) reportOverflow(children, axis, -left);

        // Rows run right and columns down, from the side at which their content gathers.
        const float before = axis == 0 ? pivotPoint(plan.align).x : 1 - pivotPoint(plan.align).y;
        // Spare room that no child takes is split by the alignment: of 112, centered content has
        // 56 before it.
        float along = shares > 0 ? 0 : std::max(left, 0.0f) * before;
        std::vector<Rect> places;
        for (const BoxNode* child : children) {
            Vec2 size = stretched(*child, room.size());
            // Spare room of 100 with flex 1 and 3 adds 25 and 75. A child with a share has an own
            // length of 0, so its measured size does not count.
            size[axis] =
                ownLength(child) + (shares > 0 ? std::max(left, 0.0f) * child->flex[axis] / shares : 0);
            Rect place = aligned(size, room, plan.align);
            place.min[axis] = axis == 0 ? room.min.x + along : room.max.y - along - std::round(size.y);
            place.max[axis] = place.min[axis] + std::round(size[axis]);
            places.push_back(place);
            along += size[axis] + plan.gap;
        }
        return places;
    }

    void reportOverflow(const Nodes& children, int axis, float lack) const {
        std::string names;
        for (const BoxNode* child : children)
            names += (names.empty() ? "" : ", ") + (child->holdsChildren ? child->object->name() : "...");
        logError(std::string(owner_) + ": the " + (axis == 0 ? "row" : "column") + " {" + names + "} needs " +
                 std::to_string(int(lack)) + " more units");
    }

    // Sizes the components of an object; gives the point of the rectangle at which the object lies.
    static Vec2 fit(const BoxNode& node, const Rect& rect, const Nodes& children,
                    const std::vector<Rect>& places) {
        SceneObject& object = *node.object;
        const BoxPlan& plan = node.box.plan();
        // reportMissingChild in DefaultTemplate.cpp recognizes generated objects by this
        // component.
        object.getOrAdd<TouchRoom>()->size = rect.size();
        if (auto layout = object.get<Layout>()) return fitLayout(*layout, plan, rect, children, places);
        if (object.get<ScrollView>()) {
            auto panel = object.getOrAdd<Panel>();
            panel->clipping = true;
            panel->clipRegion = {0, 0, rect.size()};
        }
        auto widget = object.get<Panel>() ? object.get<Widget>() : object.getOrAdd<Widget>();
        if (!widget) return rect.center();
        if (auto label = cast<Label>(widget)) {
            label->setPivot(plan.align);
            label->setMaxWidth(int(plan.size.x));
        }
        widget->setSize(int(std::round(rect.size().x)), int(std::round(rect.size().y)));
        return pointAt(rect, widget->pivot());
    }

    // So that reposition() puts the children where they are.
    static Vec2 fitLayout(Layout& layout, const BoxPlan& plan, const Rect& rect, const Nodes& children,
                          const std::vector<Rect>& places) {
        const int columns = plan.kind == BoxPlan::Row ? 0 : plan.columns;
        layout.pivot = plan.align;
        if (auto* table = dynamic_cast<Table*>(&layout)) {
            table->columns = columns;
            table->padding = Vec2(plan.gap / 2);
        }
        auto* grid = dynamic_cast<Grid*>(&layout);
        if (!grid || places.empty()) return pointAt(rect, plan.align);
        Vec2 pitch = places.front().size() + plan.gap;
        if (plan.kind == BoxPlan::Grid)
            pitch = (rect.size() - 2.0f * plan.padding + plan.gap) / cellCount(plan, places.size());
        grid->cellWidth = pitch.x;
        grid->cellHeight = pitch.y;
        grid->maxPerLine = columns;
        // fit() puts a label at its alignment, so the grid must reckon with that point instead of
        // the center.
        const Pivot origin =
            componentOf<Label>(*children.front()) ? children.front()->box.plan().align : Pivot::Center;
        // Spans the points at which the children lie, not their rectangles: centers at -72, 0 and
        // 72 with a pivot on the left put the layout at -72.
        Rect origins{pointAt(places.front(), origin), pointAt(places.front(), origin)};
        for (const Rect& place : places)
            origins = {glm::min(origins.min, pointAt(place, origin)),
                       glm::max(origins.max, pointAt(place, origin))};
        return pointAt(origins, plan.align);
    }

    std::string_view owner_;
};

}  // namespace

void layOut(BoxNode& root, std::string_view owner) {
    measure(root);
    Arranger(owner).arrange(root, Rect::around(Vec2(0), root.size));
}

}  // namespace halvard
