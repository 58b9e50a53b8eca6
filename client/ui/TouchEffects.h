#pragma once

// A short effect wherever the screen is touched.

#include "engine/core/Component.h"
#include "engine/core/Math.h"

namespace halvard {

class ParticleSystem;

class UITouchEffect : public Component {
public:
    Ref<ParticleSystem> Particles;
    FIELDS(UITouchEffect, Particles)

    void StartEffect(Vec2 place);  // also one that still plays
};

namespace UIMgr {

void ShowTouchEffects();  // from now on

}  // namespace UIMgr
}  // namespace halvard
