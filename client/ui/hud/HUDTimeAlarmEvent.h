#pragma once

#include "engine/core/Component.h"

namespace halvard {

// Counts down the time that is left in a dungeon.
class HUDTimeAlarmEvent : public Component {
public:
    void Refresh();
};

}  // namespace halvard
