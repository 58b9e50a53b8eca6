#pragma once

#include "engine/ui/UiBox.h"

namespace halvard {

// The window of a screen about what the character owns, with a list on its right side. It leaves the
// character's screen free, also in the narrowest view. Its "TweenObject" slides in.
UiBox besideCharacter(const UiBox& top, const UiBox& page, const UiBoxes& list);

}  // namespace halvard
