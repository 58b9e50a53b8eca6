/*
 * Answers whether the character may buy, can pay and can carry a product, from the tables and what
 * the stores hold at the moment. The checks are separate: IsShopBuy looks at level, limit and
 * prices but not at the bag or the end date, so a caller that needs those has to ask for them too.
 * shopPrice works out the discounted amount, which GetPossibleBuyCostCheckType can take as its
 * count, since that function applies no discount itself.
 */
#include "client/game/rules/shop/PurchaseRules.h"

#include <algorithm>

#include "client/base/Saturating.h"
#include "client/data/GameDefine.h"
#include "client/data/Locale.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/items/LowMainObject.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/stats.h"
#include "client/services/Popups.h"

namespace halvard {
namespace {

bool isWithinLevels(const JsonCustomData& limits) {
    // A list without both bounds sets no limit, and an upper bound of 0 is open.
    if (limits.Count() < 2) return true;
    const uint32_t level = UILogic::CharacterLv(), least = limits.GetUint(0), most = limits.GetUint(1);
    return level >= least && (most == 0 || level <= most);
}

bool purchaseFits(const ShopLowData::ShopInfoInfo& offer, int32_t count) {
    const auto owned = InventoryStore::instance();
    float weight = 0;
    int64_t itemSlots = 0, runeSlots = 0;
    for (uint32_t id : offer.ProductList.ids()) {
        const auto product = LowDataMgr::GetProductListInfo(id);
        if (!product) continue;
        const auto kind = eItemType(product->TableType);
        const LowMainObject goods(ViewLowDataInfo{.Tid = product->ItemID, .CurrentItemType = kind});
        // Goods found in none of the four tables count for neither weight nor room.
        if (!goods.LowItemInfo() && !goods.LowEquipInfo() && !goods.LowSoulInfo() && !goods.LowJewelInfo())
            continue;

        // The weight is added before the test of slots, so it counts even for offers that are not
        // checked for room. The number of purchases is multiplied in once, after the loop.
        weight += goods.ItemWeight() * float(product->ItemCount);
        if (offer.InventorySlotCheck != 1) continue;
        // For 3 purchases, a stack that the character lacks takes one slot in all and one that it
        // has takes none, while a rune takes 3 slots in the rune bag and a piece of equipment 3 in
        // the other.
        if (kind == eItemType::eItemType_Item)
            itemSlots += owned->GetItemCount(product->ItemID) == 0;
        else
            (kind == eItemType::eItemType_Rune ? runeSlots : itemSlots) += count;
    }
    weight *= float(count);
    // An offer that brings neither weight nor slots fits even if the bag is already too heavy.
    if (itemSlots == 0 && runeSlots == 0 && weight == 0) return true;
    return UILogic::hasRoomFor(itemSlots, runeSlots) &&
           owned->InvenWeight + weight <= owned->InvenTotalWeight;
}

}  // namespace

bool UILogic::IsShopBuy(Row<ShopLowData::ShopInfoInfo> inShopInfo) {
    if (!isWithinLevels(inShopInfo->BuyLimitPlayerLevel)) return false;
    if (inShopInfo->BuyLimitType != 0 &&
        ShopStore::instance()->GetShopBuyLimitCnt(inShopInfo->TID) >= inShopInfo->BuyLimitCount)
        return false;
    // Every price row has to be covered, and one whose BuyType is 0 rules the purchase out.
    // Without price rows the loop finds no obstacle.
    for (auto cost : LowDataMgr::GetShopCostInfos(inShopInfo->TID))
        if (cost->BuyType == 0 ||
            InventoryStore::instance()->GetItemCount(cost->BuyCostItem) < cost->CostItemCount)
            return false;
    return true;
}

bool UILogic::IsShopEnoughDate(std::string_view strDate) {
    // The end itself still counts: a product is on sale up to and including the time in its row.
    return isNoDate(strDate) || GetDate(strDate) >= serverTime();
}

// In ten-thousandths.
static double discountRate() {
    const auto& stats = NetData::instance()->PlayerStatusDic;
    const auto rate = stats.find(uint32_t(eUnitStat::UnitStat_ItemSellPriceRate));
    // The clamp keeps the price between nothing and the full amount, whatever the server sends. A
    // missing stat means no discount.
    return rate == stats.end() ? 0 : std::clamp<double>(rate->second, 0, 10000);
}

double shopDiscount() {
    return discountRate() / 10000;
}

uint64_t shopPrice(const ShopLowData::ShopCostInfo& cost, uint64_t units) {
    constexpr uint8_t coinShop = 6;
    const uint64_t full = saturatingProduct(cost.CostItemCount, units);
    const auto product = LowDataMgr::GetShopInfoInfo(cost.ShopInfoTID);
    if (cost.ShopCostDiscount != 1 || (product && product->ShopType == coinShop) || discountRate() == 0)
        return full;
    // The discount is taken off the whole amount and rounded down once. At a rate of 500, 3 units
    // at 33 cost 9500 * 99 / 10000 = 94, whereas rounding each unit would give 93. The long double
    // keeps the product from overflowing an integer.
    return uint64_t((10000.L - discountRate()) * full / 10000);
}

InGamePurchaseHelper::ePossibleBuyCostType InGamePurchaseHelper::GetPossibleBuyCostCheckType(
    Row<ShopLowData::ShopCostInfo> lowShopCostInfo, uint64_t CostItemCount) {
    using enum ePossibleBuyCostType;
    constexpr uint8_t withCoins = 3;
    if (!lowShopCostInfo) return Not;
    if (lowShopCostInfo->BuyType == withCoins) {
        // The row counts in millionths and the balance in whole coins, so 2500000 in the table is
        // compared as 2.5.
        const double price = double(lowShopCostInfo->StakingNeeditemCountL) *
                             double(UIShopCoinMarketMgr::coinShopTablePriceRatio);
        return ShopStore::instance()->ombreLux < price ? NotEnoughCoin : Possible;
    }
    const uint64_t held = InventoryStore::instance()->GetItemCount(lowShopCostInfo->BuyCostItem);
    return held < CostItemCount ? NotEnoughCost : Possible;
}

bool InGamePurchaseHelper::isInventorySlotAndWeightOverCheck(Row<ShopLowData::ShopInfoInfo> LowShopInfo,
                                                             int32_t itemCnt, bool isShowMsg) {
    // A missing row is reported as no obstacle, and no popup appears for it.
    if (!LowShopInfo || purchaseFits(*LowShopInfo, itemCnt)) return false;
    if (isShowMsg) UIMgr::ShowPopupPanel("", GetLocale(texts::bagFullOrTooHeavy), {});
    return true;
}

bool InGamePurchaseHelper::isCash(uint32_t ItemTid) {
    return ItemTid == GlobalValue::G_GOLDITEM_TID;
}

}  // namespace halvard
