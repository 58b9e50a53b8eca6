#pragma once

// Calls at a time of the server's clock. It is looked at once a second.

#include <string>

#include "engine/core/Action.h"
#include "engine/text/DateTime.h"

namespace halvard::UIMgr {

// A loop goes on every LoopTimeSec seconds until it is deleted. An event takes the place of one with its
// name.
void AddTimeEvent(const std::string& EventName, DateTime CallEventTime, Action<> CB, bool isLoop = false,
                  double LoopTimeSec = 0);
void DeleteTimeEvent(const std::string& Name);

}  // namespace halvard::UIMgr
