/*
 * Keeps the size and pivot of widgets consistent with their objects' places, and measures the
 * widgets of a whole subtree. For the measuring, a matrix is carried down from object to object,
 * so that each corner goes straight into the units asked for.
 */
#include "engine/ui/Widget.h"

#include <glm/common.hpp>
#include <glm/vector_relational.hpp>
#include <limits>

namespace halvard {
namespace {

constexpr float parkedAt = 9999;

bool parked(const SceneObject& object) {
    // Signs do not matter, but all three axes must be that far out.
    return glm::all(glm::greaterThanEqual(glm::abs(object.localPosition()), Vec3(parkedAt)));
}

// Calls visit for each widget that counts, with what is shown or not decided below the root only: a list is
// laid out before its screen is shown.
template <class Visit>
void eachWidget(SceneObject& root, const Mat4& toSpace, const Visit& visit) {
    // Neither the root's own active state nor its place is looked at, only those of the objects
    // below.
    for (Component* component : root.components())
        if (auto* widget = dynamic_cast<Widget*>(component); widget && widget->enabled())
            visit(*widget, toSpace);
    for (int i = 0; i < root.childCount(); ++i)
        if (SceneObject& child = *root.child(i); child.activeSelf() && !parked(child))
            eachWidget(child, toSpace * child.toParent(), visit);
}

// From one object's units to another's; through the world only if the other is not above it.
Mat4 between(const SceneObject& object, const SceneObject& space) {
    // Each parent's matrix goes on the left, as it applies after those below it. Going up this way
    // needs no inverse, which an object scaled to 0 would not have.
    Mat4 matrix(1);
    for (const SceneObject* at = &object; at != &space; at = at->parent().get()) {
        if (!at) return space.toLocal() * object.toWorld();
        matrix = at->toParent() * matrix;
    }
    return matrix;
}

}  // namespace

COMPONENT(Widget)

void Widget::setSize(int width, int height) {
    if (width == width_ && height == height_) return;
    width_ = width;
    height_ = height;
    resized();
}

void Widget::setPivot(Pivot pivot) {
    if (pivot == pivot_) return;
    // From Center to TopLeft, a widget of 100 x 40 has its object moved by (-50, 20), turned and
    // scaled as the object is.
    Vec2 move = (pivotPoint(pivot) - pivotPoint(pivot_)) * Vec2(width_, height_);
    pivot_ = pivot;
    object()->setLocalPosition(object()->localPosition() +
                               object()->localRotation() * (Vec3(move, 0) * object()->localScale()));
    resized();
}

Rect Widget::rect() const {
    // With the pivot at TopLeft, 100 x 40 reaches from (0, -40) to (100, 0).
    Vec2 size(width_, height_), corner = -pivotPoint(pivot_) * size;
    return {corner, corner + size};
}

Vec2 throughWorld(Vec2 units) {
    return glm::round(units * 1000.0f) / 1000.0f;
}

Rect boundsOf(SceneObject& object, const SceneObject& space) {
    constexpr float far = std::numeric_limits<float>::max();
    // Starts inside out, so that the first point sets both ends; if it is still so at the end, no
    // widget counted.
    Rect bounds{Vec2(far), Vec2(-far)};
    eachWidget(object, between(object, space), [&](const Widget& widget, const Mat4& toSpace) {
        if (widget.width() <= 0 || widget.height() <= 0) return;
        auto [low, high] = widget.rect();
        // All four corners, as in a turned widget any of them may lie outermost.
        for (Vec2 corner : {low, high, Vec2(low.x, high.y), Vec2(high.x, low.y)}) {
            Vec2 point = toSpace * Vec4(corner, 0, 1);
            bounds.min = glm::min(bounds.min, point);
            bounds.max = glm::max(bounds.max, point);
        }
    });
    return bounds.min.x > bounds.max.x ? Rect() : Rect{throughWorld(bounds.min), throughWorld(bounds.max)};
}

}  // namespace halvard
