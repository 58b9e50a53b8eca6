#pragma once

// Touches, mouse and keys. Every reader sees the same snapshot during a frame. The window, or a test, reports
// what happens between the frames.
//
//     if (input().released(Key::Escape)) GoBack();

#include <array>
#include <vector>

#include "engine/core/Math.h"

namespace halvard {

enum class Key { Escape, Left, Right, Up, Down, Shift, Space, W, A, S, D, Count };

struct Touch {
    enum class Phase { Began, Moved, Stationary, Ended };
    int64_t id = 0;
    Vec2 position{0};  // pixels from the bottom left
    Vec2 movement{0};  // since the last frame
    Phase phase = Phase::Began;
};

class Input {
public:
    // The newest one last. The left mouse button is one of them, so that a desktop plays like a phone.
    const std::vector<Touch>& touches() const { return touches_; }

    bool held(Key key) const { return keys_[size_t(key)].held; }
    bool pressed(Key key) const { return keys_[size_t(key)].pressed; }  // in this frame
    bool released(Key key) const { return keys_[size_t(key)].released; }

    static constexpr int mouseButtons = 2;  // left and right
    bool mouseHeld(int button) const { return mouse_[size_t(button)].held; }
    bool mousePressed(int button) const { return mouse_[size_t(button)].pressed; }
    Vec2 mousePosition() const { return mousePosition_; }
    Vec2 mouseMovement() const { return mouseMovement_; }
    float wheel() const { return wheel_; }  // notches away from the user

    float pixelsPerInch = 0;  // of the display; 0 if it does not tell

    // From -1 to 1 by the arrow keys.
    float horizontal() const { return float(held(Key::Right)) - float(held(Key::Left)); }
    float vertical() const { return float(held(Key::Up)) - float(held(Key::Down)); }

    // Reports. A touch that begins and ends between two frames is still seen to begin, and to end a frame
    // later.
    void touchDown(int64_t id, Vec2 position);
    void touchMove(int64_t id, Vec2 position);
    void touchUp(int64_t id);
    void key(Key key, bool down) { keys_[size_t(key)].report(down); }
    void mouseButton(int button, bool down);
    void mouseMove(Vec2 position) { nextMousePosition_ = position; }
    void mouseWheel(float notches) { nextWheel_ += notches; }

private:
    friend Input& input();
    void takeSnapshot();

    struct Switch {
        bool held = false, pressed = false, released = false;  // as seen in this frame
        bool down = false, wentDown = false, wentUp = false;   // as reported since
        void report(bool nowDown);
        void takeSnapshot();
    };
    struct Finger {
        int64_t id;
        Vec2 position, seenAt{0};
        bool up = false, seen = false, gone = false;
    };

    std::vector<Touch> touches_;
    std::vector<Finger> fingers_;
    std::array<Switch, size_t(Key::Count)> keys_;
    std::array<Switch, mouseButtons> mouse_;
    Vec2 mousePosition_{0}, nextMousePosition_{0}, mouseMovement_{0};
    float wheel_ = 0, nextWheel_ = 0;
};

Input& input();

}  // namespace halvard
