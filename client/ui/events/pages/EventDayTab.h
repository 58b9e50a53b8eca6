#pragma once

// The days of an event as tabs, with padlocks on those that are still to come.

#include "client/widgets/parts/UIDynamicTab.h"

namespace halvard {

class EventDayTab : public UIDynamicTab {
public:
    FIELDS(EventDayTab)

    void ShowDays(const std::vector<uint32_t>& days, Action<int32_t> click);  // gets the place in the list
    void ShowLock(size_t place, bool isLocked);
};

}  // namespace halvard
