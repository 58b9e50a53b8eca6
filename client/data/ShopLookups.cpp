/*
 * Finds shop products, prices and market tabs in the loaded sheets, and groups a shop's products
 * into the tabs that a screen shows. Each lookup object at the top is bound to one sheet and its
 * key columns, and callers pass their keys in the order of those columns. For the tabs,
 * productsOnSale picks and orders the products of one shop by the server's flags, and addToTab
 * then puts them into tabs one after the other. GetShopLowDic and GetDungeonShopInfoData share
 * these two steps and differ in which products they skip and how they number sub tabs.
 */
#include "client/data/ShopLookups.h"

#include <algorithm>
#include <map>

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ExchangeMarketLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/data/tables/ShopTrackingInfoLowData.h"

namespace halvard {

// Eight flags share a byte, lowest bit first: index 10 is bit 2 of byte 1. An index above 3200 or
// beyond the end of the array counts as not on sale, so an empty array puts nothing on sale.
bool ShopInfoProductFlagList::Get(uint32_t uiShopInfoProductFlagIndex) const {
    const uint32_t byte = uiShopInfoProductFlagIndex / 8, bit = uiShopInfoProductFlagIndex % 8;
    return uiShopInfoProductFlagIndex <= 3200 && byte < byteAr.size() && (byteAr[byte] >> bit & 1);
}

namespace LowDataMgr {

using namespace ExchangeMarketLowData;
using namespace ShopLowData;

const LastBy<ShopInfoInfo, uint32_t, uint32_t> GetShopTypeInfoInfo(ShopInfoInfoList, &ShopInfoInfo::TID,
                                                                   &ShopInfoInfo::ShopType);
const RowsBy<ShopInfoInfo, uint32_t, uint32_t> GetShopInfoInfos(ShopInfoInfoList, &ShopInfoInfo::CategoryNum,
                                                                &ShopInfoInfo::ShopType);
const RowsBy<ShopInfoInfo, uint32_t, uint32_t> GetNpcShopInfoInfos(ShopInfoInfoList, &ShopInfoInfo::ShopType,
                                                                   &ShopInfoInfo::ShopGroup);
static const FirstBy<ShopInfoInfo, uint32_t> firstOfMainTab(ShopInfoInfoList, &ShopInfoInfo::CategoryNum);
static const FirstBy<ShopInfoInfo, uint32_t, uint32_t> firstOfSubTab(ShopInfoInfoList,
                                                                     &ShopInfoInfo::CategoryNum,
                                                                     &ShopInfoInfo::SubCategoryNum);
static const RowsBy<ShopInfoInfo, uint32_t> productsOfShop(ShopInfoInfoList, &ShopInfoInfo::ShopType);

const RowsBy<ShopCostInfo, uint32_t> GetShopCostInfos(ShopCostInfoList, &ShopCostInfo::ShopInfoTID);
const LastBy<ShopCostInfo, uint32_t> GetBuyCostItemTid(ShopCostInfoList, &ShopCostInfo::BuyCostItem);

const LastBy<DungeonShopCostInfoInfo, uint32_t> GetDungeonShopCostInfoInfo(
    DungeonShopCostInfoInfoList, &DungeonShopCostInfoInfo::DungeonStageTID);
static const LastBy<DungeonShopCostInfoInfo, uint32_t, uint32_t, uint32_t> currencyOfTab(
    DungeonShopCostInfoInfoList, &DungeonShopCostInfoInfo::ShopType, &DungeonShopCostInfoInfo::CategoryNum,
    &DungeonShopCostInfoInfo::SubCategoryNum);

const FirstBy<ExchangeMarketInfo, uint32_t, uint32_t> GetExchangeMarketInfo(ExchangeMarketInfoList,
                                                                            &ExchangeMarketInfo::MainCategory,
                                                                            &ExchangeMarketInfo::SubCategory);

Row<ShopInfoInfo> GetShopInfoByCategoryNum(uint32_t inNumber) {
    return firstOfMainTab(inNumber);
}

Row<ShopInfoInfo> GetShopInfoByCategoryNum(uint32_t inMainIdx, uint32_t inSubIdx) {
    return firstOfSubTab(inMainIdx, inSubIdx);
}

std::string GetShopSubCategoryName(uint32_t inMainIdx, uint32_t inSubIdx) {
    // A tab without products has no row to take the name from, so the result is then an empty
    // string.
    auto product = firstOfSubTab(inMainIdx, inSubIdx);
    return product ? GetLocale(product->SubCategoryName) : std::string();
}

Row<ShopCostInfo> GetShopCostInfo_ShopTid(uint32_t ShopTid) {
    return GetShopCostInfos(ShopTid).front();
}

// Products with the same flag stand together, where the first of them stands in the sheet.
static std::vector<Row<ShopInfoInfo>> productsOnSale(uint32_t shopType,
                                                     const ShopInfoProductFlagList& onSale) {
    std::map<uint32_t, size_t> order;
    std::vector<Row<ShopInfoInfo>> products;
    for (auto product : productsOfShop(shopType)) {
        // The rank of a flag is the number of different flags met before it, as size() is read
        // before the insertion. Flags 7, 3, 7 get the ranks 0, 1, 0, because try_emplace leaves an
        // existing entry alone.
        order.try_emplace(product->ProductOnFlagIndex, order.size());
        if (onSale.Get(product->ProductOnFlagIndex)) products.push_back(product);
    }
    // Must be a stable sort: products of equal rank keep their sheet order. With flags 7, 3, 7 all
    // on sale, the result is the first, third and second product.
    std::ranges::stable_sort(products, {}, [&](auto product) { return order[product->ProductOnFlagIndex]; });
    return products;
}

// Creates a tab only when a product needs it, so no tab is ever empty. Products keep the order in
// which they are passed in.
static void addToTab(std::vector<ShopTab>& tabs, uint32_t subCategory, Row<ShopInfoInfo> product) {
    auto tab = std::ranges::find_if(tabs, [&](const ShopTab& tab) {
        return tab.CategoryNum == product->CategoryNum && tab.SubCategoryNum == subCategory;
    });
    if (tab == tabs.end()) {
        // Searches from the back for the last tab of the same main category, so that a new sub tab
        // lands behind its siblings.
        auto sibling =
            std::ranges::find(tabs.rbegin(), tabs.rend(), product->CategoryNum, &ShopTab::CategoryNum);
        // base() of a reverse iterator points just behind the element found: with tabs 1/1 and
        // 2/1, a product of 1/2 goes between them. Without a sibling, base() would be the front,
        // so end() is chosen instead. The result is assigned to tab because inserting invalidates
        // the old iterator.
        tab = tabs.insert(sibling == tabs.rend() ? tabs.end() : sibling.base(),
                          {product->CategoryNum, subCategory, {}});
    }
    tab->Products.push_back(product);
}

std::vector<ShopTab> GetShopLowDic(const ShopInfoProductFlagList& onSale,
                                   const std::function<uint32_t(uint32_t)>& boughtCount) {
    std::vector<ShopTab> tabs;
    for (auto product : productsOnSale(0, onSale)) {
        const uint32_t first = product->ConditoinPrePurchasedProduct;
        // 0 means that no other product is required. With a required count of 3, a player who
        // bought the other product twice does not see this one, and sees it from the third
        // purchase on.
        if (first && boughtCount(first) < product->ConditionPrePurchasedProductCount) continue;
        addToTab(tabs, product->SubCategoryNum, product);
    }
    return tabs;
}

std::vector<ShopTab> GetDungeonShopInfoData(uint32_t ShopType, const ShopInfoProductFlagList& onSale) {
    std::vector<ShopTab> tabs;
    // Products that use no sub category share one tab per main category under kNoSubCategory,
    // whatever their SubCategoryNum says.
    for (auto product : productsOnSale(ShopType, onSale))
        addToTab(tabs, product->SubCategoryUse ? product->SubCategoryNum : kNoSubCategory, product);
    return tabs;
}

Row<ItemLowData::ItemInfoInfo> GetDungeonShopCostItemInfo(uint32_t ShopType, uint32_t MainCategory,
                                                          uint32_t SubCategory) {
    // Turns the number that GetDungeonShopInfoData gives to tabs without sub tabs back into the 0
    // used as the key in this sheet.
    auto tab = currencyOfTab(ShopType, MainCategory, SubCategory == kNoSubCategory ? 0 : SubCategory);
    return tab ? GetItemInfo(tab->ItemID) : Row<ItemLowData::ItemInfoInfo>();
}

std::vector<Row<EventPopUpInfoInfo>> GetEventPopupInfoList() {
    std::vector<Row<EventPopUpInfoInfo>> popups;
    for (auto popup : EventPopUpInfoInfoList)
        if (popup->OpenType) popups.push_back(popup);
    return popups;
}

std::string_view GetShopTrackingInfoInfo_ADJustTrackingKey(uint32_t shopTid) {
    auto row = ShopTrackingInfoLowData::ShopTrackingInfoInfoList.find(shopTid);
    return row ? row->KeyStr : std::string_view();
}

}  // namespace LowDataMgr
}  // namespace halvard
