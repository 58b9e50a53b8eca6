#pragma once

// What becomes of a player who touches nothing: the sleep screen opens, and one whose character only stands
// about is logged out.

#include "engine/objects/Component.h"

namespace halvard {

class IdleTimers : public Component {
public:
    void OnInitLifeTime() { untouchedSeconds_ = idleSeconds_ = 0; }

    void onLateFrame() override;

private:
    void SleepModeTimeUpdate();
    void kickIfIdle();

    float sinceLook_ = 0;
    double untouchedSeconds_ = 0, idleSeconds_ = 0;
};

}  // namespace halvard
