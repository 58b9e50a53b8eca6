/*
 * Packs the five stat values by name into a single message, so that they travel together, and
 * leaves the answer to the callback.
 */
#include "client/game/requests/StatPointRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/status.h"

namespace halvard {

void MClient::ChangeUnitStat(uint32_t Str, uint32_t Dex, uint32_t Int, uint32_t Con, uint32_t Wis,
                             OnReply<ResChangeUnitStat> callback) {
    ask(ReqChangeUnitStat{.StrStat = Str, .DexStat = Dex, .IntStat = Int, .ConStat = Con, .WisStat = Wis},
        callback);
}

}  // namespace halvard
