#pragma once

// What a player can do with a new card. Each asks first, and goes by the card's Gsn: the rows that list these
// cards are reused while the question is open.

#include "client/game/rules/cards/CardKind.h"

namespace halvard {

// Puts it to the character's cards; `kept` is called once it is there.
void askToKeep(const CardKind& kind, uint32_t gsn, Action<> kept = {});

// Only asks. Nothing happens for a card whose exchange cannot be paid.
void askToExchange(const CardKind& kind, uint32_t gsn, Action<> confirmed);

}  // namespace halvard
