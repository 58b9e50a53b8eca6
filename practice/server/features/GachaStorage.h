#pragma once

// Prizes go to their own storage, from which the player takes or sells them.

#include "practice/server/Character.h"

namespace halvard {
struct ResUseItem;
}

namespace halvard::practice {

// Three of the things that may be in a box with this group of results.
void drawPrizes(Character& me, uint32_t resultDropGroup, ResUseItem& reply);

}  // namespace halvard::practice
