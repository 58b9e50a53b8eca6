#pragma once

// What the system reports, handed to those whom it concerns: the widgets, the input snapshot and the engine.
// The left mouse button is a finger, too.

#include "engine/core/Math.h"

union SDL_Event;

namespace halvard {

// `points` is the size of the window in the units of the mouse; a dense display has more pixels than that.
void reportEvent(const SDL_Event& event, Vec2 points);

// After the events of a frame: a device without keys takes text only while an input field is selected.
void followSelectedField();

}  // namespace halvard
