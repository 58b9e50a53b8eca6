#pragma once

#include "engine/core/Component.h"

namespace halvard {

// Counts down the time that is left in a dungeon.
class HUDTimeAlarmEvent : public Component {
public:
    static inline uint32_t PrevStageTid = 0;  // in which it counted last

    void Refresh();
};

}  // namespace halvard
