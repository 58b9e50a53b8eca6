#pragma once

// Holding a finger on something. After a wait there is a sound, a gauge fills if there is one, and then the
// action is called. Lifting or dragging the finger before that ends it; lifting it afterwards is no click.
//
//     LongPress::on(object()).Bind(bind<&SkillIcon::ShowDetails>(this), FillSprite);

#include "engine/objects/Routine.h"
#include "engine/ui/Touch.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class Sprite;

class LongPress : public Component, public TouchReceiver {
public:
    float ClickWaitTime = 0.3f, FillTime = 0.125f;  // seconds
    bool (*unless)() = nullptr;                     // while this holds, no press begins

    static LongPress& on(const Ref<SceneObject>& object) { return *object->getOrAdd<LongPress>(); }
    static UiBox gauge(std::string_view field);  // a ring in the middle of the box around it

    // Without an action nothing happens. A press that has begun goes on.
    void Bind(Action<> held, const Ref<Sprite>& gauge = nullptr);
    // For hosts that take the touches themselves.
    void Press();
    void Cancel();

    void onTouch(const TouchEvent& event) override;
    void onDisable() override { Cancel(); }

private:
    Routine Hold();

    Action<> held_;
    Ref<Sprite> gauge_;
    RoutineHandle hold_;
};

}  // namespace halvard
