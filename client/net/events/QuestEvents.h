#pragma once

// Changes of quests and missions.

#include "client/base/Event.h"

namespace halvard {

EVENT(QuestUpdateEvent)
EVENT(QuestReconnectRefresh)

}  // namespace halvard
