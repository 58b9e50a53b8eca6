/*
 * Turns shop products and box items into lists of icon data by following ids through the data
 * tables. Packages lead to product rows, random boxes through drop groups to their results, and
 * both end in iconData. A product that is a single box is replaced by what the box holds, one
 * level deep.
 */
#include "client/widgets/items/BoxContents.h"

#include "client/data/GachaLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/GachaLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/texts/Numbers.h"

namespace halvard {
namespace {

constexpr uint32_t packageTitle = 10004410, boxTitle = 10004411;
constexpr uint8_t itemTable = 2;

UIItemIcon::Data iconData(uint32_t id, uint8_t tableType, uint64_t count, uint32_t enchant = 0) {
    constexpr uint32_t dungeonCoin = 10207;
    // Ids are looked up as items only for the item table, since the same number in another table
    // need not mean an item.
    const auto item = tableType == itemTable ? LowDataMgr::GetItemInfo(id) : nullptr;
    if (item && item->ItemType == dungeonCoin) count = UILogic::ConvertDungeonCoinValue(count);
    return {id, count, enchant, tableType};
}

void addResults(uint32_t resultDropGroup, BoxContents& contents) {
    // A reward that several groups share is listed once for each of them.
    for (auto group : LowDataMgr::GetResultDropGroupInfos(resultDropGroup))
        for (auto result : LowDataMgr::GetGachaDropResultInfos(group->GachaDropResult))
            contents.items.push_back(
                iconData(result->RewardID, result->RewardGachaType, result->RewardCount));
}

void addProducts(const std::vector<uint32_t>& ids, BoxContents& contents) {
    // An id without a row is left out, so the list may be shorter than the ids.
    for (uint32_t id : ids)
        if (auto product = LowDataMgr::GetProductListInfo(id)) contents.items.push_back(iconOf(*product));
}

}  // namespace

UIItemIcon::Data iconOf(const ShopLowData::ProductListInfo& product) {
    return iconData(product.ItemID, product.TableType, product.ItemCount, product.EnchanteGrade);
}

BoxContents contentsOf(const ShopLowData::ShopInfoInfo& product) {
    BoxContents contents{packageTitle};
    addProducts(product.ProductList.ids(), contents);
    if (contents.items.size() != 1 || contents.items[0].Tabletype != itemTable) return contents;
    const auto box = LowDataMgr::GetItemInfo(contents.items[0].Tid);
    // If the lone item has no row or no contents to tell of, the product's own list stays.
    return (box ? contentsOf(*box) : std::nullopt).value_or(contents);
}

BoxContents gachaContents(const ItemLowData::ItemInfoInfo& box) {
    BoxContents contents{boxTitle};
    // The second id is the one that counts; with fewer than two the list stays empty.
    if (auto groups = box.SubCallFunctionID.ids(); groups.size() > 1) addResults(groups[1], contents);
    return contents;
}

std::optional<BoxContents> contentsOf(const ItemLowData::ItemInfoInfo& box) {
    enum { None, Package, RandomBox };
    if (box.ProductDetailInfo == None) return std::nullopt;
    const auto ids = box.CallFunctionID.ids();
    // Without main ids the box is described by its SubCallFunctionID alone.
    if (ids.empty()) {
        if (box.SubCallFunctionID.ids().empty()) return std::nullopt;
        return gachaContents(box);
    }
    BoxContents contents{box.ProductDetailInfo == Package ? packageTitle : boxTitle};
    if (box.ProductDetailInfo == Package) addProducts(ids, contents);
    if (box.ProductDetailInfo == RandomBox)
        for (uint32_t group : ids) addResults(group, contents);
    return contents;
}

}  // namespace halvard
