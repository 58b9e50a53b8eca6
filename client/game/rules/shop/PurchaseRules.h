#pragma once

// What the client checks before it asks the server for a purchase.

#include <cstdint>
#include <string_view>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard {

namespace UIShopCoinMarketMgr {
inline constexpr float coinShopTablePriceRatio = 0.000001f;  // the tables count coins in millionths
}

namespace UILogic {

// By the character's level, the limit of purchases and all prices.
bool IsShopBuy(Row<ShopLowData::ShopInfoInfo> inShopInfo);
// The date has not passed; "0" never does, and one that cannot be read has.
bool IsShopEnoughDate(std::string_view strDate);

}  // namespace UILogic

// The part of prices that the character is let off, from 0 to 1.
double shopDiscount();
// What so many units cost in the item of a price: this is shown, checked and paid. The coin shop lets nobody
// off.
uint64_t shopPrice(const ShopLowData::ShopCostInfo& cost, uint64_t units);

namespace InGamePurchaseHelper {

enum class ePossibleBuyCostType { Possible, NotEnoughCrystal, NotEnoughCost, NotEnoughCoin, Not };

// The count is that of the whole purchase; a price in coins is taken from the row instead.
ePossibleBuyCostType GetPossibleBuyCostCheckType(Row<ShopLowData::ShopCostInfo> lowShopCostInfo,
                                                 uint64_t CostItemCount);
// True if so many of a product do NOT fit.
bool isInventorySlotAndWeightOverCheck(Row<ShopLowData::ShopInfoInfo> LowShopInfo, int32_t itemCnt,
                                       bool isShowMsg);
bool isCash(uint32_t ItemTid);  // it is gold

}  // namespace InGamePurchaseHelper
}  // namespace halvard
