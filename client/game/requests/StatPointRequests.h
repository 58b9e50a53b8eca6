#pragma once

// Spending stat points.

#include "client/game/connection/OnReply.h"

namespace halvard {

struct ResChangeUnitStat;

namespace MClient {

void ChangeUnitStat(uint32_t Str, uint32_t Dex, uint32_t Int, uint32_t Con, uint32_t Wis,
                    OnReply<ResChangeUnitStat> callback);

}  // namespace MClient
}  // namespace halvard
