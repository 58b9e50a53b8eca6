#pragma once

// The points of all held cards, and what they grant.

#include "client/ui/cards/CardGroup_Base.h"

namespace halvard {

class CardGroup_Point : public CardGroup_Base {};

}  // namespace halvard
