#pragma once

// Frames a place while something lies in it, and lights up when that is put there.

#include "engine/objects/SceneObject.h"

namespace halvard {

class InvenObject;

class PlaceGlow : public Component {
public:
    Ref<SceneObject> BorderLine;
    FIELDS(PlaceGlow, BorderLine)

    void Show(const InvenObject& slot);  // by what is in it
};

}  // namespace halvard
