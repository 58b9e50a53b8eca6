/*
 * Turns the two training calls for magic bullets into requests whose answers go to the caller's
 * callback.
 */
#include "client/game/requests/BulletRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/bullets.h"

namespace halvard {

void MClient::MagicBulletUpgrade(uint32_t Group, OnReply<ResMagicBulletUpgrade> callback) {
    ask(ReqMagicBulletUpgrade{.GroupId = Group}, callback);
}

// Cnt is not compared here with what the player owns.
void MClient::MagicBulletAddExp(uint32_t ItemTid, uint64_t Cnt, OnReply<ResMagicBulletAddExp> callback) {
    ask(ReqMagicBulletAddExp{.ItemTid = ItemTid, .AddCnt = Cnt}, callback);
}

}  // namespace halvard
