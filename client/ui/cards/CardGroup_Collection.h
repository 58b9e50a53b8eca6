#pragma once

// Collections of cards, which complete themselves.

#include "client/ui/cards/CardGroup_Base.h"

namespace halvard {

class CardGroup_Collection : public CardGroup_Base {};

}  // namespace halvard
