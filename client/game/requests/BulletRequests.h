/*
 * Declares the upgrade, chosen by bullet group, and the experience gain, chosen by item; both need
 * a callback argument, if only {}.
 */
#pragma once

// Training magic bullets.

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/bullets.h"

namespace halvard::MClient {

void MagicBulletUpgrade(uint32_t Group, OnReply<ResMagicBulletUpgrade> callback);
void MagicBulletAddExp(uint32_t ItemTid, uint64_t Cnt, OnReply<ResMagicBulletAddExp> callback);

}  // namespace halvard::MClient
