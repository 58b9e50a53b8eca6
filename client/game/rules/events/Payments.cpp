// What the character has paid with real money, as far as events count it.

#include "client/base/Saturating.h"
#include "client/data/GameDefine.h"
#include "client/data/ItemLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/EventLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/events/CustomEventMgr.h"
#include "client/game/rules/events/UIEventHelper.h"
#include "client/game/store/PurchaseSuccessInfo.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/items.h"

namespace halvard {
namespace {

using CustomEventMgr::eEventType;

// A product row can point to other tables than that of items. Its ItemID may be looked up as an
// item just when the table type says so; otherwise the result is null.
Row<ShopLowData::ProductListInfo> itemOf(uint32_t content) {
    const auto thing = LowDataMgr::GetProductListInfo(content);
    return thing && eItemType(thing->TableType) == eItemType::eItemType_Item ? thing : nullptr;
}

// The premium currency in the packages of a product.
uint64_t stonesInside(uint32_t productTid) {
    constexpr uint32_t package = 37000, premiumCurrency = 101010001;
    const auto product = LowDataMgr::GetShopInfoInfo(productTid);
    uint64_t stones = 0;
    // An unknown product has no contents and adds 0.
    for (uint32_t content : product ? product->ProductList.ids() : std::vector<uint32_t>()) {
        const auto thing = itemOf(content);
        const auto box = thing ? LowDataMgr::GetItemInfo(thing->ItemID) : nullptr;
        // Looks one level deep: contents that are not packages are passed over, and a package
        // inside a package is not opened. Packages with 50 and 20 of the currency give 70.
        if (!box || box->ItemType != package) continue;
        for (uint32_t inner : box->CallFunctionID.ids())
            if (const auto part = itemOf(inner); part && part->ItemID == premiumCurrency)
                stones = saturatingAdd(stones, part->ItemCount);
    }
    return stones;
}

}  // namespace

uint64_t UIEventHelper::GetDiamondTotalPaymentCount(const EventLowData::EventInfo& event) {
    constexpr uint32_t countedStore = 25;
    const auto type = eEventType(event.EventType);
    const auto start = DateTime::parse(event.EventStartTime), end = DateTime::parse(event.EventEndTime);
    // Without both dates there is no period to count in, and other event types do not ask for
    // payments.
    if (!start || !end || (type != eEventType::Payments && type != eEventType::StorePayments)) return 0;
    uint64_t total = 0;
    for (const auto& payment : ShopStore::instance()->listPurchaseSuccessInfo) {
        const auto paid = DateTime::parse(payment->purchase_reg_dt);
        const bool counts = type == eEventType::Payments || payment->market_type == countedStore;
        // The start belongs to the period and the end does not, so a payment at the very second of
        // the end is left out. One whose date cannot be read is left out too.
        if (counts && paid && *paid >= *start && *paid < *end)
            total = saturatingAdd(total, payment->vantu_stone_cnt + stonesInside(payment->game_product_id));
    }
    return total;
}

// Looks at neither date, store nor amount: one entry in the list is enough. FirstPaymentDays stays
// locked until this is true.
bool UIEventHelper::isBuyFirstCashItem() {
    return !ShopStore::instance()->listPurchaseSuccessInfo.empty();
}

}  // namespace halvard
