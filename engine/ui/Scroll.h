#pragma once

// Scrolling: the view stands beside a clipping panel, moves that panel's object and moves its clip offset
// the opposite way. Lists that reuse their rows read both.

#include "engine/objects/Action.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Touch.h"

namespace halvard {

enum class Movement { Horizontal, Vertical, Unrestricted };
NAMES(Movement, Horizontal, Vertical, Unrestricted)

// Switched off it cannot be dragged; everything else goes on working.
class ScrollView : public Component, public TouchReceiver {
public:
    Movement movement = Movement::Vertical;
    Pivot start = Pivot::TopLeft;  // where the content begins
    // The bounds that limit dragging are the content's, made larger about their centre by 1 + this.
    Vec2 extraBounds{0};
    Action<> onDragStart;

    // The active widgets below, in the view's own units, as they are now: there is nothing to update.
    Rect contentBounds() const { return boundsOf(*object(), *object()); }

    void resetPosition();                  // to the content's start
    void setDragAmount(float x, float y);  // 0 start to 1 end; without effect where the content fits
    void moveTo(Vec2 localPosition);       // of the view's object
    void returnInside();                   // the content covers the view again, as after a drag
    void reveal(SceneObject& part);        // by the shortest way
    void turnWheel(float notches);         // away from the user, towards the start

    void onTouch(const TouchEvent& event) override;
    FIELDS(ScrollView, movement, start, extraBounds)

private:
    // By own units, on the axes of the movement.
    void moveContent(Vec2 by);

    bool dragging_ = false;
};

// The view under a point of the screen, if nothing else is in front and it can be dragged.
Ref<ScrollView> scrollViewAt(Vec2 screen);

// On a row or another part of a scroll view: hands its drags to the view.
class DragScroll : public Component, public TouchReceiver {
public:
    void release();  // ends the current drag

    void onTouch(const TouchEvent& event) override;

private:
    Ref<ScrollView> dragged_;
    bool pressed_ = false;
};

}  // namespace halvard
