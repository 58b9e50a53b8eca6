#pragma once

// Fingers on widgets:
//
//     onClick(CloseButton, bind<&ShopPanel::Close>(this));
//     onClick(BuyButton, bind(this, [this] { Buy(); }), 0.5f);
//     onDrag(Map, bind<&ShopPanel::MoveMap>(this));
//
// An object takes touches while it has an enabled TouchArea. Each kind of event has one handler per object:
// a new one replaces the one before, and copies of the object have none. The listener that keeps them is
// nobody's business, hence functions.

#include "engine/objects/Action.h"
#include "engine/ui/Widget.h"

namespace halvard {

// Follows the widget on its object until its centre or size is set. Without a widget there it is touched as
// if it lay in front with the widgets below, but behind the areas among them; with none at all, never.
class TouchArea : public Component {
public:
    Vec2 center() const { return rect().center(); }
    Vec2 size() const { return rect().size(); }
    void setCenter(Vec2 center) { set(center, size()); }
    void setSize(Vec2 size) { set(center(), size); }
    Rect rect() const;  // in the object's own units

    FIELDS(TouchArea, fixed_, center_, size_)

private:
    void set(Vec2 center, Vec2 size);

    bool fixed_ = false;
    Vec2 center_{0}, size_{0};
};

// The room that an object has in a generated template; it becomes its touch area with the first handler.
struct TouchRoom : Component {
    Vec2 size{0};
    FIELDS(TouchRoom, size)
};

// All clicks with a lock share one next allowed time: after one is accepted, they are dropped for the
// length of its lock, in seconds. 0 is outside of all this.
inline constexpr float clickLock = 0.1f;

// A finger went down and up on the object without a drag, and no other one touched it meanwhile.
void onClick(const Ref<SceneObject>& object, Action<> call, float lock = clickLock);
void onClick(const Ref<SceneObject>& object, Action<Ref<SceneObject>> call, float lock = clickLock);
// The second of two clicks within 0.35 s; it comes after that click.
void onDoubleClick(const Ref<SceneObject>& object, Action<Ref<SceneObject>> call);
// With true when a finger goes down, and once with false when it lifts, wherever that is.
void onPress(const Ref<SceneObject>& object, Action<Ref<SceneObject>, bool> call);
// From 2 mm on, but at least 10 pixels. Each drag tells the movement since the last one, in pixels of the screen.
void onDragStart(const Ref<SceneObject>& object, Action<Ref<SceneObject>> call);
void onDrag(const Ref<SceneObject>& object, Action<Ref<SceneObject>, Vec2> call);
void onDragEnd(const Ref<SceneObject>& object, Action<Ref<SceneObject>> call);

// Calls the click handler, whatever lies in front and whatever is locked.
void raiseClick(const Ref<SceneObject>& object);
void cancelClick(const Ref<SceneObject>& object);  // the fingers that are on it now will not click
bool takesClicks(const SceneObject& object);       // it has a handler for them, and its area is on

// The touch that is being handled, or the last one.
struct WidgetTouch {
    int finger = 0;
    Vec2 position{0};           // pixels from the bottom left of the screen
    bool pressStarted = false;  // true while its first event is handled; handlers may set it too
};
WidgetTouch& currentTouch();

// Called when a finger goes down beside all widgets, and when that finger lifts.
void onTouchBesideWidgets(Action<> call);

// From the window or a simulated finger.
void touchDown(int finger, Vec2 screen);
void touchMove(int finger, Vec2 screen);
void touchUp(int finger, Vec2 screen);
void endTouches();  // nobody will report how they end; they do not click
bool isTouched();  // by any finger

// The front-most object that takes touches there; none if no widget does.
Ref<SceneObject> touchedObject(Vec2 screen);
// What was touched last, until something else is. Typed text goes there.
Ref<SceneObject> selectedObject();
void selectObject(const Ref<SceneObject>& object);  // as if it had been touched

// Widgets with a behaviour of their own hear of each event before the handlers.
struct TouchEvent {
    enum Kind { Press, Release, Click, DragStart, Drag, DragEnd } kind;
    Vec2 position{0}, by{0};  // in pixels of the screen
};

class TouchReceiver {
public:
    virtual void onTouch(const TouchEvent& event) = 0;

protected:
    ~TouchReceiver() = default;
};

}  // namespace halvard
