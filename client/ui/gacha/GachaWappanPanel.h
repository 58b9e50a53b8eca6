#pragma once

// Three emblems, of which the player picks one. Each stands for another bonus.

#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class GachaWappanPanel : public Component {
public:
    std::vector<Ref<SceneObject>> Models;
    FIELDS(GachaWappanPanel, Models)

    // The first tap decides; emblems beyond the count stand for nothing.
    void StartEvent(size_t count, Action<size_t> picked);
};

}  // namespace halvard
