/*
 * Declares one call that carries all five stats, with a callback that has no default.
 */
#pragma once

// Spending stat points.

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/status.h"

namespace halvard::MClient {

void ChangeUnitStat(uint32_t Str, uint32_t Dex, uint32_t Int, uint32_t Con, uint32_t Wis,
                    OnReply<ResChangeUnitStat> callback);

}  // namespace halvard::MClient
