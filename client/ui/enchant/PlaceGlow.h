#pragma once

// Lights up a place when something is put there, and frames it as long as that lies there.

#include "engine/core/SceneObject.h"

namespace halvard {

class PlaceGlow : public Component {
public:
    Ref<SceneObject> BorderLine, Flash;
    FIELDS(PlaceGlow, BorderLine, Flash)

    void Show(bool isFilled);
};

}  // namespace halvard
