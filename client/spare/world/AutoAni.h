#pragma once

// Lets a decorative model stroll about on the navigation mesh. Its animator needs "Walk" and "Idle_01".

#include <vector>

#include "engine/core/Math.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class NavAgent;

class AutoAni : public Component {
public:
    float MoveSpeed = 3;  // world units per second
    FIELDS(AutoAni, MoveSpeed)

    void onWake() override;

protected:
    virtual bool MoveToPath();  // one frame's step; false at the end of the path

private:
    Routine MoveUpdate();
    void CalculatePath(Vec3 target);
    void play(std::string_view state);

    Ref<NavAgent> navAgent;
    std::vector<Vec3> movePath;
    size_t movePathIndex = 1;
};

}  // namespace halvard
