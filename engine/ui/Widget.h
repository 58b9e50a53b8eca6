#pragma once

// What all widgets share. x goes right and y up, in design pixels: the screen is 720 high.

#include "engine/core/Rect.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

enum class Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
NAMES(Pivot, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)

// (0, 0) for the bottom left corner to (1, 1) for the top right one.
constexpr Vec2 pivotPoint(Pivot pivot) {
    return {float(int(pivot) % 3) * 0.5f, 1 - float(int(pivot) / 3) * 0.5f};
}

// Widgets and panels. Everything below one is drawn with its alpha too.
class Visual : public Component {
public:
    Color color;    // of a panel only the alpha counts
    int depth = 0;  // higher ones lie above

    float alpha() const { return color.a; }
    void setAlpha(float alpha) { color.a = alpha; }
    FIELDS(Visual, color, depth)
};

// By itself a place without a picture, to be touched or to give room.
class Widget : public Visual {
public:
    int width() const { return width_; }
    int height() const { return height_; }
    // The pivot stays where it is.
    void setSize(int width, int height);
    void setWidth(int width) { setSize(width, height_); }
    void setHeight(int height) { setSize(width_, height); }

    // The point of the widget that lies at its object's place. Setting it leaves the widget where it is.
    Pivot pivot() const { return pivot_; }
    void setPivot(Pivot pivot);

    Rect rect() const;  // in the object's own units; its size is the widget's

    FIELDS(Widget, width_, height_, pivot_)

protected:
    virtual void resized() {}

    int width_ = 100, height_ = 100;
    Pivot pivot_ = Pivot::Center;
};

// Around the active widgets on and below an object, in the units of another one; no size without widgets.
// Widgets without a size do not count, nor what is parked out of sight (at 9999 or more on all axes). It
// does not matter how large the objects above both are: a list is laid out while its popup grows from
// nothing.
Rect boundsOf(SceneObject& object, const SceneObject& space);

// The way through the world, where a unit is 1/360, costs a length its last digits. This cuts them off.
Vec2 throughWorld(Vec2 units);

}  // namespace halvard
