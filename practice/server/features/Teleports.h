#pragma once

#include "client/data/tables/Forward.h"
#include "practice/server/Character.h"

namespace halvard::practice {

// None, and the request is refused, if there is no such teleport or its price is too high.
Row<TeleportLowData::TelelportInfoInfo> findTeleport(Character& me, uint32_t tid);
// The point that it leads to, or 0.
uint32_t payForTeleport(Character& me, uint32_t tid);

// To where another one is. Nobody comes so into a tower, which is climbed alone, into a raid of others, or
// into a dungeon where his time is up.
bool mayFollow(Character& me, const Character& other);

}  // namespace halvard::practice
