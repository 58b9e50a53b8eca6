#pragma once

// The souls of cards, worn in five slots.

#include "client/ui/cards/CardGroup_Base.h"

namespace halvard {

class CardGroup_Soul : public CardGroup_Base {};

}  // namespace halvard
