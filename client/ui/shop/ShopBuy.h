#pragma once

// What the shops have in common.

#include <string>
#include <vector>

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/shop.h"
#include "client/net/protocol/forward/wallet.h"
#include "engine/objects/Action.h"

namespace halvard::UIMgr {

// Gets the reply, or none if the purchase failed and the player has been told; and whether bought boxes are
// opened at once.
using ShopBuyCallback = Action<Rec<ResShopBuy>, bool>;

void ShopBuy(uint32_t Tid, uint64_t Cnt, uint32_t CostTid, ShopBuyCallback CB);
// With coins of the wallet, which has signed.
void CoinShopBuy(uint32_t Tid, uint64_t Cnt, uint32_t CostTid, ShopBuyCallback CB,
                 const std::string& wallet_signpass);
// Asks again for what a purchase with coins has not brought yet.
void CoinRewardRetry(Row<ShopLowData::ShopInfoInfo> SelectTable, int64_t purchase_coin_gsn,
                     Action<Rec<ResCoinRewardReTry>> CB);

// Uses all that the player has of these items, one after the other. It ends after three errors in a row.
void AutoUseItemUpdate(std::vector<uint32_t> UseItemList);
// The items of a purchase for which that is meant.
std::vector<uint32_t> AutoUseItems(const ResShopBuy& reply);

}  // namespace halvard::UIMgr
