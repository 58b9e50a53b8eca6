/*
 * Moves a panel's content under a window that stays in place. The public methods compare the
 * content's bounds with the panel's clip rectangle, both in the object's own units, and work out a
 * shift. moveContent() drops the axis that may not move and converts to the parent's units, and
 * moveTo() applies the result. Touches come in directly or by way of a DragScroll on a part of the
 * content.
 */
#include "engine/ui/Scroll.h"

#include <glm/common.hpp>

namespace halvard {

COMPONENT(ScrollView)
COMPONENT(DragScroll)

namespace {

Vec2 pointOf(const Rect& rect, Vec2 part) {
    return rect.min + rect.size() * part;
}

// How far content has to move to cover its view again. Where it is smaller it lies at the start.
float wayInside(float contentMin, float contentMax, float viewMin, float viewMax, float start) {
    float room = (viewMax - viewMin) - (contentMax - contentMin);
    if (room >= 0) return viewMin + room * start - contentMin;
    if (contentMin > viewMin) return viewMin - contentMin;
    if (contentMax < viewMax) return viewMax - contentMax;
    return 0;
}

}  // namespace

void ScrollView::moveContent(Vec2 by) {
    if (movement == Movement::Horizontal) by.y = 0;
    if (movement == Movement::Vertical) by.x = 0;
    moveTo(Vec2(object()->localPosition()) + by * Vec2(object()->localScale()));
}

void ScrollView::moveTo(Vec2 localPosition) {
    const Vec3 before = object()->localPosition();
    const Vec2 move = localPosition - Vec2(before);
    if (move == Vec2(0)) return;  // nor does anything move while it has no size
    object()->setLocalPosition({localPosition, before.z});
    // At scale 0.5 a shift of 40 own units moves the object by 20 and the offset by -40, so the
    // window stays where it was in the parent.
    if (auto panel = object()->get<Panel>()) panel->clipOffset -= move / Vec2(object()->localScale());
}

void ScrollView::resetPosition() {
    auto panel = object()->get<Panel>();
    Vec2 side = pivotPoint(start);
    if (panel) moveContent(pointOf(panel->clipRect(), side) - pointOf(contentBounds(), side));
}

void ScrollView::setDragAmount(float x, float y) {
    auto panel = object()->get<Panel>();
    if (!panel) return;
    Vec2 side = pivotPoint(start), amount = glm::clamp(Vec2(x, y), 0.0f, 1.0f);
    // Part 0 brings the lower edges together and part 1 the upper ones. Starting at the top,
    // amount 0 gives part 1: content from 0 to 300 in a view from 0 to 100 moves by -200 and ends
    // at 100.
    Vec2 part(side.x == 1 ? 1 - amount.x : amount.x, side.y == 0 ? amount.y : 1 - amount.y);
    Rect content = contentBounds(), view = panel->clipRect();
    Vec2 hidden = content.size() - view.size();
    Vec2 by = view.min - content.min - hidden * part;
    moveContent({hidden.x > 0 ? by.x : 0, hidden.y > 0 ? by.y : 0});
}

void ScrollView::returnInside() {
    auto panel = object()->get<Panel>();
    if (!panel) return;
    Rect content = contentBounds(), view = panel->clipRect();
    content = Rect::around(content.center(), content.size() * (1.0f + extraBounds));
    Vec2 side = pivotPoint(start);
    moveContent({wayInside(content.min.x, content.max.x, view.min.x, view.max.x, side.x),
                 wayInside(content.min.y, content.max.y, view.min.y, view.max.y, side.y)});
}

void ScrollView::reveal(SceneObject& part) {
    auto panel = object()->get<Panel>();
    if (!panel) return;
    Rect place = boundsOf(part, *object()), view = panel->clipRect();
    // At most one term counts per axis unless the part is larger than the view. A part from 350 to
    // 400 in a view from 0 to 300 moves by -100.
    moveContent(glm::max(view.min - place.min, 0.0f) + glm::min(view.max - place.max, 0.0f));
}

void ScrollView::turnWheel(float notches) {
    constexpr float unitsPerNotch = 80;
    moveContent(Vec2(1, -1) * notches * unitsPerNotch);
    returnInside();
}

Ref<ScrollView> scrollViewAt(Vec2 screen) {
    const auto object = touchedObject(screen);
    const auto view = object ? object->inParents<ScrollView>() : nullptr;
    return view && view->running() ? view : nullptr;
}

void ScrollView::onTouch(const TouchEvent& event) {
    if (event.kind == TouchEvent::DragStart && running()) {
        dragging_ = true;
        onDragStart();
    } else if (event.kind == TouchEvent::Drag && dragging_ && running()) {
        // Both points are converted with the object's present transform, so their difference is
        // the finger's way in own units.
        moveContent(screenToLocal(*object(), event.position) -
                    screenToLocal(*object(), event.position - event.by));
    } else if (event.kind == TouchEvent::DragEnd && std::exchange(dragging_, false)) {
        returnInside();
    }
}

void DragScroll::onTouch(const TouchEvent& event) {
    if (event.kind == TouchEvent::Press) pressed_ = true;
    // After release() a new press is needed before another drag reaches the view.
    if (event.kind == TouchEvent::DragStart && pressed_) dragged_ = object()->inParents<ScrollView>();
    // The view has to get the DragEnd before it is forgotten in the next step.
    if (dragged_) dragged_->onTouch(event);
    if (event.kind == TouchEvent::DragEnd) dragged_ = nullptr;
}

void DragScroll::release() {
    pressed_ = false;
    if (dragged_) dragged_->onTouch({TouchEvent::DragEnd});
    dragged_ = nullptr;
}

}  // namespace halvard
