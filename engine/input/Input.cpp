/*
 * Gathers reports of touches, keys and mouse as they arrive and turns them into one snapshot per
 * running frame, taken in the engine's Begin stage. Reports write just the pending state, and
 * takeSnapshot moves that into what readers see, so the answers do not change halfway through a
 * frame.
 */
#include "engine/input/Input.h"

#include "engine/objects/Engine.h"

namespace halvard {

Input& input() {
    return onlyInstance<Input>(
        [](Input& made) { engine().each(Engine::Stage::Begin, [&made] { made.takeSnapshot(); }); });
}

void Input::Switch::report(bool nowDown) {
    if (nowDown == down) return;  // a key that repeats
    down = nowDown;
    (down ? wentDown : wentUp) = true;
}

// A key that goes down and up between two frames would be lost by looking at down alone: wentDown
// makes it held, pressed and released in the same frame.
void Input::Switch::takeSnapshot() {
    held = down || wentDown;
    pressed = std::exchange(wentDown, false);
    released = std::exchange(wentUp, false);
}

void Input::touchDown(int64_t id, Vec2 position) {
    touchUp(id);  // in case that went unreported
    fingers_.push_back({id, position});
}

void Input::touchMove(int64_t id, Vec2 position) {
    for (Finger& finger : fingers_)
        if (finger.id == id && !finger.up) finger.position = position;
}

void Input::touchUp(int64_t id) {
    for (Finger& finger : fingers_)
        if (finger.id == id) finger.up = true;
}

void Input::mouseButton(int button, bool down) {
    if (button >= 0 && button < mouseButtons) mouse_[size_t(button)].report(down);
}

void Input::takeSnapshot() {
    touches_.clear();
    for (Finger& finger : fingers_) {
        Touch touch{finger.id, finger.position, {}, Touch::Phase::Began};
        if (finger.seen) {
            touch.movement = finger.position - finger.seenAt;
            touch.phase = finger.up                   ? Touch::Phase::Ended
                          : touch.movement != Vec2(0) ? Touch::Phase::Moved
                                                      : Touch::Phase::Stationary;
        }
        // Looks at seen before the next line sets it: a tap between two frames is Began now, stays
        // listed, and is Ended and removed a frame later.
        finger.gone = finger.seen && finger.up;
        finger.seen = true;
        finger.seenAt = finger.position;
        touches_.push_back(touch);
    }
    std::erase_if(fingers_, [](const Finger& finger) { return finger.gone; });

    for (Switch& key : keys_) key.takeSnapshot();
    for (Switch& button : mouse_) button.takeSnapshot();
    mouseMovement_ = nextMousePosition_ - mousePosition_;
    mousePosition_ = nextMousePosition_;
    wheel_ = std::exchange(nextWheel_, 0);
}

}  // namespace halvard
