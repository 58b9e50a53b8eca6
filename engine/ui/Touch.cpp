/*
 * Turns the raw downs, moves and ups of fingers into press, drag, release and click events for the
 * object that was in front where the finger went down. touchDown finds that object and keeps it in
 * the finger's record, so later events go there wherever the finger moves; touchUp decides whether
 * it was a click. An event reaches the TouchReceiver components first and then the Listener, which
 * holds the handlers set by onClick and its like. The shared state lies in one TouchState, and as
 * handlers may change it or the scene, a finger's record is updated before its events go out.
 */
#include "engine/ui/Touch.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>
#include <map>

#include "engine/input/Input.h"
#include "engine/objects/Engine.h"
#include "engine/objects/Time.h"
#include "engine/ui/Panel.h"
#include "engine/ui/SecondTap.h"

namespace halvard {

COMPONENT(TouchArea)
COMPONENT(TouchRoom)

namespace {

constexpr double doubleClickTime = 0.35;  // seconds
constexpr double rounding = 1e-5;         // five frames of 0.02 s end a lock of 0.1 s

// In pixels; so many millimetres on displays so fine that the pixels are less.
float tolerance(float pixels, float millimetres) {
    // At 254 pixels per inch, 2 mm are 20 pixels and win over a minimum of 10; at 96 they would be
    // 7.6, so the 10 hold.
    constexpr float inch = 25.4f;
    return std::max(pixels, input().pixelsPerInch * millimetres / inch);
}

struct Finger {
    Ref<SceneObject> object;
    Vec2 start, last;
    bool dragging = false, clicks = true;
    bool insists = false, waits = false;  // see Tap
};

// Of a series of quick taps in one place only the second is dropped: who insists means each of them. What has
// no clicks to take, as the wait indicator, lets them wait.
struct Tap {
    int32_t object = 0;
    bool insists = false, dropsNext = false;
    Vec2 place{0};
    // With this start no tap at time 0 or later follows another: touchDown asks for a time below
    // at + 0.35, which is 0 here.
    double at = -doubleClickTime;
};

struct TouchState {
    std::map<int, Finger> fingers;
    WidgetTouch current;
    Action<> beside;
    Ref<SceneObject> selected, clicked;
    double clickedAt = 0, nextClick = 0;
    Tap lastTap;
    bool isTapping = false;
};

TouchState& state() {
    return onlyInstance<TouchState>();
}

// The destructor clears the flag on every way out, as touchUp may return early.
struct Tapping {
    Tapping() { state().isTapping = true; }
    ~Tapping() { state().isTapping = false; }
};

// Double clicks have no TouchEvent kind: sendClick calls that handler itself, so receivers do not
// hear of them.
struct Listener : Component {
    Action<Ref<SceneObject>> click, doubleClick, dragStart, dragEnd;
    Action<Ref<SceneObject>, bool> press;
    Action<Ref<SceneObject>, Vec2> drag;
    float lock = 0;

    void handle(const TouchEvent& event) {
        Ref<SceneObject> self = object();
        switch (event.kind) {
            case TouchEvent::Press:
                return press(self, true);
            case TouchEvent::Release:
                return press(self, false);
            case TouchEvent::Click:
                return click(self);
            case TouchEvent::DragStart:
                return dragStart(self);
            case TouchEvent::Drag:
                return drag(self, event.by);
            case TouchEvent::DragEnd:
                return dragEnd(self);
        }
    }
};

template <class... Args>
void listen(const Ref<SceneObject>& object, Action<Args...> Listener::*event, Action<Args...> call) {
    if (!object->alive()) return;
    // With a widget the new area follows it; without one it needs the fixed size of the room.
    if (auto room = object->get<TouchRoom>(); room && !object->get<TouchArea>()) {
        auto area = object->add<TouchArea>();
        if (!object->get<Widget>()) area->setSize(room->size);
    }
    object->getOrAdd<Listener>().get()->*event = std::move(call);
}

void send(const Ref<SceneObject>& object, const TouchEvent& event) {
    if (!object) return;
    // A component that was switched off under the finger still hears the end, so that it can
    // finish what a press or drag began.
    bool ends = event.kind == TouchEvent::Release || event.kind == TouchEvent::DragEnd;
    // A copy, because receivers may add or remove components during the loop.
    std::vector<Ref<Component>> components(object->components().begin(), object->components().end());
    for (const auto& component : components)
        if (component && (component->running() || ends))
            if (auto* receiver = dynamic_cast<TouchReceiver*>(component.get()))
                guarded(component.get(), [&] { receiver->onTouch(event); });
    // A receiver may have destroyed the object.
    if (!object) return;
    if (auto listener = object->get<Listener>()) guarded(object.get(), [&] { listener->handle(event); });
}

void sendClick(const Ref<SceneObject>& object, Vec2 position) {
    if (!object || !object->activeInHierarchy()) return;
    TouchState& touches = state();
    auto listener = object->get<Listener>();
    if (listener && listener->lock > 0) {
        // A click dropped here leaves clicked and clickedAt alone, so it is no half of a double
        // click. After a click at 10.0 with a lock of 0.5 s, others with a lock pass from 10.5 on.
        if (Time::now() + rounding < touches.nextClick) return;
        touches.nextClick = Time::now() + listener->lock;
    }
    // The second click empties clicked, so a third starts a new pair: four quick clicks make two
    // double clicks, not three.
    bool second = touches.clicked == object && Time::now() < touches.clickedAt + doubleClickTime;
    touches.clicked = second ? nullptr : object;
    touches.clickedAt = Time::now();
    send(object, {TouchEvent::Click, position});
    if (second && object && listener) guarded(object.get(), [&] { listener->doubleClick(object); });
}

void lift(int id, const Finger& finger, Vec2 screen) {
    state().current = {id, screen, false};
    if (!finger.object.id()) return guarded(nullptr, state().beside);
    if (finger.dragging) send(finger.object, {TouchEvent::DragEnd, screen});
    send(finger.object, {TouchEvent::Release, screen});
}

bool hasWidget(const SceneObject& object) {
    auto widget = object.get<Widget>();
    return widget && widget->running();
}

// An object counts as below itself, and without an area above, everything passes.
bool below(const SceneObject* object, const SceneObject* above) {
    if (!above) return true;
    while (object && object != above) object = object->parent().get();
    return object;
}

Ref<SceneObject> touchedObject(const UiRoot& root, Vec2 screen) {
    auto list = shown(root);
    if (list.empty()) return nullptr;
    auto camera = root.camera();
    Vec3 world = camera->toWorld(screen);
    Vec2 inView = camera->object()->pointToLocal(world);
    auto takes = [&](const SceneObject& object) {
        auto area = object.get<TouchArea>();
        // A scale of 0 makes the determinant 0; without an inverse the point cannot be brought
        // into the object's units.
        return area && area->running() &&
               std::isnormal(glm::determinant(object.toWorld())) &&  // no size as it begins to grow
               area->rect().contains(object.pointToLocal(world));
    };

    // Say an area A without a widget holds a button, with a plain label in front of it. The label
    // takes nothing, but its parent A does and becomes around; the search goes on among what lies
    // in A and finds the button. Had it found none, A itself would be the answer.
    SceneObject* around = nullptr;  // an area without a widget of its own: what it contains goes before it
    for (auto entry = list.rbegin(); entry != list.rend(); ++entry) {
        SceneObject* object = entry->widget->object();
        if (!entry->clip.contains(inView) || !below(object, around)) continue;
        if (takes(*object)) return object;
        // Parents with a widget are left to their own entries. The walk stops at the area found
        // before, so around can only move inwards.
        while ((object = object->parent().get()) && object != around)
            if (!hasWidget(*object) && takes(*object)) {
                around = object;
                break;
            }
    }
    return around;
}

}  // namespace

Rect TouchArea::rect() const {
    if (fixed_) return Rect::around(center_, size_);
    auto widget = object()->get<Widget>();
    return widget ? widget->rect() : Rect();
}

// setCenter and setSize pass on the other value as it is at that moment, so setting one freezes
// both.
void TouchArea::set(Vec2 center, Vec2 size) {
    fixed_ = true;
    center_ = center;
    size_ = size;
}

void onClick(const Ref<SceneObject>& object, Action<Ref<SceneObject>> call, float lock) {
    listen(object, &Listener::click, std::move(call));
    // The lock belongs to the object's listener; a new click handler replaces it along with the
    // old one.
    if (auto listener = object->get<Listener>()) listener->lock = lock;
}
void onClick(const Ref<SceneObject>& object, Action<> call, float lock) {
    onClick(
        object, [call = std::move(call)](const Ref<SceneObject>&) { call(); }, lock);
}
void onDoubleClick(const Ref<SceneObject>& object, Action<Ref<SceneObject>> call) {
    listen(object, &Listener::doubleClick, std::move(call));
}
void onPress(const Ref<SceneObject>& object, Action<Ref<SceneObject>, bool> call) {
    listen(object, &Listener::press, std::move(call));
}
void onDragStart(const Ref<SceneObject>& object, Action<Ref<SceneObject>> call) {
    listen(object, &Listener::dragStart, std::move(call));
}
void onDrag(const Ref<SceneObject>& object, Action<Ref<SceneObject>, Vec2> call) {
    listen(object, &Listener::drag, std::move(call));
}
void onDragEnd(const Ref<SceneObject>& object, Action<Ref<SceneObject>> call) {
    listen(object, &Listener::dragEnd, std::move(call));
}

void raiseClick(const Ref<SceneObject>& object) {
    if (!object->alive()) return;
    auto listener = object->get<Listener>();
    if (!listener || !listener->click) return logWarning("There is no click handler on " + object->path());
    // Goes past send and sendClick: receivers hear nothing, and neither the shared lock nor a
    // begun double click changes.
    guarded(object.get(), [&] { listener->click(object); });
}

void cancelClick(const Ref<SceneObject>& object) {
    for (auto& [id, finger] : state().fingers)
        if (finger.object == object) finger.clicks = false;
}

bool takesClicks(const SceneObject& object) {
    auto area = object.get<TouchArea>();
    auto listener = object.get<Listener>();
    return area && area->running() && listener && listener->click;
}

WidgetTouch& currentTouch() {
    return state().current;
}

void onTouchBesideWidgets(Action<> call) {
    state().beside = std::move(call);
}

Ref<SceneObject> touchedObject(Vec2 screen) {
    auto roots = findAll<UiRoot>();
    // The last root goes first, and the first hit ends the search.
    for (auto root = roots.rbegin(); root != roots.rend(); ++root)
        if (auto found = touchedObject(**root, screen)) return found;
    return nullptr;
}

Ref<SceneObject> selectedObject() {
    return state().selected;
}

void selectObject(const Ref<SceneObject>& object) {
    state().selected = object;
}

// Works from a click handler because touchUp writes lastTap before it sends anything. Traced for
// quick taps on one button whose handler calls this: tap 1 sets dropsNext; tap 2 is dropped and
// becomes insistent; tap 3 clicks, and as it insists too, this call leaves dropsNext false, so tap
// 4 clicks as well.
void dropSecondTap() {
    Tap& tap = state().lastTap;
    tap.dropsNext = !tap.insists;
}

void forgetFirstTap() {
    state().lastTap = {};
}

void awaitSecondTap(double since) {
    Tap& tap = state().lastTap;
    // Restarts the 0.35 s for a tap that was still fresh at since. With since = 10.0 a tap at 9.8
    // counts, and if it is now 12.0, a tap until 12.35 follows it; one at 9.5 stays as old as it
    // is.
    if (tap.at >= since - doubleClickTime) tap.at = Time::now();
}

bool isTapping() {
    return state().isTapping;
}

void touchDown(int finger, Vec2 screen) {
    const Tapping tapping;
    TouchState& touches = state();
    // An id that goes down again without an up: its old object gets its DragEnd and Release first,
    // but no click.
    if (auto lost = touches.fingers.extract(finger))
        lift(finger, lost.mapped(), lost.mapped().last);  // unreported
    // Searched only after that, as those handlers may have changed what is shown.
    auto object = touchedObject(screen);
    // The reference is written to only before the events below; a handler may remove the entry.
    Finger& made = touches.fingers[finger] = {object, screen, screen};
    for (auto& [id, other] : touches.fingers)
        if (id != finger && other.object == object) made.clicks = other.clicks = false;  // a pinch
    touches.current = {finger, screen, true};
    const Tap& before = touches.lastTap;
    const bool follows =
        Time::now() < before.at + doubleClickTime && glm::distance(screen, before.place) < tolerance(30, 4);
    const bool isSame = object.id() == before.object;
    // On another object this is a second tap only if the first one's object is no longer found at
    // its place, for instance because that tap closed a window and this one would hit what lay
    // behind. If it is still there, the finger meant a neighbour.
    const bool isSecondTap =
        follows && (isSame ? before.dropsNext : touchedObject(before.place).id() != before.object);
    const bool goesOn = follows && (before.insists || before.dropsNext);
    made.insists = goesOn && isSame;
    // touchUp then keeps the object and flags of the tap before, so that the series goes on once
    // the covering object is gone.
    made.waits = goesOn && object && !takesClicks(*object);
    // A second tap still sends its Press, but neither clicks nor moves the selection.
    if (isSecondTap)
        made.clicks = false;
    else
        touches.selected = object;
    if (object)
        send(object, {TouchEvent::Press, screen});
    else if (!isSecondTap)
        guarded(nullptr, touches.beside);
}

void touchMove(int id, Vec2 screen) {
    TouchState& touches = state();
    auto found = touches.fingers.find(id);
    if (found == touches.fingers.end() || found->second.last == screen) return;
    touches.current = {id, screen, false};
    Finger& finger = found->second;
    // A copy, because the DragStart handler may end the touch and with it the finger's record.
    Ref<SceneObject> object = finger.object;
    bool starts = !finger.dragging && glm::distance(finger.start, screen) >= tolerance(10, 2);
    // Returns without moving last, so the first Drag covers the whole way: with a tolerance of 10
    // pixels, going from 100 to 106 sends nothing, and then to 112 sends DragStart and a Drag by
    // 12.
    if (!finger.dragging && !starts) return;
    Vec2 by = screen - finger.last;
    finger.dragging = true;
    finger.last = screen;
    if (starts) send(object, {TouchEvent::DragStart, screen});
    send(object, {TouchEvent::Drag, screen, by});
}

void touchUp(int id, Vec2 screen) {
    const Tapping tapping;
    // The last stretch may still make this a drag, and its handlers may remove the finger; hence
    // the search after it.
    touchMove(id, screen);
    TouchState& touches = state();
    auto found = touches.fingers.extract(id);
    if (!found) return;
    const Finger& finger = found.mapped();
    // Decided before Release goes out, whose handlers may move or hide things.
    const bool click =
        finger.object && finger.clicks && !finger.dragging && touchedObject(screen) == finger.object;
    if (!finger.dragging) {
        Tap& tap = touches.lastTap;
        // The tap takes over insists, while dropsNext starts false until a handler calls
        // dropSecondTap.
        if (!finger.waits) tap = {finger.object.id(), finger.insists};
        tap.place = screen;
        tap.at = Time::now();
    }
    lift(id, finger, screen);
    if (click) sendClick(finger.object, screen);
}

void endTouches() {
    // The map is emptied first, so handlers already find isTouched() false.
    for (const auto& [id, finger] : std::exchange(state().fingers, {})) {
        input().touchUp(id);
        lift(id, finger, finger.last);
    }
}

bool isTouched() {
    return !state().fingers.empty();
}

}  // namespace halvard
