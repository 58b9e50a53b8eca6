#pragma once

// Motion of screens whose template nobody has drawn yet.

#include <functional>

#include "engine/ui/DefaultTemplate.h"

namespace halvard {
class ParticleSystem;
}

namespace halvard::hint {

// Fades the whole screen within 0.2 s and then calls a function of it, one of its CLIP_FUNCTIONS.
struct Fade {
    std::string state;
    float from, to;
    std::string atEnd = {};
};
// On the screen's own object. The first state plays whenever the screen is shown.
Hint states(std::vector<Fade> fades);

// Comes in from so far away at step 0 of UILogic::ActiveUITweeners, and goes back at step 1.
inline constexpr float slideTime = 0.15f;  // seconds
UiBox sliding(const UiBox& box, Vec2 from);

// Glowing sparks that fly apart at once, each time their ParticleSystem is played.
UiBox sparks(std::string_view name, std::function<void(ParticleSystem&)> look);

}  // namespace halvard::hint
