#pragma once

// Calls at a time of the server's clock. It is looked at once a second.

#include <string>

#include "engine/objects/Action.h"
#include "engine/text/DateTime.h"

namespace halvard::UIMgr {

// A loop goes on every LoopTimeSec seconds until it is deleted. An event takes the place of one with its
// name.
void AddTimeEvent(const std::string& EventName, DateTime CallEventTime, Action<> CB, bool isLoop = false,
                  double LoopTimeSec = 0);
void DeleteTimeEvent(const std::string& Name);

// Seconds since 1970 as a time of the zone UTC+9.
inline DateTime UnixTimeToDateTime(uint64_t time) {
    return DateTime(1970, 1, 1, 9) + TimeSpan::fromSeconds(double(time));
}

}  // namespace halvard::UIMgr
