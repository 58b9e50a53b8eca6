#pragma once

#include "engine/objects/Component.h"

namespace halvard {

// Destroys its object after a while.
class DeleteTimer : public Component {
public:
    float LifeTime = 10;  // seconds
    FIELDS(DeleteTimer, LifeTime)

    void onFrame() override;

private:
    float currentTime = 0;
};

}  // namespace halvard
