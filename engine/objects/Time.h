#pragma once

// The game's clocks, in seconds. They move only at the start of a frame, so a test sets them by the frames
// that it runs. Nothing scales them, so now() is the real time as well; it is a double because a float no
// longer tells one frame from the next after some days of play.

#include <cstdint>

namespace halvard::Time {

double now();         // since the start
float frame();        // length of this frame, at most 0.33; inside a fixed step that step's length
float smoothFrame();  // evened out, with the same sum over time
double fixed();       // clock of the fixed steps, never more than one step behind now()
inline constexpr float fixedStep = 0.02f;
int32_t frameCount();

}  // namespace halvard::Time
