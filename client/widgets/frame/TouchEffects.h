#pragma once

// A short effect wherever the screen is touched.

#include "engine/core/Math.h"
#include "engine/objects/Component.h"

namespace halvard {

// Plays the particle systems on and below its object, then hides it.
class UITouchEffect : public Component {
public:
    void StartEffect(Vec2 place);  // also one that still plays
};

namespace UIMgr {

void ShowTouchEffects();  // from now on

}  // namespace UIMgr
}  // namespace halvard
