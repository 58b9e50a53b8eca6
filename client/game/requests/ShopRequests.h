#pragma once

// Buying and selling, and the coin wallet.

#include <string>

#include "client/game/connection/OnReply.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/forward/inventory.h"
#include "client/net/protocol/forward/shop.h"
#include "client/net/protocol/forward/wallet.h"

namespace halvard {

struct Message;

namespace MClient {

void ShopBuy(uint32_t Tid, uint64_t BuyCnt, uint32_t CostTid, OnReply<ResShopBuy> callback,
             const std::string& wallet_signpass = {});
void SellItem(const Records<SellItemInfo>& list, OnReply<ResSellItem> callback);
// Succeeds at once if the flags are known.
void GetShopInfoProductFlagList(OnReply<ResGetShopInfoProductFlagList> callback);

void ReqWalletRefresh(OnReply<ResWalletBalance> callback = {});
void CoinRewardRetry(int64_t purchase_coin_gsn, OnReply<ResCoinRewardReTry> callback);

// A purchase in the coin shop takes long, so it waits apart from the others.
bool isBuyingWithCoins();
bool isCoinPurchaseOverdue();  // it has waited for minutes, and only a login tells what has become of it
// False, and nothing happens, unless the product is one of the coin shop.
bool answerCoinPurchase(uint64_t product, const Outcome<Message>& outcome);
// At the character login: one that it tells of waits no longer, nor one that is minutes old.
void checkCoinPurchase();

}  // namespace MClient
}  // namespace halvard
