#pragma once

// Lookups of shop products, their prices and contents, and of the trade market's tabs.

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "client/data/Lookups.h"

namespace halvard {

// Which products the server has put on sale: one bit for each ProductOnFlagIndex.
struct ShopInfoProductFlagList {
    std::vector<uint8_t> byteAr;  // empty until the server has sent it
    bool Get(uint32_t uiShopInfoProductFlagIndex) const;
};

namespace LowDataMgr {

inline constexpr ById<ShopLowData::ShopInfoInfoList> GetShopInfoInfo;
extern const LastBy<ShopLowData::ShopInfoInfo, uint32_t, uint32_t> GetShopTypeInfoInfo;  // TID, ShopType
extern const RowsBy<ShopLowData::ShopInfoInfo, uint32_t, uint32_t> GetShopInfoInfos,  // CategoryNum, ShopType
    GetNpcShopInfoInfos;                                                              // ShopType, ShopGroup
// The first product of a tab.
Row<ShopLowData::ShopInfoInfo> GetShopInfoByCategoryNum(uint32_t inNumber);
Row<ShopLowData::ShopInfoInfo> GetShopInfoByCategoryNum(uint32_t inMainIdx, uint32_t inSubIdx);
std::string GetShopSubCategoryName(uint32_t inMainIdx, uint32_t inSubIdx);

inline constexpr ById<ShopLowData::ProductListInfoList> GetProductListInfo;
inline constexpr ById<ShopLowData::ShopCostInfoList> GetShopCostInfo;
extern const RowsBy<ShopLowData::ShopCostInfo, uint32_t> GetShopCostInfos;  // of a product
Row<ShopLowData::ShopCostInfo> GetShopCostInfo_ShopTid(uint32_t ShopTid);
extern const LastBy<ShopLowData::ShopCostInfo, uint32_t> GetBuyCostItemTid;  // a price in this item

// The products on sale, by tab; tabs and products stand in the order in which a shop shows them, the sub tabs
// of a main tab together.
struct ShopTab {
    uint32_t CategoryNum;
    uint32_t SubCategoryNum;
    std::vector<Row<ShopLowData::ShopInfoInfo>> Products;
};
// The main shop. Leaves out what the player must earn by buying another product more often.
std::vector<ShopTab> GetShopLowDic(const ShopInfoProductFlagList& onSale,
                                   const std::function<uint32_t(uint32_t shopTid)>& boughtCount);
// Another shop. Tabs without sub tabs have the number kNoSubCategory.
std::vector<ShopTab> GetDungeonShopInfoData(uint32_t ShopType, const ShopInfoProductFlagList& onSale);
inline constexpr uint32_t kNoSubCategory = 0x7fffffff;

// The dungeon shop: the tab of a stage, and the currency of a tab.
extern const LastBy<ShopLowData::DungeonShopCostInfoInfo, uint32_t> GetDungeonShopCostInfoInfo;
Row<ItemLowData::ItemInfoInfo> GetDungeonShopCostItemInfo(uint32_t ShopType, uint32_t MainCategory,
                                                          uint32_t SubCategory);

inline constexpr ById<ShopLowData::EventPopUpInfoInfoList> GetEventPopupInfo;
std::vector<Row<ShopLowData::EventPopUpInfoInfo>> GetEventPopupInfoList();  // those that may open

// The token that tells the attribution service of a purchase; empty for none.
std::string_view GetShopTrackingInfoInfo_ADJustTrackingKey(uint32_t shopTid);

extern const FirstBy<ExchangeMarketLowData::ExchangeMarketInfo, uint32_t, uint32_t>
    GetExchangeMarketInfo;  // MainCategory, SubCategory

}  // namespace LowDataMgr
}  // namespace halvard
