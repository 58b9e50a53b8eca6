#pragma once

// What the stores ask for when something new has come.

#include <cstdint>

#include "client/net/protocol/forward/cards.h"

namespace halvard {

// False unless the player has new runes appraised at once. The server's answer then brings the rune again.
bool appraiseNewRune(uint32_t gsn);

// Before the card is listed: tells the player if its points reach a tier.
void OnShowMessagePanelInCurrentPolymorphPoint(const PolymorphInfo& CurInfo);

}  // namespace halvard
