#pragma once

// New cards that the player may still exchange.

#include "client/ui/cards/CardGroup_Base.h"

namespace halvard {

class CardGroup_CardChange : public CardGroup_Base {};

}  // namespace halvard
