#pragma once

// The field's bosses.

#include "client/game/connection/OnReply.h"

namespace halvard {

struct ResGetBossSpawnDT;

namespace MClient {

void GetBossSpawnDT(OnReply<ResGetBossSpawnDT> = {});

}  // namespace MClient
}  // namespace halvard
