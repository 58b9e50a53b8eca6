#pragma once

// Changes of the shops and the players' market.

#include "client/base/Event.h"

namespace halvard {

EVENT(ShopDataUpdateEvent)
EVENT(CoinShopDataUpdateEvent)
EVENT(TradeUpdateEvent)
EVENT(RefreshMagicBulletPanelInfo)  // a shop was closed, which may have sold bullets

}  // namespace halvard
