/*
 * Gathers products into lines and tells what they cost, what they weigh and why they cannot be
 * bought as they stand. A ShopProduct joins the table rows of one product, and its methods work
 * out a single unit; ProductBasket multiplies those results by the units of its lines and adds
 * them up. Limits, holdings and weights are read from ShopStore and InventoryStore at each call,
 * so an answer may change while the basket stays the same. The methods of a product that read its
 * content need one that tests true, which add checks first.
 */
#include "client/game/rules/shop/ProductBasket.h"

#include <algorithm>

#include "client/base/Saturating.h"
#include "client/data/ItemLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/items/ItemTypes.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/ShopStore.h"

namespace halvard {

// Stands in for the limit where a product has none, and caps what unitsUpToWeight returns.
static constexpr uint64_t kMostUnits = 99'999'999;

uint64_t shownCount(uint32_t item, uint64_t count) {
    const bool isInPoints = hasTrait(LowDataMgr::GetItemInfo(item), ItemTrait::DungeonCoin);
    return isInPoints ? UILogic::ConvertDungeonCoinValue(count) : count;
}

ShopProduct::ShopProduct(Row<ShopLowData::ShopInfoInfo> info)
    : info(info), price(LowDataMgr::GetShopCostInfo_ShopTid(info->TID)) {
    // Only the first entry of the product list is taken. With an empty list the content stays null
    // and the product tests false.
    if (info->ProductList.Count() > 0) content = LowDataMgr::GetProductListInfo(info->ProductList.GetUint(0));
}

bool ShopProduct::isStack() const {
    return eItemType(content->TableType) == eItemType::eItemType_Item;
}

ItemObject ShopProduct::view(uint64_t units) const {
    const ViewLowDataInfo view{.Tid = content->ItemID,
                               .CurrentItemType = eItemType(content->TableType),
                               .ItemCount = units,
                               .isViewItemCount = isStack(),
                               .EnchantGrade = content->EnchanteGrade,
                               .ProductItemCount = shownCount(content->ItemID, content->ItemCount)};
    return makeRec<ViewLowDataInfo>(view);
}

std::map<uint32_t, uint64_t> ShopProduct::prices() const {
    std::map<uint32_t, uint64_t> prices;
    if (!price) return prices;
    // Both costs may name the same item, so they are added: 5 and 3 of one item make a single
    // entry of 8. An unused cost, with item or amount 0, gets no entry.
    for (auto [item, amount] : {std::pair(price->BuyCostItem, price->CostItemCount),
                                std::pair(price->DualBuyCostItem, price->DualCostItmeCount)})
        if (item != 0 && amount != 0) prices[item] = saturatingAdd(prices[item], amount);
    return prices;
}

float ShopProduct::weight() const {
    return LowMainObject(view()).ItemWeight() * float(content->ItemCount);
}

uint64_t ShopProduct::buyable() const {
    if (!price) return 0;
    if (info->BuyLimitType == 0) return kMostUnits;
    const uint32_t bought = ShopStore::instance()->GetShopBuyLimitCnt(info->TID);
    // The min keeps the unsigned subtraction from wrapping: 7 bought of a limit of 5 leaves 0, not
    // a huge number.
    return info->BuyLimitCount - std::min(bought, info->BuyLimitCount);
}

uint64_t ShopProduct::missing(uint64_t wanted) const {
    if (!isStack()) return wanted;
    const uint64_t inUnit = content->ItemCount, items = saturatingProduct(wanted, inUnit),
                   held = InventoryStore::instance()->GetItemCount(content->ItemID);
    // Wanting 10 units of 5 pieces with 12 pieces held gives (50 - 12) / 5 = 7, for the division
    // rounds down. Holding more than is wanted gives 0, and so does a unit without pieces, which
    // would otherwise divide by zero.
    return inUnit ? (items - std::min(held, items)) / inUnit : 0;
}

std::optional<BasketRefusal> ProductBasket::add(const ShopProduct& product, uint64_t units) {
    using enum BasketRefusal;
    // An empty product or zero units add nothing and still count as no refusal. The limit is
    // looked at before the units, so a sold-out product is refused even for zero units.
    if (!product) return std::nullopt;
    if (!LowMainObject(product.view()).hasRow()) return UnknownThing;
    const uint64_t buyable = product.buyable();
    if (buyable == 0) return SoldOut;
    if (units == 0) return std::nullopt;
    const auto line = std::ranges::find(lines_, product, &Line::product);
    // A stack that is already in the basket grows in its line, even when the basket has all its
    // lines, and stops at the limit without a refusal. Anything else needs a new line. A piece
    // that is no stack adds one unit whatever number was asked for, and is refused once its lines
    // together reach the limit.
    if (product.isStack() && line != lines_.end())
        line->units = std::min(saturatingAdd(line->units, units), buyable);
    else if (lines_.size() >= kMostLines || unitsOf(product) >= buyable)
        return TooManyLines;
    else
        lines_.push_back({product, product.isStack() ? std::min(units, buyable) : 1});
    return std::nullopt;
}

std::optional<BasketRefusal> ProductBasket::set(const ShopProduct& product, uint64_t units) {
    // The old lines go before add runs, so a refusal leaves the product out of the basket, and
    // zero units are a way to take it out. What is added again moves to the end.
    std::erase_if(lines_, [&](const Line& line) { return line.product == product; });
    return add(product, units);
}

std::vector<ItemObject> ProductBasket::things() const {
    std::vector<ItemObject> things;
    for (const Line& line : lines_) things.push_back(line.product.view(line.units));
    return things;
}

uint64_t ProductBasket::unitsOf(const ShopProduct& product) const {
    uint64_t units = 0;
    for (const Line& line : lines_)
        if (line.product == product) units += line.units;
    return units;
}

std::map<uint32_t, uint64_t> ProductBasket::prices() const {
    std::map<uint32_t, uint64_t> sums;
    // One currency may be asked for by several lines: 2 units at 100 and 1 unit at 50 of the same
    // item come to 250. Sums and products stop at the largest number instead of wrapping to a
    // small one.
    for (const Line& line : lines_)
        for (auto [item, amount] : line.product.prices())
            sums[item] = saturatingAdd(sums[item], saturatingProduct(amount, line.units));
    return sums;
}

float ProductBasket::weight() const {
    float weight = 0;
    for (const Line& line : lines_) weight += line.product.weight() * float(line.units);
    return weight;
}

uint64_t ProductBasket::unitsUpToWeight(const ShopProduct& product, double share) const {
    const auto owned = InventoryStore::instance();
    const double free = share * double(owned->InvenTotalWeight) - double(owned->InvenWeight + weight()),
                 ofOne = product ? double(product.weight()) : 0;
    // With a share of 0.5, a capacity of 1000, 300 carried, 50 in the basket and 20 for a unit,
    // 150 / 20 gives 7 units. A product without weight gives 0. The cap comes before the cast,
    // since a double too large for the integer type has no defined result.
    return free > 0 && ofOne > 0 ? uint64_t(std::min(free / ofOne, double(kMostUnits))) : 0;
}

std::optional<BasketRefusal> ProductBasket::refusal() const {
    using enum BasketRefusal;
    constexpr uint8_t inItemBag = 1, inRuneBag = 2;
    const auto owned = InventoryStore::instance();
    int64_t itemSlots = 0, runeSlots = 0;
    for (const auto& [product, units] : lines_) {
        // A stack of which the character already has some joins it and takes no slot. Each other
        // line takes one, in the bag that its product row names.
        if (product.isStack() && owned->GetItemCount(product.content->ItemID) != 0) continue;
        itemSlots += product.info->InventorySlotCheck == inItemBag;
        runeSlots += product.info->InventorySlotCheck == inRuneBag;
    }
    if (!UILogic::hasRoomFor(itemSlots, runeSlots)) return BagFull;
    // The sums of the whole basket are compared, not line by line, as two lines may draw on the
    // same currency. Only the first reason is told: room, then price, then weight.
    for (auto [item, amount] : prices())
        if (owned->GetItemCount(item) < amount) return TooExpensive;
    if (owned->InvenTotalWeight < owned->InvenWeight + weight()) return TooHeavy;
    return std::nullopt;
}

}  // namespace halvard
