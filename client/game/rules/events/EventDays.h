#pragma once

// Events that go on for some days, a row for each.

#include "client/game/rules/events/CustomEventMgr.h"

namespace halvard {

// Days begin at five in the morning. The first is open at once.
int openEventDays(CustomEventMgr::EventRow event);
// Of all days; quests that the tables do not know count as done.
bool areEventQuestsDone(uint32_t EventGroup);

}  // namespace halvard
