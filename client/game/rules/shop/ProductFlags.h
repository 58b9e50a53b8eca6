#pragma once

// Which products are on sale.

#include "engine/objects/Action.h"

namespace halvard::UILogic {

// Asks the server behind the wait indicator, unless ShopStore holds the list.
void ServerGetShopInfoProductFlagList(Action<bool> SuccessCb);

}  // namespace halvard::UILogic
