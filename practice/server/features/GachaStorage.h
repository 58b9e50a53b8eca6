#pragma once

// Prizes go to their own storage, from which the player takes or sells them.

#include "practice/server/Character.h"

namespace halvard {
struct ResUseItem;
}

namespace halvard::practice {

// Three of these things, which a box may hold.
void drawPrizes(Character& me, const std::vector<uint32_t>& candidates, ResUseItem& reply);

}  // namespace halvard::practice
