/*
 * Gives a screen, popup or single widget built from a template a provisional layout. arrange()
 * works from the leaves up: it sizes an object by its children, returns its box relative to its
 * origin and leaves a TouchRoom as the mark that this is done. Parts with a place in the plan are
 * then put there, and the rest flow in lines through the room that remains, scaled down until they
 * fit. Backgrounds are added after that, and tweens are set last, when positions are final.
 */
#include "engine/ui/TemplateLayout.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

#include "engine/ui/Controls.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

constexpr int coverWidth = 1656;  // of a screen 2.3 times as wide as high
constexpr Vec2 screenRoom{1220, 690}, popupSize{800, 500}, spriteSize{64, 64}, labelSize{160, 30};
constexpr float gap = 10;
constexpr float listWidth = 600, rowsPerList = 3;
constexpr int backgroundDepth = -3, coverDepth = -2, windowDepth = -1;

bool contains(std::string_view name, std::string_view part) {
    return name.find(part) != name.npos;
}

// By what it is called and what it holds.
StandIn lookOf(const SceneObject& object) {
    const std::string& name = object.name();
    if (object.get<InputField>()) return StandIn::Field;
    if (object.childCount() == 0 || object.get<Bar>()) return StandIn::Plain;
    if (object.childCount() > 1) return StandIn::Group;
    if (object.child(0)->get<Layout>()) return StandIn::None;
    if (!contains(name, "Button") && !contains(name, "Btn")) return StandIn::Group;
    return name.starts_with("Confirm") || name.starts_with("Yes") ? StandIn::MainButton : StandIn::Button;
}

// The texts that a screen shows outside of any group are its main ones.
void enlargeTexts(SceneObject& root, Plan::Frame frame) {
    constexpr int usual = 20;
    for (int i = 0; i < root.childCount(); ++i) {
        auto label = root.child(i)->get<Label>();
        // A label with any other size keeps its look, as its size was set on purpose or by an
        // earlier step.
        if (!label || label->fontSize() != usual) continue;
        if (contains(label->object()->name(), "Title")) {
            label->setFontSize(32);
            label->color = titleColor;
        } else if (frame == Plan::Popup) {
            label->setFontSize(24);
            label->setSpacingY(8);
            label->setMaxWidth(int(popupSize.x - 6 * gap));
        }
    }
}

// The exact width is the mark of a cover. coverScreen() sets it, and flowingChildren() leaves such
// objects out of the flow.
bool coversScreen(const SceneObject& object) {
    auto widget = object.get<Widget>();
    return widget && widget->width() == coverWidth;
}

// Boxes from left to right, then down.
struct Flow {
    std::vector<Vec2> corners;  // top left, y down
    Vec2 size{0};

    // For width 100, boxes of 40 by 20, 40 by 30 and 40 by 20 get the corners (0, 0), (50, 0) and
    // (0, 40), and the size becomes 90 by 60. A box wider than the line still gets a line, because
    // only a corner beyond 0 wraps.
    Flow(const std::vector<Rect>& boxes, float width) {
        Vec2 corner(0);
        for (const Rect& box : boxes) {
            if (corner.x > 0 && corner.x + box.size().x > width) corner = {0, size.y + gap};
            corners.push_back(corner);
            size = glm::max(size, corner + box.size());
            corner.x += box.size().x + gap;
        }
    }
};

std::vector<SceneObject*> flowingChildren(const SceneObject& object) {
    std::vector<SceneObject*> children;
    for (int i = 0; i < object.childCount(); ++i)
        if (auto child = object.child(i); !coversScreen(*child)) children.push_back(child.get());
    return children;
}

// Groups become about as wide as asked for, or else twice as wide as high.
Rect arrange(SceneObject& object, float width = 0);

std::vector<Rect> arrangeAll(const std::vector<SceneObject*>& objects, float width = 0) {
    std::vector<Rect> boxes;
    for (SceneObject* object : objects) boxes.push_back(arrange(*object, width));
    return boxes;
}

void place(const std::vector<SceneObject*>& objects, const std::vector<Rect>& boxes, const Flow& flow,
           float scale, Vec2 middle = Vec2(0)) {
    // The flow is centred on `middle`, and its y is turned upwards. Subtracting the box's top left
    // allows for origins that are not in the box's centre: in a flow of 90 by 60 a centred box of
    // 40 by 20 at corner (0, 0) goes to (-25, 20).
    Vec2 corner = flow.size * Vec2(-0.5f, 0.5f);
    for (size_t i = 0; i < objects.size(); ++i) {
        Vec2 topLeft(boxes[i].min.x, boxes[i].max.y);
        Vec2 at = corner + flow.corners[i] * Vec2(1, -1) - topLeft;
        objects[i]->setLocalPosition({middle + at * scale, 0});
    }
}

Rect arrangeGroup(SceneObject& object, float width) {
    auto children = flowingChildren(object);
    if (children.empty()) {
        auto label = object.get<Label>();
        if (!label) return Rect::around(Vec2(0), spriteSize);
        // The box is shifted so that the label's pivot lies at the origin: for a bottom left pivot
        // its centre is (80, 15).
        return Rect::around((0.5f - pivotPoint(label->pivot())) * labelSize, labelSize);
    }
    auto boxes = arrangeAll(children);
    float area = 0, widest = 0;
    for (const Rect& box : boxes) {
        area += box.size().x * box.size().y;
        widest = std::max(widest, box.size().x);
    }
    // Four boxes of 50 by 50 have an area of 10000 and ask for a width of 200. Three fit in a
    // line, so the flow is 170 by 110, and the margin makes the group 190 by 130.
    Flow flow(boxes, std::max(widest, width > 0 ? width : 2 * std::sqrt(area)));
    place(children, boxes, flow, 1);
    return Rect::around(Vec2(0), flow.size + 2 * gap);
}

// Room for some rows like the present ones, or for cells like the present ones if there are no rows.
Rect arrangeRows(Layout& layout) {
    auto* grid = dynamic_cast<Grid*>(&layout);
    int columns = std::max(grid ? grid->maxPerLine : 1, 1);
    auto rows = flowingChildren(*layout.object());
    Vec2 cell = !rows.empty() ? Vec2(0) : grid ? Vec2(grid->cellWidth, grid->cellHeight) : spriteSize;
    for (const Rect& box : arrangeAll(rows, listWidth / float(columns))) cell = glm::max(cell, box.size());
    // The gap goes into the grid's own cell size, so this must happen once per grid. The TouchRoom
    // that arrange() leaves behind prevents a second time.
    cell += gap;
    if (grid) {
        grid->cellWidth = cell.x;
        grid->cellHeight = cell.y;
    }
    layout.reposition();
    // The origin is the middle of the first cell unless the layout is centred. Cells of 210 by 90
    // in three columns give a box from -105 to 525 across and from -225 to 45 in height.
    Vec2 size = cell * Vec2(columns, rowsPerList), corner = cell * Vec2(-0.5f, 0.5f);
    if (layout.pivot == Pivot::Center) return Rect::around(Vec2(0), size);
    return {{corner.x, corner.y - size.y}, {corner.x + size.x, corner.y}};
}

// The first pass puts each child's top left at the origin and finds the common size; only then can
// the second move them all to the view's top left corner. The object needs a Panel beside its
// ScrollView.
Rect arrangeView(SceneObject& object) {
    Vec2 size(listWidth, 0);
    for (SceneObject* child : flowingChildren(object)) {
        Rect box = arrange(*child);
        size = glm::max(size, box.size());
        child->setLocalPosition({-box.min.x, -box.max.y, 0});
    }
    for (SceneObject* child : flowingChildren(object))
        child->setLocalPosition(child->localPosition() + Vec3(-size.x / 2, size.y / 2, 0));
    object.get<Panel>()->clipRegion = {0, 0, size};
    return Rect::around(Vec2(0), size);
}

Rect arrange(SceneObject& object, float width) {
    if (auto room =
            object.get<TouchRoom>()) {  // its hints did that; those of its screen may have added parts
        // Children are arranged but not moved here, and the boxes are dropped. Only the size was
        // kept, so the returned box is centred on the origin.
        arrangeAll(flowingChildren(object));
        return Rect::around(Vec2(0), room->size);
    }
    Rect box;
    if (object.get<ScrollView>()) {
        box = arrangeView(object);
    } else if (auto layout = object.get<Layout>()) {
        box = arrangeRows(*layout);
    } else {
        box = arrangeGroup(object, width);
        if (!object.get<Label>()) widgetOf(object).setSize(int(box.size().x), int(box.size().y));
        // A look that was chosen before is kept; only a plain one is worked out from the object.
        if (auto sprite = object.get<Sprite>(); sprite && sprite->standIn == StandIn::Plain)
            sprite->standIn = lookOf(object);
    }
    object.getOrAdd<TouchRoom>()->size = box.size();
    return box;
}

// Single widgets become smaller themselves, since code sets their scale.
void shrink(SceneObject& object, float scale) {
    auto widget = object.get<Widget>();
    if (object.childCount() > 0 || !widget) return object.setLocalScale(Vec3(scale));
    object.get<TouchRoom>()->size *= scale;
    if (auto label = cast<Label>(widget))
        label->setFontSize(int(float(label->fontSize()) * scale));
    else
        widget->setSize(int(float(widget->width()) * scale), int(float(widget->height()) * scale));
}

// Its content stays at the top left.
void resizeView(SceneObject& view, Vec2 size) {
    Panel& panel = *view.get<Panel>();
    // Going from a width of 600 to 400 moves the left edge from -300 to -200, so the children move
    // by 100. The old size must be read before the region is replaced.
    const Vec2 shift = (size - panel.clipRect().size()) * Vec2(-0.5f, 0.5f);
    for (SceneObject* child : flowingChildren(view))
        child->setLocalPosition(child->localPosition() + Vec3(shift, 0));
    panel.clipRegion = {0, 0, size};
}

// Gives the place that it takes.
Rect put(SceneObject& object, const Rect& place) {
    const Rect box = arrange(object);
    object.setLocalPosition({place.center() - box.center(), 0});
    const Vec2 size = place.size();
    // A place without size is only a point: the object keeps its arranged size and is centred
    // there. Otherwise it is stretched to the place.
    if (size == Vec2(0)) return Rect::around(place.center(), box.size());
    object.get<TouchRoom>()->size = size;
    if (auto label = object.get<Label>()) {
        label->setOverflow(Overflow::Shrink);
        // Labels are positioned by their pivot, which replaces the centring above.
        object.setLocalPosition({place.min + size * pivotPoint(label->pivot()), 0});
    }
    if (object.get<ScrollView>())
        resizeView(object, size);
    else if (auto widget = object.get<Widget>())
        widget->setSize(int(size.x), int(size.y));
    if (auto bar = object.get<Bar>(); bar && bar->filling) bar->filling->setSize(int(size.x), int(size.y));
    return place;
}

void putInnerParts(SceneObject& root, const Plan& plan) {
    for (const auto& [path, place] : plan.places)
        if (plan.size != Vec2(0) || contains(path, "/")) put(*root.child(path), place);
}

void addBehind(SceneObject& root, std::string name, Vec2 size, StandIn look, int depth) {
    auto sprite = SceneObject::create(std::move(name), &root)->add<Sprite>();
    sprite->setSize(int(size.x), int(size.y));
    sprite->standIn = look;
    sprite->depth = depth;
    sprite->object()->add<TouchArea>();
}

// A popup's own cover lies between the background and the window: it takes the touches beside the popup.
void addFrame(SceneObject& root, Plan::Frame frame) {
    if (frame == Plan::Overlay) return;
    const bool isPopup = frame == Plan::Popup;
    // This has to come before the new background is added, which has the cover's width and would
    // lose its look as well.
    for (const auto& sprite : root.allInChildren<Sprite>(true))
        if (isPopup && coversScreen(*sprite->object())) sprite->standIn = StandIn::None;
    addBehind(root, "Background", {coverWidth, 720}, isPopup ? StandIn::Shade : StandIn::Backdrop,
              backgroundDepth);
    if (isPopup) addBehind(root, "Window", popupSize, StandIn::Window, windowDepth);
}

void fitInto(SceneObject& root, Vec2 room, const std::map<std::string, Rect>& places) {
    Rect free = Rect::around(Vec2(0), room);  // between those with a place above and below the middle
    auto children = flowingChildren(root);
    std::erase_if(children, [&](SceneObject* child) {
        auto own = places.find(child->name());
        if (own == places.end()) return false;
        const Rect taken = put(*child, own->second);
        // Only places wholly above or below the middle narrow the room. In a room of 690, one from
        // 245 to 345 lowers the upper limit to 235.
        if (taken.min.y > 0) free.max.y = std::min(free.max.y, taken.min.y - gap);
        if (taken.max.y < 0) free.min.y = std::max(free.min.y, taken.max.y + gap);
        return true;
    });
    if (children.empty()) return;
    // The lower bound keeps the room positive; with none left the loop below would never end.
    room = glm::max(free.size(), spriteSize);
    auto boxes = arrangeAll(children);
    float scale = 1;
    Flow flow(boxes, room.x);
    while (flow.size.x * scale > room.x || flow.size.y * scale > room.y) {
        scale *= 0.95f;
        // Lines are broken in unscaled units, so they hold more boxes as the scale falls. A single
        // box 1000 wide needs seven steps to fit into 700.
        flow = Flow(boxes, room.x / scale);
    }
    place(children, boxes, flow, scale, free.center());
    if (scale < 1)
        for (SceneObject* child : children) shrink(*child, scale);
}

}  // namespace

Widget& widgetOf(SceneObject& object) {
    auto widget = object.get<Widget>();
    return widget ? *widget : *object.add<Sprite>();
}

// Call this before the layout, so that the object is left out of the flow and keeps its full size.
void coverScreen(SceneObject& object) {
    Widget& widget = widgetOf(object);
    widget.setSize(coverWidth, 720);
    widget.depth = coverDepth;
    if (auto sprite = object.get<Sprite>()) sprite->standIn = StandIn::Shade;
    object.getOrAdd<TouchRoom>()->size = {coverWidth, 720};
}

// With size 0 the part keeps the size that its content asks for.
void layOutPart(SceneObject& part, Vec2 middle, Vec2 size) {
    put(part, Rect::around(middle, size));
}

void layOutWidget(SceneObject& root, const Plan& plan) {
    layOutPart(root, Vec2(0), plan.size);
    putInnerParts(root, plan);
}

void layOutTemplate(SceneObject& root, const Plan& plan) {
    const Plan::Frame frame = plan.frame;
    if (frame == Plan::Group) {
        arrange(root);
    } else {
        // Texts come first because room is shared out after them. The frame comes after fitInto(),
        // or the window would be laid out among the screen's own parts.
        enlargeTexts(root, frame);
        fitInto(root, frame == Plan::Popup ? popupSize - 2 * gap : screenRoom, plan.places);
        putInnerParts(root, plan);
        root.getOrAdd<TouchRoom>();
        addFrame(root, frame);
    }
    // Tweens that nothing was said about play on the spot.
    for (const auto& tween : root.allInChildren<TweenPosition>(true))
        tween->from = tween->to = tween->object()->localPosition();
    for (const auto& tween : root.allInChildren<TweenScale>(true))
        tween->from = tween->to = tween->object()->localScale();
}

}  // namespace halvard
