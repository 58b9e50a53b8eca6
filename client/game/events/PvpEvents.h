#pragma once

// Fights between players.

#include <variant>

#include "client/base/Event.h"
#include "engine/core/Rec.h"

namespace halvard {

struct NotiPvpMockeryToMine;
struct NotiPvpMockeryToTarget;
struct ResPvpMockery;

// The player has mocked an opponent, or the server tells of a mockery.
using PvpMockeryMessage =
    std::variant<Rec<ResPvpMockery>, Rec<NotiPvpMockeryToMine>, Rec<NotiPvpMockeryToTarget>>;
EVENT(PVPMessageShowEvent, PvpMockeryMessage)

}  // namespace halvard
