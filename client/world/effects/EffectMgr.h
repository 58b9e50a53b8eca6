#pragma once

// The visual effects in the world. It is built anew after each logout.

#include "client/base/Singletons.h"

namespace halvard {

class EffectMgr : public Immortal<EffectMgr> {
public:
    Ref<SceneObject> GetEffect(std::string_view name);  // from the pool; none if there is none

    // The one mark of where the main character has been sent.
    void SpawnMapTouchEffect(Vec3 position);
    void FreeMapTouchEffect();
};

}  // namespace halvard
