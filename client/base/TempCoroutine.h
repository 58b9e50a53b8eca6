#pragma once

// Delayed calls for code that is no component itself. They end with the scene in which they were asked for.

#include "engine/objects/Component.h"

namespace halvard {

class TempCoroutine : public Component {
public:
    static Ref<TempCoroutine> instance();

    void FrameDelay(float delay, std::function<void()> call);  // seconds
    void NextFrame(std::function<void()> call);                // two frames later
};

}  // namespace halvard
