#pragma once

// The floating stick that steers the main character as the camera sees it. The HUD allocates it, puts it
// below the UI root and gives it the character.

#include "engine/objects/SceneObject.h"

namespace halvard {

class Sprite;
class Unit;

class JoyStickPanel : public Component {
public:
    Ref<SceneObject> Pivot;        // takes the finger
    Ref<SceneObject> Center;       // the base, which jumps below it
    Ref<SceneObject> StickObject;  // the knob
    Ref<Sprite> spr_JoystickBG;    // as wide as the knob's way
    FIELDS(JoyStickPanel, Pivot, Center, StickObject, spr_JoystickBG)

    Ref<Unit> MainPlayer;

    inline static bool JoystickActive = false;  // it is held
    inline static bool KeysActive = false;      // a tester's keys are, and the server walks the character
    // Where the knob was when it last gave a direction; setting it to zero makes it give one again.
    inline static Vec2 PrevJoystickPos{0};

    void onWake() override;
    void onDisable() override;
    void onFrame() override;

private:
    void OnJoystickPress(bool isPressed);
    void hold();
    void release();
    void tapBeside();
    float radius() const;
    void onCameraTurned() { isCameraTurned_ = true; }
    void LookUpdate();
    void walkOn(Vec2 stick);
    Vec3 aim(Vec2 stick);

    int finger_ = 0;
    bool isHeld_ = false, isCameraTurned_ = false;
    double nextStep_ = 0;
    Vec2 lastEventPosition{0};  // on the screen
};

}  // namespace halvard
