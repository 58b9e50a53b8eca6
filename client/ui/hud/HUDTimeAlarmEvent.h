#pragma once

#include "engine/core/Component.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

// Counts down the time that is left in a dungeon.
class HUDTimeAlarmEvent : public Component {
public:
    void Refresh() { NOT_BUILT("HUDTimeAlarmEvent.Refresh"); }
};

}  // namespace halvard
