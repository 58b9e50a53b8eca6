#pragma once

// The field's bosses.

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/bosses.h"

namespace halvard::MClient {

void GetBossSpawnDT(OnReply<ResGetBossSpawnDT> = {});

}  // namespace halvard::MClient
