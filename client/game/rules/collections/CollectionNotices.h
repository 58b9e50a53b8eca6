#pragma once

// Queues a notice for each collection that a new card has completed.

#include <cstdint>

#include "client/game/rules/cards/CardType.h"

namespace halvard {

void announceCardCollections(UILogic::eCardType type, uint32_t newCard);

}  // namespace halvard
