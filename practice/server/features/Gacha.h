#pragma once

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/inventory.h"
#include "practice/server/Character.h"

namespace halvard::practice {

// Five draws from a dragon's box, and the game that it brings. Other items bring nothing.
void openGachaBox(Character& me, const ItemLowData::ItemInfoInfo& box, ResUseItem& reply);

}  // namespace halvard::practice
