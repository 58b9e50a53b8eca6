#pragma once

// Changes in the shop that takes the wallet's coins.

#include "client/base/Event.h"

namespace halvard {

EVENT(CoinShopBuyPanelDataUpdateEvent)

}  // namespace halvard
