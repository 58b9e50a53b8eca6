#pragma once

#include "engine/objects/SceneObject.h"

namespace halvard {

// Brings its object into the middle of the scroll view around it, or as near as the content allows.
class UICenterOnClickAnchor : public Component {
public:
    void OnRefresh();
};

}  // namespace halvard
