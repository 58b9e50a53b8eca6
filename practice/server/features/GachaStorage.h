#pragma once

// Prizes go to their own storage, from which the player takes or sells them.

#include "client/net/protocol/forward/inventory.h"
#include "client/net/protocol/forward/items.h"
#include "practice/server/Character.h"

namespace halvard::practice {

Rec<GachaStorageInfo> storePrize(Character& me, uint32_t tid, uint64_t count);

// Three of the things that may be in a box with this group of results.
void drawPrizes(Character& me, uint32_t resultDropGroup, ResUseItem& reply);

}  // namespace halvard::practice
