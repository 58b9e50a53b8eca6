#pragma once

// Animator states for screens whose template nobody has drawn yet.

#include "engine/ui/DefaultTemplate.h"

namespace halvard::hint {

// Fades the whole screen within 0.2 s and then calls a function of it, one of its CLIP_FUNCTIONS.
struct Fade {
    std::string state;
    float from, to;
    std::string atEnd = {};
};
// On the screen's own object. The first state plays whenever the screen is shown.
Hint states(std::vector<Fade> fades);

}  // namespace halvard::hint
