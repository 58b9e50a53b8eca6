#pragma once

// Fights between players.

#include <variant>

#include "client/base/Event.h"
#include "client/net/protocol/forward/pvp.h"
#include "engine/core/Rec.h"

namespace halvard {

// The player has mocked an opponent, or the server tells of a mockery.
using PvpMockeryMessage =
    std::variant<Rec<ResPvpMockery>, Rec<NotiPvpMockeryToMine>, Rec<NotiPvpMockeryToTarget>>;
EVENT(PVPMessageShowEvent, PvpMockeryMessage)

}  // namespace halvard
