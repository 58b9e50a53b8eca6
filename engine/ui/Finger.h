#pragma once

// A simulated player, for tests and for the client when it plays itself. Everything goes the way of a real
// finger: what lies in front takes the touch. A touch that does not reach its object is an error in the log
// that names what lies there instead.

#include <string>

#include "engine/ui/Touch.h"

namespace halvard {

void click(const Ref<SceneObject>& object);
// Holds the object for some frames of 0.02 s.
void press(const Ref<SceneObject>& object, int frames);
// Keeps a finger on the object while the frames go on; letGo lifts it.
void hold(const Ref<SceneObject>& object);
void letGo();
// Moves by pixels of the screen, a part in each frame.
void drag(const Ref<SceneObject>& object, Vec2 by, int frames = 10);
// Touches an input field and types into it.
void type(const Ref<SceneObject>& object, std::string_view text);

// The active objects on and below one with their texts and sprite names, a line for each.
std::string dump(SceneObject& root);

}  // namespace halvard
