/*
 * Turns table rows, the market's answers and the player's stored offers into the lists and sums
 * its screens show. goodsOfTab starts from the tables, so things without offers appear too, and
 * enchantLevelsOf splits one of them by level. The player's own offers are read from TradeStore,
 * and their state follows from the server's clock at the moment of asking. Nothing here sends a
 * request or changes the store.
 */
#include "client/game/rules/trade/MarketLists.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <unordered_set>

#include "client/data/ConfigLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ExchangeMarketLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/game/rules/inventory/InventoryLists.h"
#include "client/game/rules/items/EquipmentRules.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/TradeStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/trade.h"

namespace halvard {

using enum eItemType;

namespace {

std::vector<eItemType> kindsOf(MarketTab tab) {
    using enum MarketTab;
    if (tab == All) return {eItemType_Equipment, eItemType_Jewel, eItemType_Item};
    if (tab == Jewal) return {eItemType_Jewel};
    // Relies on the order of MarketTab: everything up to Accessory is equipment, everything after
    // Jewal is a stack.
    return {tab <= Accessory ? eItemType_Equipment : eItemType_Item};
}

void addGoods(std::vector<MarketGoods>& goods, eItemType kind, const auto& sheet, const auto& types) {
    // The enum value is a bit number, and LimitedUseType holds one bit for each barred use.
    constexpr uint32_t barred = 1u << uint32_t(eLimitedUse::Market);
    for (auto row : sheet)
        if (!(row->LimitedUseType & barred) && types.contains(row->ItemType))
            goods.push_back({.Tid = row->TID, .kind = kind, .Grade = row->ItemGrade});
}

float commissionPercent() {
    const auto row = LowDataMgr::GetConfigInfo("ExchangeMarketSalesCommission");
    return row ? row->ConfigValuePer : 0;
}

std::vector<Rec<TradeMarketInfo>> ownOffers(bool (*isWanted)(const TradeMarketInfo&)) {
    std::vector<Rec<TradeMarketInfo>> offers;
    for (const auto& offer : TradeStore::instance()->TradeMarketInfos)
        if (isWanted(*offer)) offers.push_back(offer);
    return offers;
}

}  // namespace

std::vector<MarketGoods> goodsOfTab(MarketTab tab, uint32_t subCategory,
                                    const std::vector<exchangeItem>& onSale,
                                    const std::vector<uint32_t>& searched) {
    std::vector<MarketGoods> goods;
    const auto row = LowDataMgr::GetExchangeMarketInfo(uint32_t(tab), subCategory);
    if (!row) return goods;
    const auto ids = row->ItemTypeList.ids();
    const std::unordered_set<uint32_t> types(ids.begin(), ids.end()),
        wanted(searched.begin(), searched.end());
    for (eItemType kind : kindsOf(tab)) {
        if (kind == eItemType_Equipment) addGoods(goods, kind, EquipLowData::EquipInfoInfoList, types);
        if (kind == eItemType_Jewel) addGoods(goods, kind, JewelLowData::JewelInfoInfoList, types);
        if (kind == eItemType_Item) addGoods(goods, kind, ItemLowData::ItemInfoInfoList, types);
    }
    // An empty search list filters nothing, so a search without hits looks the same as no search.
    if (!wanted.empty()) std::erase_if(goods, [&](auto& thing) { return !wanted.contains(thing.Tid); });

    std::unordered_map<uint32_t, const exchangeItem*> summaries;
    // The map points into onSale, which outlives it. If an id occurs twice, the first summary
    // stays.
    for (const exchangeItem& summary : onSale) summaries.emplace(summary.item_id, &summary);
    for (MarketGoods& thing : goods)
        if (const auto found = summaries.find(thing.Tid); found != summaries.end())
            thing.CostCnt = found->second->min_price, thing.SellCnt = found->second->count;
    std::ranges::stable_sort(goods, {}, [](const MarketGoods& thing) {
        // False sorts before true, so a grade 1 thing with offers comes before a grade 4 thing
        // without. The grade is widened and negated to put high grades first; the Tid settles
        // ties.
        return std::tuple(thing.SellCnt == 0, -int64_t(thing.Grade), thing.Tid);
    });
    return goods;
}

// Expects the summaries of this one thing, since their item_id is not compared. The list is taken
// by value because it is sorted here, and Grade stays 0 in the results.
std::vector<MarketGoods> enchantLevelsOf(const MarketGoods& goods, std::vector<exchangeItem> onSale) {
    std::ranges::stable_sort(onSale, {}, &exchangeItem::enchant_grade);
    std::vector<MarketGoods> levels;
    for (const exchangeItem& level : onSale)
        levels.push_back({.Tid = goods.Tid,
                          .kind = goods.kind,
                          .Enchant = level.enchant_grade,
                          .CostCnt = level.min_price,
                          .SellCnt = level.count});
    return levels;
}

void sortOffers(std::vector<exchangeDBItem>& offers, eSellOrder order) {
    using enum eSellOrder;
    const bool byPiece = order == PieceSellAscending || order == PieceSellDescending;
    const bool isDescending = order == SellDescending || order == PieceSellDescending;
    auto price = [=](const exchangeDBItem& offer) {
        return byPiece ? offer.PiecePrice() : offer.purchase_price;
    };
    // Descending order swaps the comparison instead of reversing the list, so offers at the same
    // price keep their order either way.
    std::ranges::stable_sort(
        offers, [=](uint64_t a, uint64_t b) { return isDescending ? a > b : a < b; }, price);
}

uint64_t pagesOf(uint64_t offers) {
    // Rounds up: at 10 to a page, 10 offers give 1 page and 11 give 2. Zero is handled apart
    // because 0 - 1 would wrap around.
    return offers == 0 ? 1 : (offers - 1) / UITradeMarketMgr::PageCount + 1;
}

bool isMarketable(const LowMainObject& thing) {
    return !thing.NetUniqueItemInfo && thing.LockType() != eLockType::Lock && !thing.EquipPresetCheck() &&
           !thing.isLimitUseType(eLimitedUse::Market);
}

std::vector<ItemObject> marketableThings(MarketBag bag) {
    const auto subTab = bag == MarketBag::Item  ? InventoryFilter::Consumables
                        : bag == MarketBag::Etc ? InventoryFilter::Materials
                                                : InventoryFilter::All;
    auto things = GetInvenItemList({.tab = InventoryTab::Normal, .subTab = subTab, .lists = isMarketable});
    // No inventory filter stands for equipment here, so everything is fetched and whatever has an
    // ItemInfo record is dropped.
    if (bag == MarketBag::Equip)
        std::erase_if(things, [](const ItemObject& thing) { return bool(recordIn<ItemInfo>(thing)); });
    return things;
}

uint32_t marketCurrency() {
    return uint32_t(LowDataMgr::GetConfigValue("ExchangeMarketUseCostItemID"));
}

size_t mostOffers() {
    return size_t(LowDataMgr::GetConfigValue("ExchangeMarketRegistrationLimitCount"));
}

int64_t offerLifeTime() {
    return LowDataMgr::GetConfigValue("ExchangeMarketRegistrationLifeTime");
}

OfferState stateOf(const TradeMarketInfo& offer) {
    // The end is tested first, so an offer past its life is EndTime even if its selling date still
    // lies ahead. With a life of 3600 seconds, registered at 12:00 and sellable from 12:10, it is
    // Waiting at 12:05, Selling at 12:30 and EndTime at 13:30.
    if (!UILogic::IsVaildDate(*offer.trade_reg_dt, offerLifeTime())) return OfferState::EndTime;
    return UILogic::IsValidEndDate(*offer.trade_possible_dt) ? OfferState::Waiting : OfferState::Selling;
}

std::vector<Rec<TradeMarketInfo>> offersOnSale() {
    return ownOffers(isOnSale);
}

std::vector<Rec<TradeMarketInfo>> offersToSettle() {
    return ownOffers(isReadyToSettle);
}

uint64_t announcedCommission(uint64_t price) {
    // The percentage loses its fraction and the result is at least 1. At 5.5 percent, a price of
    // 1000 gives 50 and a price of 10 gives 1.
    return uint64_t(std::max(1.f, float(price) * 0.01f * std::trunc(commissionPercent())));
}

uint64_t netPriceOf(const TradeMarketInfo& offer) {
    const uint64_t price = offer.ullPurchasePrice;
    // The full percentage counts here, without a minimum: at 5.5 percent, 1000 leaves 945 and 10
    // leaves 10. The min keeps a rate above 100 percent from wrapping the unsigned result.
    return price - std::min(price, uint64_t(double(price) * double(commissionPercent()) * 0.01));
}

SaleTicket ticketFor(const LowMainObject& thing) {
    if (const auto piece = thing.LowEquipInfo()) {
        // For equipment the ticket depends on the enchant level; without a row for that level
        // there is none, and the item table is not asked.
        const auto level = UILogic::enchantStepOf(piece, thing.EnchantGrade());
        return level ? SaleTicket{level->ExchangeMarketSellNeedItem, level->ExchangeMarketSellNeedItemValue}
                     : SaleTicket();
    }
    const auto item = thing.LowItemInfo();
    return item ? SaleTicket{item->ExchangeMarketSellNeedItem, item->ExchangeMarketSellNeedItemValue}
                : SaleTicket();
}

}  // namespace halvard
