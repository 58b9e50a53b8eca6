#pragma once

// Products that are paid by watching an advertisement.

#include <optional>

#include "client/data/tables/Forward.h"
#include "client/platform/AdNetwork.h"
#include "engine/core/Rec.h"

namespace halvard::AdMgr {

void useNetwork(std::optional<AdNetwork> network);

// Loads the advertisement of a product that has one, so that it is there when the player wants to watch.
void ProcessAdLoad(const ShopLowData::ShopInfoInfo& product);
bool IsLoaded_CashShop(const ShopLowData::ShopInfoInfo& product);
// Shows it as soon as it is there, and then buys the product. Answers whether the player has watched; if
// there was nothing to watch, the player is told.
void Show_CashShop(Row<ShopLowData::ShopInfoInfo> product, Action<bool> watched);

// Seconds until the next one may be watched; 0 if that is now.
double secondsToWait();

}  // namespace halvard::AdMgr
