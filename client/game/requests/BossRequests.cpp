/*
 * Sends the boss spawn request with StageGroup fixed at 0, so callers cannot pick a group.
 */
#include "client/game/requests/BossRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/bosses.h"

namespace halvard {

void MClient::GetBossSpawnDT(OnReply<ResGetBossSpawnDT> callback) {
    ask(ReqGetBossSpawnDT{.StageGroup = 0}, callback);
}

}  // namespace halvard
