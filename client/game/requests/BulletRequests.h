#pragma once

// Training magic bullets.

#include <span>
#include <vector>

#include "client/game/connection/OnReply.h"

namespace halvard {

struct ResMagicBulletAddExp;
struct ResMagicBulletUpgrade;

namespace MClient {

void MagicBulletUpgrade(uint32_t Group, OnReply<ResMagicBulletUpgrade> callback);
void MagicBulletAddExp(uint32_t ItemTid, uint64_t Cnt, OnReply<ResMagicBulletAddExp> callback);

}  // namespace MClient
}  // namespace halvard
